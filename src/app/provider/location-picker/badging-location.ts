import { UserProfile } from '../../core/profile/user-profile';

/** A location of a health system, as its staff pick it from a list. */
export interface BadgingLocation {
  /** Empty for all locations. */
  oid: string;
  /** The name that the screens show. */
  id: string;
  name: string;
}

/** Returns the user's default location. Its texts are empty if the user has not chosen one. */
export function defaultLocation(profile: Partial<UserProfile>): BadgingLocation {
  const { defaultLocationOid, locationId, locationName } = profile;
  return { oid: defaultLocationOid || '', id: locationId || '', name: locationName || '' };
}
