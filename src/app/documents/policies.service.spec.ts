/*
 * Checks how PoliciesService groups, sorts and clears its list, with the HTTP call replaced by a
 * mock. load sets the answer of the server and runs the request; groups then reduces the result to
 * name, sort key and number of policies. The login profile is real, and its oid ends up in the
 * address of the request.
 */
import { TestBed } from '@angular/core/testing';
import { HttpFailure } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { PoliciesService, UserPolicy } from './policies.service';

/**
 * The sort key 5 is neither 1 nor 999, so the expected keys show that the service sets its own.
 */
const policy = (customerName: string, docStatus?: string) =>
  ({ customerName, docStatus, sortKey: 5, policyName: docStatus }) as UserPolicy;
const done = 'Acknowledged';

describe('PoliciesService', () => {
  const call = vi.fn<HttpService['call']>();
  let policies: PoliciesService;

  beforeEach(() => {
    // The mock is shared by the tests, so former calls and answers have to go.
    call.mockReset();
    TestBed.configureTestingModule({ providers: [{ provide: HttpService, useValue: { call } }] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    policies = TestBed.inject(PoliciesService);
  });

  async function load(answer: CallResult<unknown>): Promise<boolean> {
    call.mockResolvedValue(answer);
    return policies.getUserPolicies();
  }
  const answered = (...userPolicies: UserPolicy[]): CallResult<unknown> => ({
    end: 'answered',
    value: { userPolicies, totalNoOfRecords: userPolicies.length },
  });
  const groups = () =>
    policies.accountList().map(({ customerName, sortKey, policyList }) => [customerName, sortKey, policyList.length]);

  it('groups the policies by health system, those with one to acknowledge first', async () => {
    // B has the keys 999 and 1, and takes the lower. B and C tie at 1 and keep the order in which
    // they first appear, as do A and b at 999. Names are compared with their case, so b is a group
    // of its own.
    const list = [policy('A', done), policy('B', done), policy('C'), policy('B'), policy('b', done)];
    expect(await load(answered(...list))).toBe(true);
    expect(call.mock.lastCall?.[0].url).toBe('/users/REP1001/policies');
    expect(groups()).toEqual([
      ['B', 1, 2],
      ['C', 1, 1],
      ['A', 999, 1],
      ['b', 999, 1],
    ]);
    // Within a group the policies keep the order received.
    expect(policies.accountList()[0]!.policyList.map(({ sortKey }) => sortKey)).toEqual([999, 1]);
  });

  it('moves a health system back once all is acknowledged', async () => {
    await load(answered(policy('A'), policy('B')));
    // Changing the key alone moves nothing; the list is put in order by the call that follows.
    policies.accountList()[0]!.sortKey = 999;
    policies.sortArrayFromSortkey();
    expect(groups().map(([name]) => name)).toEqual(['B', 'A']);
  });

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
      'a refusal without words',
      { end: 'refused', failure: new HttpFailure(400, '', '', '', {}) },
      true,
      'Something went wrong. Please try again later.',
    ],
    ['no signal', { end: 'offline' }, false, ''],
  ])('shows no former list after %s', async (_, answer, isOver, message) => {
    // A list is loaded first, so that one left over would be noticed.
    await load(answered(policy('A')));
    expect(await load(answer)).toBe(isOver);
    expect([groups(), policies.displayErrorContent()]).toEqual([[], message]);
  });
});
