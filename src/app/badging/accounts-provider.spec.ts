/*
 * Drives an AccountsProvider through loads, reloads and sign-outs, and checks the list, message,
 * loader and visits it then shows. Requests do not end by themselves: they queue up in a shared
 * array until a test takes one and answers it, which lets answers arrive late or out of order. The
 * profile, the events and the stored visits are the real ones, while the server, the loader and
 * the navigation are replaced. The last group also fixes the clock and writes visits to the
 * phone's tables before it loads.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../testing/fakes';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { EventsService } from '../core/events/events.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { PaidUserRefreshService } from '../session/paid-user-refresh.service';
import { PricingService } from '../session/purchase/pricing.service';
import { AccountFilter, accountFilters, RepAccount } from '../session/registration/rep-account';
import { AccountsProvider } from './accounts-provider';
import { BadgingDao } from './stored/badging-dao';
import { SqlService } from './stored/sql.service';
import { StoredVisits } from './stored/stored-visits';
import { PlannedVisitRecord } from './stored/tables';

/**
 * The first filter is also the one the provider selects at the start, so reloads without an
 * earlier choice ask for it.
 */
const [all, inactive] = accountFilters as readonly [AccountFilter, AccountFilter];

describe('AccountsProvider', () => {
  /** The requests that wait for an answer. */
  let asked: { entry: object; request: string; answer: (result: CallResult<unknown>) => void }[];
  let accounts: AccountsProvider;
  let covered: string[];
  // Not reset between tests, so a test that depends on the address must set it first.
  const url = signal('');
  const open = vi.fn(() => Promise.resolve(true));
  const refreshProfile = vi.fn(() => Promise.resolve());
  const removePastVisits = vi.fn(() => Promise.resolve());

  beforeEach(() => {
    asked = [];
    covered = [];
    open.mockClear();
    refreshProfile.mockClear();
    removePastVisits.mockClear();
    // The promise stays open until the test calls answer, which is its resolve function.
    const call = (entry: object, request: string) => new Promise((answer) => asked.push({ entry, request, answer }));
    // Notes the loader's message, then starts the work at once and returns its result. An empty
    // covered array thus means that no loader was shown.
    const whileLoading = (work: () => unknown, message: string) => (covered.push(message), work());
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: () => undefined } },
        { provide: UiHelperService, useValue: { whileLoading } },
        { provide: Arrivals, useValue: { url, open, stay: stayAt(url) } },
        { provide: PaidUserRefreshService, useValue: { getUserProfile: refreshProfile } },
      ],
    });
    // Without an oid, getMyAccountsList returns false before it asks the server, and request()
    // would wait in vain.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    // Only this method is replaced. The visits still go through the real expirePins.
    vi.spyOn(TestBed.inject(StoredVisits), 'removePastVisits').mockImplementation(removePastVisits);
    accounts = TestBed.inject(AccountsProvider);
  });

  const listOf = (...oids: string[]): CallResult<unknown> => ({
    end: 'answered',
    value: { accountsList: oids.map((oid) => ({ oid }) as RepAccount) },
  });
  const shown = () => [accounts.accountList()?.map(({ oid }) => oid), accounts.serviceConfigErrors()];
  // The provider reads today's visits before it asks, so a request appears only some time after
  // the call. Failing while the queue is empty makes waitFor try again. A request that is found
  // leaves the queue, so asked holds only those no test has taken.
  const request = () => vi.waitFor(() => asked.shift() ?? expect.fail('Nothing was asked'));
  async function load(filter: AccountFilter, answer: CallResult<unknown>): Promise<boolean> {
    const loaded = accounts.getMyAccountsList(filter);
    (await request()).answer(answer);
    return loaded;
  }

  it('loads the accounts of a filter, then refreshes the profile', async () => {
    const loaded = accounts.getMyAccountsList(inactive);
    const sent = await request();
    expect(sent).toMatchObject({
      entry: { loadingMessage: 'Loading Inactive Accounts', quiet: false },
      request: 'REP1001/accounts?page=0&size=500&type=inactive',
    });
    sent.answer(listOf('A', 'B'));
    expect(await loaded).toBe(true);
    expect(shown()).toEqual([['A', 'B'], '']);
    expect(TestBed.inject(PricingService).accountCount$.value).toBe(2);
    expect(refreshProfile).toHaveBeenCalledOnce();
  });

  const none = 'You have no <b>Active Accounts</b>';
  const unknown = 'Please reload to see the <b>Active Accounts</b>';
  // The expected pair is the list and its message. An empty list or a reason counts as knowing
  // that there are no accounts; an answer with neither does not, and asks the user to reload.
  // Without a usable answer, the earlier list stays.
  it.each<[string, CallResult<unknown>, unknown[]]>([
    ['an empty list', listOf(), [[], none]],
    ['a reason', { end: 'answered', value: { detail: 'No accounts' } }, [[], none]],
    ['an answer without a list', { end: 'answered', value: { Status: 'Ok' } }, [[], unknown]],
    ['a refusal', { end: 'refused', failure: 'No' }, [undefined, none]],
    ['no signal', { end: 'offline' }, [['A'], '']],
    ['a server that fails', { end: 'reported' }, [['A'], '']],
  ])('shows the right list or message after %s', async (_, answer, list) => {
    await load(all, listOf('A'));
    // False even where A stays visible, because the result tells how this load ended.
    expect(await load(all, answer)).toBe(false);
    expect(shown()).toEqual(list);
  });

  it('reloads quietly, with a loader only over an empty page', async () => {
    const first = accounts.reloadCurrentService();
    const { entry, answer } = await request();
    expect([entry, covered]).toMatchObject([{ quiet: true }, ['Loading Active Accounts']]);
    answer(listOf('A'));
    await first;
    // Now A is in the list, so the page is no longer empty and the loader count must stay at one.
    void accounts.reloadCurrentService();
    await request();
    expect(covered).toHaveLength(1);
  });

  it.each<[string, CallResult<unknown>]>([
    ['no answer', { end: 'reported' }],
    ['a refusal', { end: 'refused', failure: 'No' }],
    ['an answer without a list', { end: 'answered', value: { Status: 'Ok' } }],
  ])('reloads a list from an earlier day, and again after %s, without a loader', async (_, failure) => {
    // Only the date is faked. The real timers keep running, as waitFor needs them to try again.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14) });
    // Does nothing yet: a filter that was never loaded is not outdated.
    await accounts.reloadOutdated();
    await load(all, listOf());
    await accounts.reloadOutdated();
    expect(asked).toEqual([]);

    // The first load had a loader over the empty page, which must not count below.
    covered = [];
    vi.setSystemTime(new Date(2024, 2, 6, 7));
    // None of the failures records the new day, so the second round asks again. The answer with B
    // does, and the call after the loop finds the list up to date.
    for (const answer of [failure, listOf('B')]) {
      const reloaded = accounts.reloadOutdated();
      const sent = await request();
      expect(sent.entry).toMatchObject({ quiet: true });
      sent.answer(answer);
      await reloaded;
    }
    await accounts.reloadOutdated();
    expect([shown()[0], asked, covered]).toEqual([['B'], [], []]);
  });

  it.each<[string, CallResult<unknown>]>([
    [unknown, { end: 'offline' }],
    [none, listOf()],
  ])('keeps "%s" while it reloads without a loader', async (message, former) => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14) });
    await load(all, former);
    vi.setSystemTime(new Date(2024, 2, 6, 7));
    const reloaded = accounts.reloadOutdated();
    const sent = await request();
    // A reload that may happen out of view skips the step that clears the message first, so the
    // old text is still there while the request waits.
    expect(shown()[1]).toBe(message);
    sent.answer(listOf('A'));
    await reloaded;
    expect(shown()).toEqual([['A'], '']);
  });

  // The part after the question mark is ignored when the address is compared. The empty object is
  // passed on purpose: it makes the accounts page forget an earlier reminder.
  it.each([
    ['/supplier-menu/accounts?from=link', []],
    ['/statements', [['/supplier-menu/badging', {}, 'root']]],
  ])('reloads the accounts if they are open, else opens the page, from %s', async (address, opened) => {
    url.set(address);
    await accounts.reloadOrOpen('/supplier-menu/badging');
    expect(open.mock.calls).toEqual(opened);
    // reloadOrOpen does not wait for the reload, so the test has to wait for its request.
    if (!opened.length) await request();
    // Signed out, the same call must neither reload nor open a page, so the count of openings
    // stays as it was.
    TestBed.inject(LoginProfileService).removeAuthHeader();
    await accounts.reloadOrOpen('/supplier-menu/badging');
    expect(open).toHaveBeenCalledTimes(opened.length);
  });

  // The three cases leave no list, an empty list, and a refusal's message. None has rows worth
  // keeping, so the failed load replaces even the empty list with undefined.
  it.each<CallResult<unknown>>([{ end: 'signedOut' }, listOf(), { end: 'refused', failure: 'No' }])(
    'asks the user to reload if there is no earlier list to keep, after %j',
    async (former) => {
      await load(all, former);
      await load(all, { end: 'offline' });
      expect(shown()).toEqual([undefined, unknown]);
    },
  );

  it('keeps a late answer for its own filter', async () => {
    const late = accounts.getMyAccountsList(all);
    const first = await request();
    await load(inactive, listOf('inactive'));
    first.answer(listOf('active'));
    await late;
    expect(shown()[0]).toEqual(['inactive']);
    // The filter is selected before the first wait inside the provider, so its stored list shows
    // at once, without an answer to this new request.
    void accounts.getMyAccountsList(all);
    expect(shown()[0]).toEqual(['active']);
  });

  // Requests are numbered, and only an answer with a list or a reason leaves its number behind. In
  // the first two cases number 2 is stored, so the late number 1 is dropped. In the last two, the
  // newer answer leaves no number, and the older list is still welcome.
  it.each<[string, CallResult<unknown>, CallResult<unknown>, unknown[]]>([
    ['an older list', listOf('A', 'inactivated'), listOf('A'), [['A'], '']],
    ['an older refusal', { end: 'refused', failure: 'No' }, listOf('A'), [['A'], '']],
    ['an older list, if the newer request was refused', listOf('A'), { end: 'refused', failure: 'No' }, [['A'], '']],
    ['an older list, if the newer answer has none', listOf('A'), { end: 'answered', value: {} }, [['A'], '']],
  ])('shows the newest list after the late arrival of %s', async (_, older, newer, list) => {
    const late = accounts.getMyAccountsList(all);
    const first = await request();
    await load(all, newer);
    first.answer(older);
    expect(await late).toBe(true);
    expect(shown()).toEqual(list);
  });

  it('forgets the accounts when the user signs out, even those that arrive meanwhile', async () => {
    const profiles = TestBed.inject(LoginProfileService);
    await load(all, listOf('A'));
    // Another profile with the same oid must not clear the list, since only a change of the oid
    // does.
    await profiles.setUserProfileStorage({ userId: 'jordan', oid: 'REP1001', tierName: 'Platinum' });
    expect(shown()[0]).toEqual(['A']);
    TestBed.inject(EventsService).publish('user:logout');
    // B arrives between the logout event and the removal of the profile. It is stored under the
    // old oid and must vanish with it.
    await load(all, listOf('B'));
    profiles.removeAuthHeader();
    expect(shown()).toEqual([undefined, '']);
  });

  describe('with visits on the phone', () => {
    const issued = { badgeStatus: 2, generatedPin: '482913', badgingType: 'pin' } as const;
    const morning = { timeOfVisit: '08:00', badgeGeneratedOn: '2024/03/05 08:00:00' };
    // The cases below count from 14:07 on March 5, as months start at 0 here.
    beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14, 7) }));

    // Stores a visit that is due today at 15:00, 53 minutes ahead, and has no badge yet, unless
    // the argument says otherwise. The location row needs the oid of the visit, so the visit goes
    // in first.
    async function plan(visit: Partial<PlannedVisitRecord>): Promise<void> {
      const sql = TestBed.inject(SqlService);
      const userPlanVisitOid = await sql.insert('user_plan_visit', {
        userOid: 'REP1001',
        dateOfVisit: '2024-03-05',
        timeOfVisit: '15:00',
        timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
        badgeGeneratedOn: '',
        pinExpired: '',
        badgeDir: '',
        ...visit,
      });
      await sql.insert('geo_location', { userPlanVisitOid, lat: 40.7, long: -74, radius: 200 });
    }

    // From 13:08 to 14:07 are 59 minutes, so that PIN still counts; one minute more and it has
    // expired. A visit without a badge may be 30 minutes late, as 13:37 is, but not 31. The visits
    // at 08:00 are hours late and still listed, because lateness matters only until something has
    // been issued.
    it.each<[string, Partial<PlannedVisitRecord>, boolean]>([
      ['a PIN of 59 minutes', { ...issued, badgeGeneratedOn: '2024/03/05 13:08:00' }, true],
      ['a PIN of 60 minutes', { ...issued, badgeGeneratedOn: '2024/03/05 13:07:00' }, false],
      ['a badge of this morning', { ...issued, ...morning, badgeDir: '2024-03-05' }, true],
      ['a visit that was denied', { ...issued, ...morning, badgeStatus: 0 }, true],
      ['a visit 30 minutes late', { timeOfVisit: '13:37' }, true],
      ['a visit 31 minutes late', { timeOfVisit: '13:36' }, false],
      ['a visit tomorrow', { dateOfVisit: '2024-03-06' }, false],
    ])('lists %s: %s', async (_, visit, isListed) => {
      await plan({ locationName: 'in question', ...visit });
      // The second visit must be listed in each case, which shows that only the one in question is
      // filtered out.
      await plan({ locationName: 'sure' });
      // The visits come from the phone, so they must appear even if the server cannot be reached.
      await load(all, { end: 'offline' });
      const listed = accounts.todayVisits().map(({ location }) => location);
      expect(listed).toEqual(isListed ? ['in question', 'sure'] : ['sure']);
    });

    it("makes cards of today's visits, and expires their old PINs", async () => {
      await plan({ ...issued, badgeGeneratedOn: '2024/03/05 13:00:00' });
      // Planned with doubled apostrophes, which must be single on the card and in its dbObject.
      await plan({ customerName: "St. Mary''s", locationName: "Women''s Center", timeOfVisit: '15:05' });
      await load(all, listOf('A'));
      expect(accounts.todayVisits()).toMatchObject([
        {
          customerCompanyName: "St. Mary's",
          location: "Women's Center",
          appointmentTime: '03/05/2024 3:05 PM',
          dynamicPin: false,
          dbObject: { customerName: "St. Mary's", radius: 200 },
        },
      ]);
      // The expired PIN, 67 minutes old, is off the list at once, but the load does not wait until
      // that is written to the table.
      await vi.waitFor(async () => {
        const stored = await TestBed.inject(SqlService).getTableData('user_plan_visit');
        expect(stored.map(({ pinExpired }) => pinExpired)).toEqual(['true', '']);
      });
      expect(removePastVisits).toHaveBeenCalledOnce();
    });

    // Even without accounts, a visit in view rules out the loader, as the user may need its PIN
    // right away.
    it('shows no loader over them during an automatic reload', async () => {
      await plan({});
      void accounts.reloadCurrentService();
      await request();
      expect(covered).toEqual([]);
    });

    it('updates them after a change on another page', async () => {
      await plan({});
      TestBed.inject(EventsService).publish('user:geoLocationUpdate');
      await vi.waitFor(() => expect(accounts.todayVisits()).toHaveLength(1));
    });

    // The new oid empties the visits, but a read that began earlier could fill them again with the
    // former user's. The provider therefore compares the number of sign-outs before and after the
    // read.
    it('shows no visits to the next user', async () => {
      const profiles = TestBed.inject(LoginProfileService);
      const read = vi.spyOn(TestBed.inject(BadgingDao), 'getTodayAppointments');
      await plan({});
      // Not awaited: the read starts within this call, so the sign-out falls in the middle of it.
      void accounts.getMyAccountsList(all);
      profiles.removeAuthHeader();
      profiles.setLoginUserProfile({ userId: 'riley', oid: 'REP1002' });
      // The read did find a visit, so the empty list below comes from discarding it.
      expect(await read.mock.results[0]!.value).toHaveLength(1);
      // The provider gets the rows a step later than the test, behind its catch, so it needs one
      // more turn.
      await Promise.resolve();
      expect(accounts.todayVisits()).toEqual([]);
    });
  });
});
