/*
 * The tests cover the filtering of screenings and the splitting of the text that names the health
 * systems.
 */
import { accountsOf, nsorScreenings } from './background-check-detail';

it('screenings without a status are incomplete, and other background checks are left out', () => {
  const details = nsorScreenings([
    { typeCode: 'CBC' },
    { typeCode: 'NSOR', nsorStatus: 'PASS' },
    { typeCode: 'NSOR', nsorStatus: null },
  ]);
  expect(details.map(({ nsorStatus }) => nsorStatus)).toEqual(['PASS', 'incomplete']);
});

// 'C2' has no '#:#', so its name is undefined, which `toEqual` treats like a missing property.
it.each([
  [undefined, []],
  ['C1#:#One,C2', [{ customerOid: 'C1', customerCompanyName: 'One' }, { customerOid: 'C2' }]],
])('the accounts in "%s" are %j', (customerOidNames, expected) => {
  expect(accountsOf({ typeCode: 'NSOR', customerOidNames })).toEqual(expected);
});
