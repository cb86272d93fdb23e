/*
 * Tests the history page with a queue of server answers and a clock that the tests move. Each
 * request takes the next entry of `answers`, or a page with the single row A once the queue is
 * empty, and leaves its query in `asked`. The faked pickers return whatever `location`, `choice`
 * and `filter` hold at that moment, so a test sets these before it taps. `open` makes the first
 * visit, and each later `enter` is another one.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { scrollToEnd } from '../../../testing/views';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { Modals } from '../../core/ui/overlays/modals';
import { BadgingHistoryQuery } from '../badging-events';
import { Checkpoint } from '../checkpoint/checkpoint';
import { BadgingFilter } from '../date-range-filter/badging-history-date-range-filter-modal';
import { BadgingLocation } from '../location-picker/badging-location';
import { LocationPicker } from '../location-picker/location-picker';
import { BadgingHistoryPage } from './badging-history.page';

/**
 * The angle brackets show whether the name is escaped where the page puts it into HTML.
 */
const north = { defaultLocationOid: 'LOC1', locationId: 'North <Campus>', locationName: 'North' };
const surgery = { oid: 'LOC2', id: 'Surgery', name: 'Surgery' };
const refused = { end: 'refused', failure: { errorCode: '1', longMessage: '', shortMessage: '' } } as const;
/**
 * Makes one row for each letter. `page('AB', 4)` is two rows out of four, so there is more to
 * scroll to; without a total, the list is complete.
 */
const page = (names: string, totalRecords = names.length): CallResult<object> => ({
  end: 'answered',
  value: { totalRecords, SignupViewSummaryList: [...names].map((firstName) => ({ firstName })) },
});

