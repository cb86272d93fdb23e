/*
 * Checks how accounts are judged as registered or not, and how they are filtered and sorted. The
 * first two tables go through filteredAccounts, which settles `repRegistration` before it filters
 * and sorts by it. The last table calls isAccountRegistrationCompleted directly, which judges the
 * members as they are given.
 */
import { AccountFilterType, filteredAccounts, isAccountRegistrationCompleted, RepAccount } from './rep-account';

/**
 * Optional members stay absent unless a row sets them, so a row shows all that its result depends
 * on.
 */
const account = (about: Partial<RepAccount>): RepAccount => ({
  oid: '',
  userOid: '',
  customerOid: '',
  customerCompanyName: '',
  vcOid: '',
  vendorRepOid: '',
  ...about,
});
const active = { vcStatusCode: 'ACT' };

describe('the accounts of a representative', () => {
  // A status of its own wins, even for the inactive "INACT" account, unless it is "na" or a
  // payment is due. Otherwise the account must be active and registered. "FAIL" counts against an
  // express registration only if there is a status "NA", so the first row is still completed.
  it.each<[string, Partial<RepAccount>, string]>([
    [
      'has no status, but is registered',
      { vcStatusCode: 'ACTCR', registrationCompleted: true, expressRegistered: true, overAllStatusForReport: 'FAIL' },
      'Completed',
    ],
    ['has no status, and still has to pay', { vcStatusCode: 'RFPMT', registrationCompleted: true }, 'InComplete'],
    ['has no status at all', {}, 'InComplete'],
    [
      'is registered, with the status "na"',
      { ...active, repRegistration: 'na', registrationCompleted: true },
      'Completed',
    ],
    [
      'is registered without visits in person',
      { ...active, repRegistration: 'NA', expressRegistered: true, overAllStatusForReport: 'ALERT' },
      'Completed',
    ],
    [
      'is registered without visits in person, but fails',
      { ...active, repRegistration: 'NA', expressRegistered: true, overAllStatusForReport: 'FAIL' },
      'InComplete',
    ],
    ['has to pay again', { vcStatusCode: 'RFPMT', repRegistration: 'Completed' }, 'InComplete'],
    ['has a status of its own', { vcStatusCode: 'INACT', repRegistration: 'Completed' }, 'Completed'],
  ])('are registered or not: an account that %s', (_, about, repRegistration) => {
    expect(filteredAccounts([account(about)], 'all')[0]!.repRegistration).toBe(repRegistration);
  });

  // Has no `repRegistration`, so "Completed" is derived from the other two members.
  const done = { ...active, registrationCompleted: true };
  const received = [
    account({ ...done, oid: 'passes', overAllStatusForReport: 'PASS' }),
    account({ ...done, oid: 'fails', overAllStatusForReport: 'FAIL' }),
    account({ ...done, oid: 'waits', overAllStatusForReport: 'FAIL', docVerificationPending: true }),
    account({ ...done, oid: 'blocked', overAllStatusForReport: 'Blocked', docVerificationPending: true }),
    account({ ...active, oid: 'unfinished', overAllStatusForReport: 'PASS', docVerificationPending: true }),
  ];
  // Under "all", "unfinished" moves from last to first, while the others keep their order.
  // "pending" leaves out "blocked", whose status is not "FAIL", and "unfinished", which is not
  // completed. "failedHealthAlert" looks at pending documents and blocking, not at "PASS", so
  // "passes" stays.
  it.each<[AccountFilterType, string[]]>([
    ['all', ['unfinished', 'passes', 'fails', 'waits', 'blocked']],
    ['inactiveAccounts', ['passes', 'fails', 'waits', 'blocked', 'unfinished']],
    ['pending', ['waits']],
    ['failedHealthAlert', ['passes', 'fails', 'blocked']],
    ['goodStanding', ['passes']],
  ])('are filtered by "%s" to %j', (type, kept) => {
    expect(filteredAccounts(received, type).map(({ oid }) => oid)).toEqual(kept);
  });

  // A missing status counts as completed here, whereas filteredAccounts turns the same empty
  // account into "InComplete".
  it.each<[Partial<RepAccount>, boolean]>([
    [{ repRegistration: 'InComplete' }, false],
    [{ repRegistration: 'InComplete', registrationCompleted: true }, true],
    [{ repRegistration: 'InComplete', expressRegistered: true }, true],
    [{ vcStatusCode: 'RFPMT' }, false],
    [{}, true],
  ])('with %j have completed their registration: %s', (about, isCompleted) => {
    expect(isAccountRegistrationCompleted(account(about))).toBe(isCompleted);
  });
});
