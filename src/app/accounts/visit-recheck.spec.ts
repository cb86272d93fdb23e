import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { SqlService } from '../badging/stored/sql.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RegistrationStatusHelper } from '../session/registration/registration-status-helper';
import { VisitRecheck } from './visit-recheck';

describe('VisitRecheck', () => {
  let answer: CallResult<unknown>;
  let steps: unknown[];

  beforeEach(async () => {
    steps = [];
    TestBed.configureTestingModule({
      providers: [
        {
          provide: HttpService,
          useValue: { call: (_: object, request: object) => (steps.push(request), Promise.resolve(answer)) },
        },
        {
          provide: UiHelperService,
          useValue: { showConfirmAlert: ({ message }: AlertOptions) => steps.push(message) },
        },
        {
          provide: RegistrationStatusHelper,
          useValue: { showComplianceErrorMessage: (...refusal: unknown[]) => steps.push(refusal) },
        },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    await TestBed.inject(SqlService).insert('user_plan_visit', {
      userOid: 'REP1001',
      customerOid: 'C1',
      customerName: "St. Mary''s",
      locationOid: 'L1',
      departmentOid: 'D1',
      vcOid: 'VC1',
      vendorRepOid: 'VR1',
      repRegistration: 'Completed',
      visitingContact: "Dr. O''Neill",
      purpose: 'Training',
      dateOfVisit: '2024-03-05',
      timeOfVisit: '14:07',
    });
  });

  it('asks whether the representative would be let in, and tells them to bring their phone', async () => {
    answer = { end: 'answered', value: {} };
    await TestBed.inject(VisitRecheck).checkComplianceStatus(1);
    expect(steps).toEqual([
      {
        ...{ userOid: 'REP1001', userId: 'jordan', customerOid: 'C1', locationOid: 'L1', departmentOid: 'D1' },
        ...{ proposedTime: '2024/03/05 14:07:00', localTime: '2024/03/05 14:07:00', visitingContact: "Dr. O'Neill" },
        ...{ contactTitle: null, purpose: 'Training', origin: 'MOBILE_PLAN_A_VISIT', rtcTriggered: false },
      },
      expect.stringContaining('please have your phone available'),
    ]);
  });

  it('explains a refusal', async () => {
    const failure = { errorCode: '5142', longMessage: 'Sorry', shortMessage: '' };
    answer = { end: 'refused', failure };
    await TestBed.inject(VisitRecheck).checkComplianceStatus(1);
    const account = { customerOid: 'C1', customerCompanyName: "St. Mary's", vcOid: 'VC1', vendorRepOid: 'VR1' };
    expect(steps[1]).toEqual([failure, { ...account, repRegistration: 'Completed' }]);
  });

  it('asks nothing about a visit that is gone', async () => {
    await TestBed.inject(VisitRecheck).checkComplianceStatus(2);
    expect(steps).toEqual([]);
  });
});
