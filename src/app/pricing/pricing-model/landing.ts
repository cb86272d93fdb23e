import { RegistrationLandingPage, TierPlan } from '../../session/registration/registration-status';

/** The first step of a purchase. */
export type Landing = 'tierPlans' | 'packages' | 'membership' | 'addOn' | 'package' | 'registration' | 'nothing';

/** `landingPage` is the next step of a registration. Purchases without a registration ignore it. */
export function landingOf(
  origin: string | null,
  landingPage: RegistrationLandingPage | undefined,
  isNonTraditional: boolean,
): Landing {
  if (isNonTraditional) return 'membership';
  switch (origin) {
    case 'manage-package':
      return 'packages';
    case 'cbcAddonService':
    case 'courses-list':
    case 'myCredentialingService':
    case 'account':
      return 'addOn';
    case 'package_buyout':
      return 'package';
  }
  switch (landingPage) {
    case 'TIER PLAN':
      return 'tierPlans';
    case 'CALCULATE PRICE':
      return 'membership';
    case 'SAVE IDN':
      return 'registration';
    default:
      return 'nothing';
  }
}

/**
 * Sorts the tiers into two groups, the eligible and the others. The group with the largest plan comes first, and each
 * group begins with its smallest plan.
 */
export function tiersInOrder(tiers: readonly TierPlan[]): TierPlan[] {
  const ascending = [...tiers].sort((a, b) => a.tierSeq - b.tierSeq);
  const largest = ascending.at(-1);
  const isFirst = ({ eligible }: TierPlan) => eligible === largest?.eligible;
  return [...ascending.filter(isFirst), ...ascending.filter((tier) => !isFirst(tier))];
}
