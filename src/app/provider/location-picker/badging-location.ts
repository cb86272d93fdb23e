import { UserProfile } from '../../core/profile/user-profile';

/** A facility of a health system, as its staff choose one. */
export interface BadgingLocation {
  /** Empty for all locations. */
  oid: string;
  /** The text that stands for it on every screen. */
  id: string;
  name: string;
}

/** Where the user works; its texts are empty when they have not said so yet. */
export function defaultLocation(profile: Partial<UserProfile>): BadgingLocation {
  const { defaultLocationOid, locationId, locationName } = profile;
  return { oid: defaultLocationOid || '', id: locationId || '', name: locationName || '' };
}
