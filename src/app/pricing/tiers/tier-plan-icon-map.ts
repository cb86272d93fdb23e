import { Service } from '@angular/core';

/** The plans that are paid by card, from the smallest to the largest. */
const TIER_CC_PLAN = [
  { seq: 1, iconName: 'Access_5', code: 'CCL' },
  { seq: 2, iconName: 'Access_25', code: 'CCS' },
  { seq: 3, iconName: 'Access_99', code: 'CCR' },
  { seq: 4, iconName: 'Access_UNLTD', code: 'CCN' },
];

const levels: Record<string, string> = { Access_25: '25', Access_99: '99', Access_UNLTD: 'unlimited' };

@Service()
export class TierPlanIconMap {
  getTierPlanIconByTierSeq(tierSeq: number): string {
    return TIER_CC_PLAN.find(({ seq }) => seq === tierSeq)?.iconName ?? '';
  }

  /** Only for plans that are paid by card. */
  getTierPlanIconByTierCode(tierCode: string): string {
    return TIER_CC_PLAN.find(({ code }) => code === tierCode)?.iconName ?? '';
  }

  getTierPlanImageURL(iconName: string, size: 'small' | 'medium'): string {
    return `assets/img/tier-icon/icon-${levels[iconName] ?? '5'}-${size}.svg`;
  }

  /** A prepaid plan has the icon of the card-paid plan with the same number of health systems. */
  getTierIconByCode(tierCode: string, size: 'small' | 'medium'): string {
    return this.getTierPlanImageURL(this.getTierPlanIconByTierCode(tierCode.replace(/^PP/, 'CC')), size);
  }
}
