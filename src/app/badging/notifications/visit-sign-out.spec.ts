/*
 * Runs the sign-out after a tapped notification against a real `SqlService`, while stubs record
 * requests, removals, messages and page changes in `steps`, in the order in which they happen.
 * Before each test, visit 7 is stored with a badge issued just before the notification fired.
 * `leave` then plays the tap, and its result shows what was done at the server, on the phone and
 * on the screen. Several tests change that row or the server's answers to check when the visit
 * must be kept.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { appId } from '../../../../capacitor.config.json';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { AccountsProvider } from '../accounts-provider';
import { GeofenceEntry } from '../places/fences';
import { PrintedBadges } from '../printed-badges';
import { equals, SqlService } from '../stored/sql.service';
import { StoredVisits } from '../stored/stored-visits';
import { PlannedVisitRecord } from '../stored/tables';
import { VisitSignOut } from './visit-sign-out';

describe('VisitSignOut', () => {
  /** When the notification fired. */
  const fired = Date.parse('2024-03-05T12:00:00Z');
  let steps: unknown[];
  // True is a "Yes" and false a "No". Undefined means that the question went away without an
  // answer.
  let isWanted: boolean | undefined;
  let answer: CallResult<object>;
  /** What the server says when it is asked for the badges. */
  let list: CallResult<object>;
  const step = (name: unknown) => Promise.resolve(void steps.push(name));

  beforeEach(async () => {
    steps = [];
    isWanted = true;
    answer = { end: 'answered', value: {} };
    // By default the list of badges can't be loaded, so a lost answer can't be cleared up with it
    // unless a test sets one.
    list = { end: 'reported' };
    const call = async (_: object, request: object) => {
      // Asking for the list is told apart by `maxEvents` and leaves no entry, so a request in
      // `steps` is a sign-out.
      if ('maxEvents' in request) return list;
      await step(request);
      return answer;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Questions, useValue: { ask: () => Promise.resolve(isWanted) } },
        { provide: HttpService, useValue: { call } },
        { provide: StoredVisits, useValue: { deleteVisit: ({ _id }: PlannedVisitRecord) => step(`delete ${_id}`) } },
        {
          provide: AccountsProvider,
          useValue: {
            reloadOrOpen: step,
            openPage: (url: string) => step(`open ${url}`),
            reloadCurrentService: () => step('reload'),
          },
        },
      ],
    });
    // The `userId` is expected as `emailId` in the request, and the `oid` has to match the
    // `userOid` of visit 7, or the notification is ignored.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    const ui = TestBed.inject(UiHelperService);
    vi.spyOn(ui, 'showConfirmAlert').mockImplementation(({ message, subHeader }: AlertOptions) => {
      steps.push(message ?? subHeader);
    });
    vi.spyOn(ui, 'showAlert').mockImplementation((message) => void steps.push(message));
    // Issued a millisecond before the notification fired, the badge belongs to the visit that the
    // user is leaving. A later time would mark the row as the next visit's.
    await TestBed.inject(SqlService).insert('user_plan_visit', {
      _id: 7,
      userOid: 'REP1001',
      badgeIssuedAt: fired - 1,
    });
  });

  // Taps a notification that fired at `fired`. The values in `fence` come last, so an explicit
  // undefined also replaces the default visit or place name.
  async function leave(fence: object): Promise<unknown[]> {
    const data = { userPlanVisitOid: 7, locationName: "Women's Center", ...fence };
    const record = { text: '?', data, trigger: { at: fired } } as LocalNotificationRecord;
    await TestBed.inject(VisitSignOut).doSignout(record);
    return steps;
  }
  const badge = { badgingType: 'badge', badgeNumber: 'B1' } as const;
  const request = expect.objectContaining({
    badgeNumber: 'B1',
    emailId: 'jordan',
    signoutPoeOid: 'MOBILE_SIGN_OUT',
    mobileAppId: appId,
  }) as object;

  // A badge may have no visit on the phone. It is still signed out at the server, with nothing to
  // delete. The apostrophe in the place name is expected as an HTML entity in this message.
  it.each([
    [7, ['delete 7']],
    [undefined, []],
  ])('signs a badge out at the server, then removes its visit if there is one: %s', async (visit, removals) => {
    expect(await leave({ ...badge, userPlanVisitOid: visit })).toEqual([
      request,
      ...removals,
      'You have signed out from Women&#39;s Center.',
      '/supplier-menu/accounts',
    ]);
  });

  // A badge without a number can't be named to the server, so it is treated like a PIN: no
  // request, and the badging page instead of the accounts page.
  it.each<Partial<GeofenceEntry>>([{ badgingType: 'pin' }, { badgingType: 'badge', badgeNumber: '' }])(
    'ends a visit without a badge only on the phone: %j',
    async (fence) => {
      expect(await leave(fence)).toEqual(['delete 7', '/supplier-menu/badging']);
    },
  );

  // The row's id alone doesn't tell which visit is meant. A badge issued after the notification,
  // or one still awaited, means that the row now holds the next visit, so the old badge is signed
  // out but the row stays.
  it.each<[string, Partial<PlannedVisitRecord>]>([
    ['has got its badge', { badgeIssuedAt: fired + 1 }],
    ['waits for its badge', { badgeIssuedAt: null, badgeGeneratedOn: '' }],
  ])('keeps the next visit, which is in the same row and %s', async (_, next) => {
    await TestBed.inject(SqlService).update('user_plan_visit', next, equals({ _id: 7 }));
    expect(await leave(badge)).toEqual([request, expect.stringContaining('signed out'), '/supplier-menu/accounts']);
  });

  // The row changes during the sign-out here, so a check made beforehand would still see the old
  // badge and delete the next visit.
  it('keeps the next visit even if it gets its badge while the first one is being signed out', async () => {
    const signedOut = vi.spyOn(TestBed.inject(PrintedBadges), 'signOut').mockImplementation(async () => {
      await TestBed.inject(SqlService).update('user_plan_visit', { badgeIssuedAt: fired + 1 }, equals({ _id: 7 }));
      return true;
    });
    expect(await leave(badge)).not.toContain('delete 7');
    // Without this, the test would also pass if the sign-out were skipped altogether.
    expect(signedOut).toHaveBeenCalledOnce();
  });

  it('opens no page if the user has left before the badge is signed out', async () => {
    vi.spyOn(TestBed.inject(Arrivals), 'stay').mockReturnValue(() => false);
    // The first two entries are the request and the removal, which happen wherever the user is.
    // Then the current page is reloaded in place of opening the accounts page.
    expect((await leave(badge)).slice(2)).toEqual([expect.stringContaining('You have signed out'), 'reload']);
  });

  it("ignores an old notification about another user's visit", async () => {
    const _id = await TestBed.inject(SqlService).insert('user_plan_visit', { userOid: 'REP1002' });
    expect(await leave({ ...badge, userPlanVisitOid: _id })).toEqual([]);
  });

  // A refusal means that the badge is still signed in, so the visit stays and the server's long
  // message is shown.
  it('keeps the visit when the server refuses', async () => {
    answer = { end: 'refused', failure: { errorCode: '1', longMessage: 'Not signed in', shortMessage: '' } };
    expect(await leave(badge)).toEqual([request, 'Not signed in']);
  });

  it('ends the visit when the badge has been signed out, though the answer was lost', async () => {
    answer = { end: 'reported' };
    // The list arrives without badge B1, which shows that the sign-out got through.
    list = { end: 'answered', value: [] };
    expect((await leave(badge))[1]).toBe('delete 7');
  });

  /** An account's row only knows the name of the place. */
  const row = { userPlanVisitOid: undefined, locationName: undefined, location: "Women's Center" };

  // The row names neither a badge nor a visit, so there is nothing to sign out and the user is
  // taken to the badges.
  it("opens the badges if the notification comes from an account's row", async () => {
    expect(await leave(row)).toEqual(['open /supplier-menu/badging']);
  });

  // The place name comes from `locationName` for a fence and from `location` for a row, and both
  // must give the same text.
  it.each<[string, object]>([
    ['a fence', badge],
    ["an account's row", row],
  ])('explains how to sign out later if the user declines, asked by %s', async (_, data) => {
    isWanted = false;
    expect(await leave(data)).toEqual([
      "You can sign out on the Badging page at any time if you choose not to re-enter Women's Center.",
    ]);
  });

  it('shows nothing if the session ends while the question is open', async () => {
    // Unlike false, undefined is no decision by the user, so the explanation for a "No" must not
    // appear.
    isWanted = undefined;
    expect(await leave(badge)).toEqual([]);
  });
});