describe('the badging history', () => {
  // A signal normally ignores a value equal to its current one. Here setting '/history' twice must
  // count as two visits, so no two values are equal.
  const url = signal('', { equal: () => false });
  // An entry may be a promise, which lets a test decide when the answer arrives.
  let answers: (CallResult<object> | Promise<CallResult<object>>)[];
  let asked: BadgingHistoryQuery[];
  /** The catalogue entry of the last request. */
  let entry: HttpServiceConfig;
  // How often the page has refreshed the checkpoint status.
  let checks: number;
  /** What the user picks next. */
  let location: BadgingLocation | undefined;
  // A status code or 'ALL' from the action sheet, or 'days' to go on to the modal with the dates.
  let choice: string;
  // Laid over what the page gives the modal, so members that are left out come back unchanged.
  let filter: Partial<BadgingFilter>;

  beforeEach(() => {
    // Only `Date` is faked. `settled` relies on a real `setTimeout` and would hang if timers were
    // faked too.
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 12), toFake: ['Date'] });
    [answers, asked, checks] = [[], [], 0];
    // The signal is shared by all tests and would otherwise still hold '/history', which counts as
    // a visit as soon as the page is created.
    url.set('/login');
    const call = (sent: HttpServiceConfig, query: BadgingHistoryQuery) => {
      entry = sent;
      asked.push(query);
      return Promise.resolve(answers.shift() ?? page('A'));
    };
    const pick = () => Promise.resolve(location);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/history'),
        { provide: Arrivals, useValue: { url } },
        { provide: HttpService, useValue: { call } },
        { provide: Checkpoint, useValue: { refreshStatus: () => checks++ } },
        { provide: LocationPicker, useValue: { pick, askForDefault: pick } },
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve(choice) } },
        { provide: Modals, useValue: { open: (_: object, given: object) => Promise.resolve({ ...given, ...filter }) } },
      ],
    });
  });

  async function open(profile: Partial<UserProfile> = north) {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1', ...profile });
    const fixture = TestBed.createComponent(BadgingHistoryPage);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => fixture.whenStable());
    const enter = async () => {
      url.set('/history');
      await settled();
    };
    const tap = async (selector: string) => {
      element.querySelector<HTMLElement>(selector)!.click();
      await settled();
    };
    // The first load is over when `open` returns, so `asked` already has one query and the default
    // answer or the first queued one is used up.
    await enter();
    return {
      enter,
      tap,
      settled,
      element,
      // Joins the rows into one word, so 'ABCD' checks their number and order at once.
      names: () => [...element.querySelectorAll('h2')].map((name) => name.textContent.trim()).join(''),
      // Reads the HTML and not the text, so that bold parts and escaping are compared too.
      // Undefined means that there is no empty state.
      said: () => element.querySelector('app-empty-state p')?.innerHTML,
    };
  }
  const days = ({ signedInOnLocalFrom, signedInOnLocalTo }: BadgingHistoryQuery) =>
    `${signedInOnLocalFrom} ${signedInOnLocalTo}`;

  it('reloads on each visit, and keeps the filters that the user has picked', async () => {
    const { enter, tap } = await open();
    expect(asked[0]).toMatchObject({ customerOid: 'CUS1', locationOid: 'LOC1', action: '', startIndex: 0 });
    [location, choice] = [surgery, 'BREJT'];
    await tap('.location');
    await tap('app-toolbar ion-button');
    vi.setSystemTime(new Date(2024, 2, 6, 7));
    await enter();
    // The visit, the new location and the new status each sent a query on 5 March. The fourth came
    // after midnight, so its days have moved on by one, while location and status are still those
    // picked.
    expect(asked.map(days)).toEqual([...Array<string>(3).fill('03/04/2024 03/05/2024'), '03/05/2024 03/06/2024']);
    expect(asked[3]).toMatchObject({ locationOid: 'LOC2', action: 'BREJT' });
  });

  it('covers its rows with a loader only if the user asked for the reload', async () => {
    const { enter, settled, element } = await open();
    expect(entry).toMatchObject({ isloading: true, quiet: false });
    // A return visit already has rows to show, so its request is quiet. Pulling to refresh, below,
    // is not.
    await enter();
    expect(entry.quiet).toBe(true);
    const pull = new CustomEvent('ionRefresh');
    const refresher = element.querySelector('ion-refresher')!;
    refresher.complete = () => Promise.resolve();
    refresher.dispatchEvent(pull);
    await settled();
    expect(entry).toMatchObject({ isloading: true, quiet: false });
  });

  it('shows yesterday and today until the user picks other days', async () => {
    const { enter, tap } = await open();
    // Picks something, lets a day (86,400,000 ms) pass and comes back, then returns the days and
    // the status of the latest query.
    const shown = async () => {
      await tap('app-toolbar ion-button');
      vi.setSystemTime(Date.now() + 86_400_000);
      await enter();
      return `${days(asked.at(-1)!)} ${asked.at(-1)!.action}`;
    };
    choice = 'days';
    // Only the status changes; the modal gives back the days that it was given. The page must not
    // take these for days that the user picked, or they would stay fixed on the next day.
    filter = { selectedBadgingStatus: 'BPPSS' };
    expect(await shown()).toBe('03/05/2024 03/06/2024 BPPSS');
    choice = 'ALL';
    // Ends in a space because 'ALL' is sent as an empty action.
    expect(await shown()).toBe('03/06/2024 03/07/2024 ');
  });

  it('shows the days that the user has picked, until the page is entered on a later day', async () => {
    const { enter, tap, settled, element, names } = await open();
    choice = 'days';
    const selectedBadgingHistoryDateRange = { startTime: '2024-02-10', endTime: '2024-02-11' };
    filter = { selectedBadgingHistoryDateRange, selectedBadgingStatus: 'BPPSS' };
    // One answer is for the new filter and one for the return on the same day, which keeps the
    // picked days.
    answers = [page('AB', 4), page('AB', 4)];
    await tap('app-toolbar ion-button');
    await enter();
    expect(days(asked.at(-1)!)).toBe('02/10/2024 02/11/2024');

    // It is past midnight, but scrolling isn't a visit. The next page must belong to the same days
    // as the rows above it.
    vi.setSystemTime(new Date(2024, 2, 6, 0, 5));
    answers = [page('CD', 4)];
    scrollToEnd(element);
    await settled();
    expect([days(asked.at(-1)!), names()]).toEqual(['02/10/2024 02/11/2024', 'ABCD']);

    // Even without an answer the old rows go, since the days have changed. The picked status
    // stays.
    answers = [{ end: 'reported' }];
    await enter();
    expect([days(asked.at(-1)!), asked.at(-1)!.action]).toEqual(['03/05/2024 03/06/2024', 'BPPSS']);
    // Rows of other days would look like today's.
    expect(names()).toBe('');
  });

  it.each([
    ['has picked another status since', north],
    ['had no location yet', {}],
  ])('forgets picked days on a later day, even if the user %s', async (_, profile) => {
    const { enter, tap } = await open(profile);
    choice = 'days';
    filter = { selectedBadgingHistoryDateRange: { startTime: '2024-02-10', endTime: '2024-02-11' } };
    await tap('app-toolbar ion-button');
    vi.setSystemTime(new Date(2024, 2, 6, 7));
    // Picks a status on the later day but before the next visit. This must not make the old days
    // count as picked anew.
    choice = 'BPPSS';
    await tap('app-toolbar ion-button');
    location = surgery;
    await enter();
    expect(days(asked.at(-1)!)).toBe('03/05/2024 03/06/2024');
  });

  it('loads nothing until the user has a location', async () => {
    // The user closes the picker without choosing.
    location = undefined;
    const { enter, said } = await open({});
    // There is no request, and no text that claims an empty history either.
    expect([asked, said()]).toEqual([[], undefined]);
    location = surgery;
    await enter();
    expect(asked).toMatchObject([{ locationOid: 'LOC2' }]);
  });

  const none = 'display for <b>North &lt;Campus&gt;</b>. Please adjust the filter and try again.';
  it.each<[string, CallResult<object>, string, string, number]>([
    ['a refusal', refused, 'ALL', `There are no events to ${none}`, 1],
    ['an empty list', { end: 'answered', value: {} }, 'BPPSS', `There are no <b>Printed</b> badge to ${none}`, 1],
    ['no answer', { end: 'reported' }, 'ALL', 'Please reload to see the <b>Badging History</b>', 0],
  ])('explains an empty list after %s', async (_, answer, status, message, answered) => {
    const { tap, said } = await open();
    choice = status;
    answers = [answer];
    await tap('app-toolbar ion-button');
    // The visit made the first check. A refusal or an empty list adds a second one, while a
    // request without an answer adds none.
    expect([said(), checks]).toEqual([message, 1 + answered]);
    // The queue is empty by now, so the next request brings a row and the text disappears.
    await tap('app-empty-state ion-button');
    expect(said()).toBeUndefined();
  });

  it('keeps its rows if the next page is refused, and can request that page again', async () => {
    answers = [page('AB', 4), refused, page('CD', 4)];
    const { element, names, settled } = await open();
    // The first scroll is refused and leaves AB alone; the second gets the missing page.
    for (const shown of ['AB', 'ABCD']) {
      scrollToEnd(element);
      await settled();
      expect(names()).toBe(shown);
    }
    // The refused page is requested again from row 2, because the start follows from the rows that
    // have arrived.
    expect(asked.map(({ startIndex }) => startIndex)).toEqual([0, 2, 2]);
    expect(checks).toBe(3);
  });

  it('reloads as many pages as it shows when the user comes back, and replaces its rows once all have arrived', async () => {
    answers = [page('AB', 5), page('CD', 5)];
    const { enter, settled, element, names } = await open();
    scrollToEnd(element);
    await settled();
    // The first page of the reload arrives as "xy", but the second is lost. Showing "xy" alone
    // would shorten the list under the user, so the old rows stay.
    for (const lost of [refused, { end: 'reported' } as const]) {
      answers = [page('xy', 5), lost];
      await enter();
      expect(names()).toBe('ABCD');
    }
    asked = [];
    answers = [page('ab', 6), page('cd', 6)];
    await enter();
    // Six rows exist, but only two pages were on show, so the reload stops after the starts 0 and
    // 2.
    expect([names(), asked.map(({ startIndex }) => startIndex), entry.quiet]).toEqual(['abcd', [0, 2], true]);
    // The total is now 1, so the first page is the whole list. One request joins the earlier two,
    // and the second page isn't requested.
    answers = [page('a', 1)];
    await enter();
    expect([names(), asked.length]).toEqual(['a', 3]);
  });

  it('stops such a reload when the user picks another filter', async () => {
    answers = [page('AB', 6), page('CD', 6)];
    const { enter, tap, settled, element, names } = await open();
    scrollToEnd(element);
    await settled();
    // The promise runs its callback at once, so `arrive` is set before the page is entered.
    let arrive!: (answer: CallResult<object>) => void;
    answers = [new Promise((resolve) => (arrive = resolve)), page('R')];
    await enter();
    choice = 'BREJT';
    await tap('app-toolbar ion-button');
    // The first page of the stopped reload arrives late, after R is already on show.
    arrive(page('ab', 6));
    await settled();
    // Two queries loaded AB and CD, one began the reload and one applied the filter. A fifth would
    // mean that the stopped reload had gone on to its second page.
    expect([names(), asked.length]).toEqual(['R', 4]);
  });
});
