/*
 * Checks both ways of naming a plan: the makeshift name from code and suffix, and the lookup once
 * names are loaded.
 */
import { TestBed } from '@angular/core/testing';
import { TierPlanNameMap } from './tier-plan-name-map';

describe('the name of a plan', () => {
  // Looked up on each call: within a test it is the same instance, while the next test starts
  // without loaded names.
  const names = () => TestBed.inject(TierPlanNameMap);

  it.each([
    ['PPR', 'Access 99', 'Prepaid - Access 99'],
    ['CCR', undefined, 'Credit Card - '],
    [undefined, 'Access 99', ' - Access 99'],
    [null, null, ' - '],
  ])('of %s with the suffix %s is "%s" until the names are loaded', (code, suffix, name) => {
    expect(names().getTierPlanNameByTierCode(code, suffix)).toBe(name);
  });

  it('is the loaded name, or empty for an unknown plan', () => {
    names().setTierPlanDetails([{ tierCode: 'CCR', tierName: 'Credit Card - Access 99' }]);
    // A loaded list switches the makeshift names off, so the suffix 'Other' must not appear, not
    // even for the unknown code.
    expect(names().getTierPlanNameByTierCode('CCR', 'Other')).toBe('Credit Card - Access 99');
    expect(names().getTierPlanNameByTierCode('CCS', 'Other')).toBe('');
  });
});
