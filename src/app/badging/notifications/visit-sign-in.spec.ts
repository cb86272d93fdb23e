/*
 * Runs the sign-in after a tapped notification against a real `SqlService`, with stubs for what
 * would ask the user, call the server, issue a badge or change the page. The stubs read variables
 * that a test may still change before the tap, and those with an effect append to `steps`. A test
 * usually stores a visit with `plan`, taps a notification with `signIn` and compares `steps` with
 * the expected calls in their order. An empty list means that nothing was issued, opened or
 * announced.
 */
import { TestBed } from '@angular/core/testing';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { AccountsProvider } from '../accounts-provider';
import { BadgeIssuer } from '../issuing/badge-issuer';
import { DigitalBadgingProvider } from '../issuing/digital-badging-provider';
import { Facilities } from '../places/facilities';
import { GeofenceProvider } from '../places/geofence-provider';
import { SqlService } from '../stored/sql.service';
import { PlannedVisitRecord } from '../stored/tables';
import { VisitSignIn } from './visit-sign-in';

describe('VisitSignIn', () => {
  let steps: unknown[];
  // Taken from the front: first the answer to whether to sign in, then the choice between badge
  // and PIN. Once the queue is empty, the answer is undefined, which ends the sign-in like a "No".
  let answers: unknown[];
  let facility: object | undefined;
  // Not reset before each test, so a test that gets as far as loading the account sets it itself.
  let account: CallResult<object>;
  let located: Promise<void>;
  let isStaying: boolean;
  let url: string;
  const accounts = '/supplier-menu/accounts';
  const step = (name: unknown) => Promise.resolve(void steps.push(name));

  beforeEach(() => {
    // At 12:00 UTC, a visit at 12:10 is 10 minutes ahead and one at 11:01 is 59 minutes late. Only
    // `Date` is faked, so `setTimeout` keeps running in real time, which the test about the
    // position needs.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2024-03-05T12:00:00Z') });
    steps = [];
    answers = [true];
    isStaying = true;
    url = accounts;
    facility = { enableDigitalBadging: false };
    located = Promise.resolve();
    const answer = () => Promise.resolve(answers.shift());
    // An entry such as [1, 'pin', true] means that visit 1 gets a PIN and that its time is moved.
    const issue = ({ _id }: PlannedVisitRecord, { kind, isMoved }: { kind: string; isMoved?: boolean }) =>
      step([_id, kind, isMoved]);
    TestBed.configureTestingModule({
      providers: [
        { provide: Questions, useValue: { ask: answer } },
        {
          provide: DigitalBadgingProvider,
          useValue: { showBelowHalfAnHourModal: answer, showVisitTimeInvalid: () => step('too late') },
        },
        { provide: Facilities, useValue: { getCustomerLocationsByOid: () => Promise.resolve(facility) } },
        { provide: GeofenceProvider, useValue: { whenLocated: () => located } },
        { provide: BadgeIssuer, useValue: { issue } },
        { provide: AccountsProvider, useValue: { reloadOrOpen: step } },
        { provide: HttpService, useValue: { call: () => Promise.resolve(account) } },
        {
          provide: Arrivals,
          useValue: {
            url: () => url,
            open: (url: string, records: object) => step([url, records]),
            // The inner function is called after the account has loaded. It reads `isStaying` at
            // that moment, where false means that the user has gone elsewhere.
            stay: () => () => isStaying,
          },
        },
      ],
    });
    // This oid must equal the `userOid` that `plan` stores, or the visit would count as another
    // user's.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
  });

  async function signIn(data: object): Promise<unknown[]> {
    const record = { type: 'SIGNIN', text: '?', data } as LocalNotificationRecord;
    await TestBed.inject(VisitSignIn).doSignIn(record);
    // This is the array itself and no copy, so a second `signIn` in the same test returns the
    // first one's entries too.
    return steps;
  }
  // Stores a visit at 12:10 UTC without a PIN, unless `visit` overrides these values, and a fence
  // that belongs to it. The fence starts with status 0, so that a change to 1 shows. Resolves with
  // the visit's id, which the expectations take to be 1 for the first visit of a test.
  async function plan(visit: Partial<PlannedVisitRecord>): Promise<number> {
    const time = {
      userOid: 'REP1',
      dateOfVisit: '2024-03-05',
      timeOfVisit: '12:10',
      timezone: 'UTC',
      generatedPin: '',
    };
    const userPlanVisitOid = await TestBed.inject(SqlService).insert('user_plan_visit', { ...time, ...visit });
    await TestBed.inject(SqlService).insert('geo_location', { userPlanVisitOid, geoLocationStatus: 0 });
    return userPlanVisitOid!;
  }

  // The limit is an hour: 11:01 gives -59 minutes, so the visit is moved and gets its PIN, while
  // 11:00 gives -60 and is turned down. An expired PIN is replaced without moving the visit, as
  // 12:10 is still ahead.
  it.each<[string, Partial<PlannedVisitRecord>, unknown[]]>([
    ['a visit ahead', {}, [[1, 'pin', false]]],
    ['a visit 59 minutes late', { timeOfVisit: '11:01' }, [[1, 'pin', true]]],
    ['a visit an hour late', { timeOfVisit: '11:00' }, ['too late']],
    ['a visit with a PIN', { generatedPin: '482913' }, [accounts]],
    ['a visit with a badge', { badgeStatus: 1, badgeNumber: '7' }, [accounts]],
    ['a visit whose PIN has expired', { generatedPin: '482913', pinExpired: 'true' }, [[1, 'pin', false]]],
  ])('signs in for %s', async (_, visit, expected) => {
    const userPlanVisitOid = await plan(visit);
    // `_id` is the id of the fence and not of the visit.
    expect(await signIn({ _id: 99, userPlanVisitOid })).toEqual(expected);
    const [fence] = await TestBed.inject(SqlService).getTableData('geo_location');
    // `offerSignOut` runs when a PIN or badge is on the phone already, and leaves status 1. In the
    // other cases the issuer is a stub, so the 0 from `plan` stays.
    expect(fence?.geoLocationStatus).toBe(expected[0] === accounts ? 1 : 0);
  });

  it('waits for the position first, as the tap may have started the app', async () => {
    const userPlanVisitOid = await plan({});
    // If the code did not wait, the visit's entry would come without 'located' before it.
    located = new Promise((resolve) => setTimeout(() => resolve(void steps.push('located')), 50));
    expect(await signIn({ userPlanVisitOid })).toEqual(['located', [1, 'pin', false]]);
  });

  it.each([
    ['to signing in', [false, 'badge']],
    ['to a badge', [true, 'pin']],
  ])('does nothing after a "No" %s', async (_, given) => {
    // Without digital badging there is no choice between badge and PIN, and the second case would
    // issue a PIN.
    facility = { enableDigitalBadging: true };
    answers = given;
    expect(await signIn({ userPlanVisitOid: await plan({}) })).toEqual([]);
  });

  // The flag arrives as text here, and 'false' must count as off although it is a truthy string.
  // The visit is 30 minutes late, which `doSignIn` would answer by moving it, but `generatePin`
  // keeps its time.
  it.each([
    ['true', 'badge'],
    ['false', 'pin'],
  ])('issues a new PIN or badge for a visit, with digital badging: %s', async (enableDigitalBadging, kind) => {
    const visit = await plan({ timeOfVisit: '11:30' });
    await TestBed.inject(VisitSignIn).generatePin(visit, enableDigitalBadging);
    expect(steps).toEqual([[visit, kind, false]]);
  });

  it('opens the form for a visit if none is planned', async () => {
    // The account's own `oid` must not reach the form: with it, `selectedAccount` would no longer
    // equal the expected object.
    account = { end: 'answered', value: { VendorRepAccount: { customerOid: 'C1', vcOid: 'VC1', oid: 'X' } } };
    const place = { _id: 1, latitude: 40, customerOid: 'C1', locationOid: 'L1' };
    expect(await signIn(place)).toEqual([
      [
        '/create-visit',
        expect.objectContaining({
          selectedAccount: { customerOid: 'C1', vcOid: 'VC1' },
          notificationUserPreference: expect.objectContaining({ data: place }) as object,
        }),
      ],
    ]);
    // An answer without an account can't fill the form, so the accounts page opens instead.
    account = { end: 'answered', value: {} };
    answers = [true];
    expect((await signIn(place)).at(-1)).toBe(accounts);
  });

  // The notification carries no visit id here, so the visit is looked up by today's date, customer
  // and location. A denied one is skipped, and one with an expired PIN is found but not usable, so
  // both lead to the form.
  it.each<[string, Partial<PlannedVisitRecord>, unknown]>([
    ['with a PIN', { generatedPin: '482913' }, accounts],
    ['with a badge', { badgeStatus: 1, badgeNumber: '7' }, accounts],
    ['whose PIN has expired', { generatedPin: '482913', pinExpired: 'true' }, ['/create-visit', expect.anything()]],
    ['that was denied', { generatedPin: '482913', badgeStatus: 0 }, ['/create-visit', expect.anything()]],
    ['at another place', { generatedPin: '482913', locationOid: 'L2' }, ['/create-visit', expect.anything()]],
  ])("looks for today's visit, planned since the notification, and finds one %s", async (_, visit, expected) => {
    account = { end: 'answered', value: { VendorRepAccount: { customerOid: 'C1' } } };
    await plan({ dateOfVisit: isoDay(new Date()), customerOid: 'C1', locationOid: 'L1', ...visit });
    expect(await signIn({ _id: 99, latitude: 40, customerOid: 'C1', locationOid: 'L1' })).toEqual([expected]);
    const [fence] = await TestBed.inject(SqlService).getTableData('geo_location');
    expect(fence?.geoLocationStatus).toBe(expected === accounts ? 1 : 0);
  });

  it("opens the form for a visit at once if an account's row only knows the name of the place", async () => {
    account = { end: 'answered', value: { VendorRepAccount: { customerOid: 'C1' } } };
    // Looking up a facility would end the sign-in without a step, so reaching the form proves that
    // the lookup was skipped.
    facility = undefined;
    const [move] = await signIn({ customerOid: 'C1', location: 'North Campus', isSignedIn: false });
    expect(move).toEqual(['/create-visit', expect.anything()]);
  });

  // The other user's visit has a valid PIN, so without the check of its owner the accounts page
  // would open. `planned` is a function because the database and the injector are ready only once
  // the test runs.
  it.each([
    ['no longer exists', () => Promise.resolve(7)],
    ['belongs to another user', () => plan({ userOid: 'REP2', generatedPin: '482913' })],
  ])('opens the form for a visit if the planned one %s', async (_, planned) => {
    account = { end: 'answered', value: { VendorRepAccount: { customerOid: 'C1' } } };
    const [move] = await signIn({ userPlanVisitOid: await planned(), customerOid: 'C1' });
    expect(move).toEqual(['/create-visit', expect.anything()]);
  });

  it('stays on the form if it is open already and the account does not load', async () => {
    account = { end: 'reported' };
    // On any other page, the failed request would lead to the accounts page. Here that would
    // discard what the user has entered.
    url = '/create-visit';
    expect(await signIn({ customerOid: 'C1', locationOid: 'L1' })).toEqual([]);
  });

  it('does not open the form for a visit if the user has left meanwhile', async () => {
    account = { end: 'answered', value: { VendorRepAccount: { customerOid: 'C1' } } };
    isStaying = false;
    expect(await signIn({ customerOid: 'C1' })).toEqual([]);
  });

  // The stored PIN is checked before the facility is looked up, so the missing facility doesn't
  // matter.
  it('needs no signal for a PIN that is stored on the phone', async () => {
    facility = undefined;
    expect(await signIn({ userPlanVisitOid: await plan({ generatedPin: '482913' }) })).toEqual([accounts]);
  });
});
