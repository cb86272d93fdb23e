import { UserProfile } from '../../core/profile/user-profile';

const nothingBought = {
  prepaidSupplier: false,
  nonTraditionalUser: false,
  srpEnabled: false,
  supplierName: '',
  tierName: '',
  enableMcsAddon: false,
};
type Buyer = Pick<UserProfile, 'userId' | 'vendorOid' | 'fein' | 'paidUser'> & {
  /** The representative's `oid`. */
  userOid: string;
};

/** What a representative's company has bought, and for whom: the answer to `GET_ENHANCE_USER_PROFILE`. */
export type EnhancedProfile = Partial<typeof nothingBought & Buyer>;

/**
 * Merges the answer about the company into the profile. At sign-in, the answer completes a new profile. At a refresh,
 * whatever the answer leaves out has ended, unless it only tells about the add-on.
 */
export function mergeEnhanced<P extends Partial<UserProfile>>(
  profile: P,
  answer: EnhancedProfile,
  mode: 'signIn' | 'refresh',
): P {
  const { prepaidSupplier, nonTraditionalUser, enableMcsAddon = false } = answer;
  if (mode === 'signIn') return { ...profile, ...saidOfCompany(answer), enableMcsAddon };
  if (prepaidSupplier === undefined && nonTraditionalUser === undefined) return { ...profile, enableMcsAddon };
  return { ...profile, ...nothingBought, ...saidOfCompany(answer) };
}

/** Picks the members about the company that have a value. */
export function saidOfCompany(profile: EnhancedProfile): EnhancedProfile {
  const members = Object.keys(nothingBought) as (keyof EnhancedProfile)[];
  const said = members.filter((member) => profile[member] != null);
  return Object.fromEntries(said.map((member) => [member, profile[member]]));
}
