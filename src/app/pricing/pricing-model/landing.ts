import { RegistrationLandingPage, TierPlan } from '../../session/registration/registration-status';

/** What a purchase begins with. */
export type Landing = 'tierPlans' | 'packages' | 'membership' | 'addOn' | 'package' | 'registration' | 'nothing';

/** A registration's next step counts only for purchases that belong to one. */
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

/** In two groups, those to choose from and the others: first the one with the largest plan, each from the smallest. */
export function tiersInOrder(tiers: readonly TierPlan[]): TierPlan[] {
  const ascending = [...tiers].sort((a, b) => a.tierSeq - b.tierSeq);
  const largest = ascending.at(-1);
  const isFirst = ({ eligible }: TierPlan) => eligible === largest?.eligible;
  return [...ascending.filter(isFirst), ...ascending.filter((tier) => !isFirst(tier))];
}
