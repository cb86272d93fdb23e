/*
 * Runs the access check against fakes that write their calls into one list, so the tests can
 * compare both the data and the order of the steps. ComplianceCheck is not replaced: the real one
 * runs and reaches the faked HttpService and the faked refusal message. Each test sets the
 * outcomes first and then calls ask(), which returns the recorded steps.
 */
import { TestBed } from '@angular/core/testing';
import { CheckedRegistration } from '../../badging/registration-check/registration';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { RegistrationStatusHelper } from '../../session/registration/registration-status-helper';
import { RepAccount } from '../../session/registration/rep-account';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { AccessCheck } from './access-check';

describe('AccessCheck', () => {
  let checked: CheckedRegistration | undefined;
  let mayVisit: boolean;
  // Read when the fake server is called, so a test can set it after the setup has run.
  let answer: CallResult<unknown>;
  let steps: unknown[];

  beforeEach(() => {
    // Only Date is faked, so promises and timers work as usual. Months count from 0, which makes
    // this March 5, 2024 at 09:00, the localTime expected below.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 9, 0) });
    checked = { rtcTriggered: true, rtcCorrelationId: 'X1' };
    mayVisit = true;
    steps = [];
    // Makes a fake method that records its name and arguments. The result is a function so that it
    // is worked out at the time of the call, after a test may have changed checked or mayVisit.
    const step =
      (name: string, result?: () => unknown) =>
      (...details: unknown[]) => {
        steps.push([name, ...details]);
        return Promise.resolve(result?.());
      };
    // Records the extra headers and the body, but not which service was called.
    const call = ({ appendRequestHeaders }: HttpServiceConfig, request: object) => {
      steps.push(['check', appendRequestHeaders, request]);
      return Promise.resolve(answer);
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: RegistrationCheck, useValue: { checkRtcPrevalidations: step('registration', () => checked) } },
        { provide: UserProfileRefreshService, useValue: { mayVisit: step('profile', () => mayVisit) } },
        { provide: HttpService, useValue: { call } },
        { provide: Messages, useValue: { openMessage: step('message') } },
        { provide: RegistrationStatusHelper, useValue: { showComplianceErrorMessage: step('refusal') } },
      ],
    });
    // The profile service is a real one, filled by hand. Its oid is expected as userOid, its
    // userId as emailId in the registration check and as userId in the request.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  const account = { customerOid: 'C1', customerCompanyName: 'Northfield' } as RepAccount;
  const entries = {
    visitingContact: 'Dr. Lee',
    visitingContactTitle: 'Surgeon',
    purpose: 'Training',
    location: 'LOC1',
    department: 'DEP1',
    dateOfVisit: '2024-03-05',
    timeOfVisit: '14:05',
  };
  const ask = async () => {
    await TestBed.inject(AccessCheck).checkAccountAccess(account, entries);
    return steps;
  };
  // The part that the registration check and the final request have in common. The date 2024-03-05
  // and the time 14:05 become one proposedTime with slashes and seconds.
  const visit = {
    userOid: 'REP1001',
    locationOid: 'LOC1',
    departmentOid: 'DEP1',
    proposedTime: '2024/03/05 14:05:00',
    origin: 'MOBILE_BADGING',
  };

  it('sends the visit as it was entered, with the current time, and shows the answer', async () => {
    answer = { end: 'answered', value: { Message: 'Welcome' } };
    const content = { customerName: 'Northfield', content: 'Welcome' };
    // The whole list is compared, so an extra, missing or swapped step fails the test.
    expect(await ask()).toEqual([
      ['registration', { ...visit, emailId: 'jordan' }, 'C1'],
      ['profile'],
      [
        'check',
        { 'correlation-id': 'X1' },
        {
          ...visit,
          userId: 'jordan',
          customerOid: 'C1',
          rtcTriggered: true,
          localTime: '2024/03/05 09:00:00',
          visitingContact: 'Dr. Lee',
          contactTitle: 'Surgeon',
          purpose: 'Training',
        },
      ],
      ['message', 'COMPLIANCE_STATUS_SUCCESS_MESSAGE', { message: content }],
    ]);
  });

  it('explains a refusal', async () => {
    const failure = { errorCode: '5143', longMessage: 'Incomplete', shortMessage: '' };
    answer = { end: 'refused', failure };
    // The first three steps are the same as for a success. Only the refusal may follow them, so
    // this also proves that no success message is opened.
    expect((await ask()).slice(3)).toEqual([['refusal', failure, account]]);
  });

  // The count is the number of steps before the check stops: 1 if there is no registration, as the
  // profile is then not asked, and 2 if the profile forbids the visit, as nothing is then sent.
  it.each([
    ['is not registered', undefined, true, 1],
    ['is blocked', { rtcTriggered: false, rtcCorrelationId: '' }, false, 2],
  ])('stops if the representative %s', async (_, registration, isAllowed, count) => {
    [checked, mayVisit] = [registration, isAllowed];
    expect(await ask()).toHaveLength(count);
  });
});
