/*
 * Tests how `PoliciesService` groups, sorts and updates policies, with the HTTP call and the
 * alerts replaced by fakes. Each test sets the answer of the fake call, runs the real service, and
 * reads the result from its public signals. The helpers shorten groups and policies to small
 * arrays and strings, so that the expected order can be read at a glance.
 */
import { TestBed } from '@angular/core/testing';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PoliciesService, UserPolicy } from './policies.service';

/**
 * The `sortKey` of 5 is neither 1 nor 999, so those values in a result can only have been set by
 * the service. The policy is named after its status.
 */
const policy = (customerName: string, docStatus?: string) =>
  ({ customerName, docStatus, sortKey: 5, policyName: docStatus }) as UserPolicy;
const done = 'Acknowledged';

describe('PoliciesService', () => {
  // Created once for all tests, hence the reset before each of them.
  const call = vi.fn<HttpService['call']>();
  let alerts: string[];
  let policies: PoliciesService;

  beforeEach(() => {
    call.mockReset();
    alerts = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: UiHelperService, useValue: { showAlert: (message: string) => alerts.push(message) } },
      ],
    });
    // The `oid` ends up in the request URL. Without one, the service returns false before it calls
    // the server.
    const user = { userId: 'jordan', oid: 'REP1001', vendorOid: 'VEN2001' };
    TestBed.inject(LoginProfileService).setLoginUserProfile(user);
    policies = TestBed.inject(PoliciesService);
  });

  async function load(answer: CallResult<unknown>): Promise<boolean> {
    call.mockResolvedValue(answer);
    return policies.getUserPolicies();
  }
  // The count has to match the list, because the service keeps only the first `totalNoOfRecords`
  // policies.
  const answered = (...userPolicies: UserPolicy[]): CallResult<unknown> => ({
    end: 'answered',
    value: { userPolicies, totalNoOfRecords: userPolicies.length },
  });
  const groups = () =>
    policies.accountList().map(({ customerName, sortKey, policyList }) => [customerName, sortKey, policyList.length]);

  it('groups the policies by health system, with unacknowledged ones first', async () => {
    // Grouping gives A 999, B 1, C 1 and b 999, in order of first appearance. The sort is stable,
    // so B stays ahead of C, and A ahead of b. Names that differ in case are different health
    // systems.
    const list = [policy('A', done), policy('B', done), policy('C'), policy('B'), policy('b', done)];
    expect(await load(answered(...list))).toBe(true);
    expect(call.mock.lastCall?.[0].url).toBe('/users/REP1001/policies');
    expect(groups()).toEqual([
      ['B', 1, 2],
      ['C', 1, 1],
      ['A', 999, 1],
      ['b', 999, 1],
    ]);
    // Loading sorts the groups but not the policies inside them: the acknowledged one of B still
    // comes first, as received.
    expect(policies.accountList()[0]!.policyList.map(({ sortKey }) => sortKey)).toEqual([999, 1]);
  });

  describe('when a policy is acknowledged', () => {
    // The name doubles as `documentDefinitionOid`, so the request shows which policy was saved.
    const named = (policyName: string, docStatus?: string) =>
      ({ customerName: 'A', policyName, docStatus, templateOid: 'T', documentDefinitionOid: policyName }) as UserPolicy;
    // One string per group, in list order. The policy of B has no name and joins to an empty
    // string.
    const order = () =>
      policies.accountList().map(({ policyList }) => policyList.map((row) => row.policyName).join(''));

    async function acknowledge(name: string, answer: CallResult<unknown>): Promise<boolean> {
      call.mockResolvedValue(answer);
      // The group and the policy must come from the service's own list, since `acknowledge`
      // compares policies by identity and changes the group in place.
      const group = policies.accountList().find(({ customerName }) => customerName === 'A')!;
      return policies.acknowledge(
        group.policyList.find(({ policyName }) => policyName === name)!,
        group,
      );
    }
    const saved: CallResult<unknown> = { end: 'answered', value: {} };

    it('moves it to the end of its group, and a finished group behind the unfinished ones', async () => {
      await load(answered(named('1'), named('2'), named('3', done), policy('B')));
      expect(await acknowledge('1', saved)).toBe(true);
      // Policy 2 keeps the key 1, while 3 and 1 have 999, which gives 231. The group still has the
      // key 1 and stays ahead of B.
      expect(order()).toEqual(['231', '']);
      expect(call.mock.lastCall![1]).toEqual({
        templateOid: 'T',
        docDefOid: '1',
        isAcknowledge: true,
        documentDetail: { userOid: 'REP1001', vendorOid: 'VEN2001' },
      });
      await acknowledge('2', saved);
      // Now all three have 999, so 2 joins the end and gives 312. The group's key rises from 1 to
      // 999, which puts it behind B.
      expect([order(), groups()]).toEqual([
        ['', '312'],
        [
          ['B', 1, 1],
          ['A', 999, 3],
        ],
      ]);
    });

    // Each row pairs an answer with the alerts expected after it. Only a refusal makes this
    // service speak up.
    it.each<[CallResult<unknown>, string[]]>([
      [{ end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Too late' }) }, ['Too late']],
      [{ end: 'reported' }, []],
    ])('leaves it in its place after %j', async (answer, said) => {
      await load(answered(named('1'), named('2')));
      expect([await acknowledge('1', answer), order(), alerts]).toEqual([false, ['12'], said]);
    });
  });

  // The columns are the case, the answer, the returned value and the message. In the second case
  // the missing count is taken as 0, so the one policy sent is cut off. Only the missing signal
  // returns false.
  it.each<[string, CallResult<unknown>, boolean, string]>([
    ['no policies', { end: 'answered', value: { userPolicies: null, totalNoOfRecords: 0 } }, true, 'No Records Found.'],
    [
      'an answer that counts none',
      { end: 'answered', value: { userPolicies: [policy('A')] } },
      true,
      'No Records Found.',
    ],
    [
      'a refusal',
      { end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Not yours' }) },
      true,
      'Not yours',
    ],
    [
      'a refusal without a message',
      { end: 'refused', failure: new HttpFailure(400, '', '', '', {}) },
      true,
      'Something went wrong. Please try again later.',
    ],
    ['no signal', { end: 'offline' }, false, ''],
  ])('clears the previous list after %s', async (_, answer, isOver, message) => {
    // Fills the list first; otherwise an empty list at the end would not show that it had been
    // cleared.
    await load(answered(policy('A')));
    expect(await load(answer)).toBe(isOver);
    expect([groups(), policies.displayErrorContent()]).toEqual([[], message]);
  });
});
