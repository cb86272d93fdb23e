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

/** Returns what the answer adds to the new profile of a sign-in. */
export function companyAtSignIn(answer: EnhancedProfile): EnhancedProfile {
  return { enableMcsAddon: false, ...saidOfCompany(answer) };
}

/** Returns what a later answer changes. Whatever it leaves out has ended, unless it only tells about the add-on. */
export function companyChanges(answer: EnhancedProfile): EnhancedProfile {
  const { prepaidSupplier, nonTraditionalUser, enableMcsAddon = false } = answer;
  if (prepaidSupplier === undefined && nonTraditionalUser === undefined) return { enableMcsAddon };
  return { ...nothingBought, ...saidOfCompany(answer) };
}

/** Picks the members about the company that have a value. */
export function saidOfCompany(profile: EnhancedProfile): EnhancedProfile {
  const members = Object.keys(nothingBought) as (keyof EnhancedProfile)[];
  const said = members.filter((member) => profile[member] != null);
  return Object.fromEntries(said.map((member) => [member, profile[member]]));
}
