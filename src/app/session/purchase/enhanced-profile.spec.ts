import { mergeEnhanced } from './enhanced-profile';

describe('what a company has bought', () => {
  const profile = { oid: '7', supplierName: 'Old', prepaidSupplier: true, srpEnabled: true };

  it.each([
    [
      'signIn',
      { nonTraditionalUser: true, supplierName: 'New' },
      { ...profile, supplierName: 'New', nonTraditionalUser: true, enableMcsAddon: false },
    ],
    ['refresh', { enableMcsAddon: true }, { ...profile, enableMcsAddon: true }],
    [
      'refresh',
      { nonTraditionalUser: true, tierName: 'Gold' },
      {
        oid: '7',
        nonTraditionalUser: true,
        tierName: 'Gold',
        prepaidSupplier: false,
        srpEnabled: false,
        supplierName: '',
        enableMcsAddon: false,
      },
    ],
  ] as const)('completes the profile at a %s with %o', (mode, answer, expected) => {
    expect(mergeEnhanced(profile, answer, mode)).toEqual(expected);
  });
});
