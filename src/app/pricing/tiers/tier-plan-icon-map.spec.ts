/*
 * Checks that prepaid codes share the icons of card-paid ones, and that an unknown code falls back
 * to the smallest level.
 */
import { TierPlanIconMap } from './tier-plan-icon-map';

describe('the icon of a tier plan', () => {
  it.each([
    ['CCL', '5'],
    ['CCS', '25'],
    ['PPR', '99'],
    ['PPN', 'unlimited'],
    ['New', '5'],
  ])('with the code %s is the one for %s health systems', (code, level) => {
    expect(new TierPlanIconMap().getTierIconByCode(code, 'medium')).toBe(
      `assets/img/tier-icon/icon-${level}-medium.svg`,
    );
  });
});
