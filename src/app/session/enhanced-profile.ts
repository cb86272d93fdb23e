import { UserProfile } from '../core/profile/user-profile';

type Bought = Pick<
  UserProfile,
  'prepaidSupplier' | 'nonTraditionalUser' | 'srpEnabled' | 'supplierName' | 'tierName' | 'enableMcsAddon'
>;
type Buyer = Pick<UserProfile, 'userId' | 'vendorOid' | 'fein' | 'paidUser'> & {
  /** The representative's `oid`. */
  userOid: string;
};

/** What a representative's company has bought, and for whom: the answer to `GET_ENHANCE_USER_PROFILE`. */
export type EnhancedProfile = Partial<Bought & Buyer>;

/**
 * The profile with what the answer says of the company. At sign-in the answer completes a fresh profile; at a refresh
 * what it leaves out is over, unless it says nothing but the add-on.
 */
export function mergeEnhanced<P extends Partial<UserProfile>>(
  profile: P,
  answer: EnhancedProfile,
  mode: 'signIn' | 'refresh',
): P {
  const { prepaidSupplier, nonTraditionalUser, srpEnabled, supplierName, tierName, enableMcsAddon = false } = answer;
  if (mode === 'signIn') {
    const received = { prepaidSupplier, nonTraditionalUser, srpEnabled, supplierName, tierName };
    const said = Object.entries(received).filter(([, value]) => value !== undefined);
    return { ...profile, ...Object.fromEntries(said), enableMcsAddon };
  }
  if (prepaidSupplier === undefined && nonTraditionalUser === undefined) return { ...profile, enableMcsAddon };
  return {
    ...profile,
    prepaidSupplier: prepaidSupplier ?? false,
    nonTraditionalUser: nonTraditionalUser ?? false,
    srpEnabled: srpEnabled ?? false,
    supplierName: supplierName ?? '',
    tierName: tierName ?? '',
    enableMcsAddon,
  };
}
