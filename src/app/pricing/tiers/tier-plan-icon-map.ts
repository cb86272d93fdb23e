import { Service } from '@angular/core';

/** A company's plans, from the smallest on. */
const TIER_CC_PLAN = [
  { seq: 1, iconName: 'Access_5' },
  { seq: 2, iconName: 'Access_25' },
  { seq: 3, iconName: 'Access_99' },
  { seq: 4, iconName: 'Access_UNLTD' },
];

const levels: Record<string, string> = { Access_25: '25', Access_99: '99', Access_UNLTD: 'unlimited' };

/** The pictures of the plans. */
@Service()
export class TierPlanIconMap {
  getTierPlanIconByTierSeq(tierSeq: number): string {
    return TIER_CC_PLAN.find(({ seq }) => seq === tierSeq)?.iconName ?? '';
  }

  getTierPlanImageURL(iconName: string, size: 'small'): string {
    return `assets/img/tier-icon/icon-${levels[iconName] ?? '5'}-${size}.svg`;
  }
}
