/*
 * Checks how `accountSections` sorts accounts and visits, mostly through `list`, which turns the
 * sections into short texts. One expected line thus covers the title, the rows, their remarks and
 * their order. Sections without content are left out of the result, so an empty array means that
 * the account is listed nowhere.
 */
import { TodayBadgeEntry } from '../../badging/today-card';
import { AccountFilterType, RepAccount } from '../../session/registration/rep-account';
import { accountSections } from './sections';

/**
 * `oid` repeats `customerOid`, so a row in the output and a visit can be matched by the same short
 * name. The fields for the status are absent unless a test adds them.
 */
const account = (customerOid: string, about: Partial<RepAccount> = {}): RepAccount => ({
  oid: customerOid,
  userOid: '',
  customerOid,
  customerCompanyName: '',
  vcOid: '',
  vendorRepOid: '',
  ...about,
});
const visit = (customerOid: string, location: string) => ({ customerOid, location }) as TodayBadgeEntry;

/** Each section as "title: its rows", without the prefix that all keys of texts have. */
const list = (accounts: RepAccount[] | undefined, visits: TodayBadgeEntry[] = [], filter: AccountFilterType = 'all') =>
  accountSections(accounts, visits, filter).map(({ title, visits, rows }) => {
    // Missing parts become empty texts and `trim` removes the blanks they leave, so a row without
    // a remark is just 'passing'.
    const entries = rows.map(({ account, remark = '', date = '' }) => [account.oid, remark, date].join(' ').trim());
    return `${title}: ${[...visits.map(({ location }) => location), ...entries].join(', ')}`.replaceAll(
      'accounts.label.',
      '',
    );
  });

describe('the sections of the accounts', () => {
  const done = { repRegistration: 'Completed' };
  const passing = account('passing', { ...done, overAllStatusForReport: 'PASS' });
  const failing = { ...done, overAllStatusForReport: 'FAIL' };
  // Incomplete but active, which lets an offsite account count as good once it also passes.
  const express = { repRegistration: 'InComplete', expressRegistered: true, vcStatusCode: 'ACT' };

  // The rows also fix which state wins. Pending documents hide a failure, but a blocked account or
  // an incomplete registration wins over pending documents. An offsite account appears under good
  // standing only if a fully registered one is there as well.
  it.each<[string, RepAccount[], string[]]>([
    ['passes', [passing], ['goodStanding: passing']],
    ['fails', [account('A', failing)], ['attention: A requirementsFailed']],
    [
      'fails only until its documents are verified',
      [account('A', { ...failing, docVerificationPending: true })],
      ['pending: A pendingDocuments'],
    ],
    [
      'is blocked while its documents are verified',
      [account('A', { ...done, overAllStatusForReport: 'Blocked', docVerificationPending: true })],
      ['attention: A blocked'],
    ],
    [
      'has an incomplete registration and documents to verify',
      [account('A', { repRegistration: 'InComplete', docVerificationPending: true })],
      ['attention: A incompleteRegistration'],
    ],
    [
      'is for offsite work only',
      [account('A', { ...express, overAllStatusForReport: 'PASS' })],
      ['attention: A offsiteOnly'],
    ],
    [
      'is for offsite work only, next to one in good standing',
      [account('A', { ...express, overAllStatusForReport: 'PASS' }), passing],
      ['attention: A offsiteOnly', 'goodStanding: A offsiteOnly, passing'],
    ],
    ['has a status in another spelling', [account('A', { ...done, overAllStatusForReport: 'pass' })], []],
  ])('list an account that %s', (_, accounts, sections) => {
    expect(list(accounts)).toEqual(sections);
  });

  it('tell the buttons behind a row which health system it is', () => {
    const digitalBadgeDetails = { isSignedIn: false, location: 'North Campus' };
    // Only the first account has details for a badge. Its `signIn` gets the `customerOid` added,
    // and the second one stays undefined.
    const [section] = accountSections([{ ...passing, digitalBadgeDetails }, passing], [], 'all');
    expect(section!.rows.map(({ signIn }) => signIn)).toEqual([
      { ...digitalBadgeDetails, customerOid: 'passing' },
      undefined,
    ]);
  });

  it('list all inactive accounts together', () => {
    // Given to show that this filter drops today's visits, even for a listed account.
    const visits = [visit('passing', 'North Campus')];
    expect(list([passing, account('A', failing)], visits, 'inactiveAccounts')).toEqual([
      'attention: passing inactiveAccount, A inactiveAccount',
    ]);
  });

  // From March 5 the limits are 0 and 30 days: April 4 is 30 days away and still shown, April 5 is
  // 31 and is not. March 4 has passed.
  it.each([
    ['2024-03-04', ''],
    ['2024-03-05', ' renewalDate 03/05/2024'],
    ['2024-04-04', ' renewalDate 04/04/2024'],
    ['2024-04-05', ''],
  ])('show the renewal date %s only within 30 days', (renewalDate, remark) => {
    // Months count from 0, so 2 is March. The time is in the afternoon to show that calendar days
    // count: a renewal on the same day is 0 days away, although its midnight has passed.
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 7) });
    expect(list([{ ...passing, renewalDate }])).toEqual([`goodStanding: passing${remark}`]);
  });

  it("show today's visits to the listed health systems, in the order of the accounts", () => {
    // 'other' belongs to no listed account and is dropped. 'Main' and 'East' share an account, so
    // they keep their given order.
    const visits = [visit('passing', 'North Campus'), visit('A', 'Main'), visit('other', 'Far'), visit('A', 'East')];
    const accounts = [account('A', failing), passing];
    expect(list(accounts, visits)[0]).toBe('today: Main, East, North Campus');
    expect(list(accounts, visits, 'failedHealthAlert')[0]).not.toContain('today');
  });

  it("show all of today's visits until the accounts are loaded", () => {
    // Without accounts there is nothing to match or order by, so the visit is shown unfiltered.
    expect(list(undefined, [visit('passing', 'North Campus')])).toEqual(['today: North Campus']);
  });
});
