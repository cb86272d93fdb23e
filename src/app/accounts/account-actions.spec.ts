/*
 * Tests the sheet of account actions and what each action opens, without a server or real pages.
 * The fakes supply the user's taps and the server's answers, and record in `app.steps` each
 * request, sheet, alert and opened page in the order they happen. Most tests therefore set the
 * taps or answers, call `choose` or `carryOut`, and compare the whole list of steps, which also
 * proves that nothing else happened.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes } from '../../testing/fakes';
import { AccountsProvider } from '../badging/accounts-provider';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../core/http/http.service';
import { PoliciesService } from '../documents/policies/policies.service';
import { PricingService } from '../session/purchase/pricing.service';
import { RepAccount } from '../session/registration/rep-account';
import { AccountActions } from './account-actions';
import { AccountActionKey } from './account-options';

/**
 * Has just the members that these tests need; the cast hides the missing ones.
 */
const account = { customerCompanyName: 'Mercy', vendorRepOid: 'VR1', repRegistration: 'Completed' } as RepAccount;
const url = '/supplier-menu/accounts';

describe('AccountActions', () => {
  let app: Fakes;
  let filter: string;
  // The stubs read `filter` and `policies` when they are called, so a test can still assign new
  // values after the setup.
  let policies: { hasLoaded: boolean; list: { customerName: string }[] };
  let actions: AccountActions;

  beforeEach(() => {
    app = fakes(url);
    app.taps = ['Plan a Visit'];
    filter = 'all';
    policies = { hasLoaded: true, list: [] };
    TestBed.configureTestingModule({
      providers: [
        app.providers,
        { provide: AccountsProvider, useValue: { selectedAccountFilter: () => ({ type: filter }) } },
        {
          provide: PricingService,
          useValue: { completeRegistrationFlow: (...flow: unknown[]) => app.steps.push(flow) },
        },
        {
          provide: PoliciesService,
          useValue: { getUserPolicies: () => Promise.resolve(policies.hasLoaded), accountList: () => policies.list },
        },
      ],
    });
    actions = TestBed.inject(AccountActions);
  });

  // The step that a recalculation leaves behind: the method and path of the request, then its
  // body.
  const check = [
    'post services/rest/secure/vendorrep/updateRepRiskProfile',
    { shouldRecalculate: true, vendorRepOid: 'VR1' },
  ];

  it.each<[string, Partial<RepAccount>, unknown[]]>([
    ['and has its requirements recalculated', {}, [check, 'Mercy']],
    ['but recalculates nothing before registration is complete', { repRegistration: 'InComplete' }, ['Mercy']],
  ])('asks what to do with an account %s', async (_, about, expected) => {
    // The recalculation fails here, and the choice still has to come through. The tap on "Plan a
    // Visit" gives 'pin'.
    app.answers = [{ end: 'reported' }];
    expect(await actions.choose({ ...account, ...about }, 'list')).toBe('pin');
    expect(app.steps).toEqual(expected);
  });

  it('opens one sheet for two taps', async () => {
    // Both calls start before either has finished. One request and one sheet show that the second
    // call did nothing.
    await Promise.all([actions.choose(account, 'list'), actions.choose(account, 'list')]);
    expect(app.steps).toEqual([check, 'Mercy']);
  });

  it('accepts another tap after 30 seconds without an answer', async () => {
    vi.useFakeTimers();
    // Plays a request that gets no answer: it ends after the timeout in its configuration, or
    // after 120 seconds if that has none.
    const lost = ({ timeout = 120_000 }: HttpServiceConfig) =>
      new Promise<CallResult<never>>((end) => setTimeout(() => end({ end: 'reported' }), timeout));
    const call = vi.spyOn(TestBed.inject(HttpService), 'call').mockImplementation(lost);
    void actions.choose(account, 'list');
    await vi.advanceTimersByTimeAsync(30_000);
    void actions.choose(account, 'list');
    // The second request shows that the second tap was accepted, although no answer ever came for
    // the first.
    expect(call).toHaveBeenCalledTimes(2);
  });

  it('reports the first 21 changed requirements to analytics', async () => {
    // Makes the text "D0,D1,…,D29", which is 30 oids.
    const affectedRrpDefOids = Array.from({ length: 30 }, (_, index) => `D${index}`).join();
    app.answers = [answered({ Status: 'Ok', affectedRrpDefOids })];
    const track = vi.spyOn(TestBed.inject(AnalyticsService), 'trackSuccessEvent');
    await actions.choose(account, 'search');
    const [name, parameters] = track.mock.lastCall!;
    expect(name).toBe('search_updateRRP_cb');
    // Numbering starts at 0, so the 21 reported oids are D0 to D20 and `affectedRrpDefOid_21` must
    // be missing. The count still covers all 30.
    expect(parameters).toMatchObject({ Status: 'Ok', affectedRrpDefOidsCount: 30, affectedRrpDefOid_20: 'D20' });
    expect(parameters).not.toHaveProperty('affectedRrpDefOid_21');
  });

  // What the two pages get that lead back to where the user came from.
  const back = { selectedDocument: account, returnUrl: url };
  // The last row expects no address, because registration is handed to the pricing service, whose
  // stub records its arguments as the step.
  it.each<[AccountActionKey, unknown[]]>([
    ['pin', ['/create-visit', { selectedAccount: account, pageFrom: 'pin', returnUrl: url }]],
    ['badgingStatus', ['/badging-status', back]],
    ['backgroundChecks', ['/supplier-menu/background-checks', back]],
    ['documentsPage', ['/account-specific-documents', { selectedDocument: account, isFrom: 'manage-accounts' }]],
    ['userRelationship', ['/registration-user-relationship', { selectedAccount: account }]],
    ['registration', [account, 'registeredAccounts']],
  ])('"%s" opens its page with the account', async (action, step) => {
    await actions.carryOut(account, action);
    expect(app.steps).toEqual([step]);
  });

  it('plans no visit for an inactive account', async () => {
    // The filter of the accounts page decides what counts as inactive; the account itself is the
    // same as in the other tests.
    filter = 'inactiveAccounts';
    await actions.carryOut(account, 'pin');
    expect(app.steps).toEqual(['Please activate this account prior to planning a visit']);
  });

  // Names are compared with their case. 'mercy' comes first in the list and must not be taken for
  // 'Mercy'.
  const mercy = { customerName: 'Mercy' };
  it.each([
    [
      "the account's own",
      true,
      [{ customerName: 'mercy' }, mercy],
      ['/health-system-policies-list', { selectedHealthSystem: mercy }],
    ],
    ['the list of all policies if the account has none', true, [{ customerName: 'mercy' }], ['/policies-list', {}]],
    ['nothing if they fail to load', false, [], undefined],
  ])("opens an account's policies: %s", async (_, hasLoaded, list, step) => {
    policies = { hasLoaded, list };
    await actions.carryOut(account, 'policiesPage');
    // A row without a step expects an empty list, meaning that no page opens.
    expect(app.steps).toEqual(step ? [[step[0], { ...(step[1] as object), isFromActionsheet: true }]] : []);
  });
});
