/*
 * The tests store one planned visit in the app's own table and recheck it by its id. The fakes
 * record the compliance request, the alert and the explanation of a refusal in `app.steps`, so
 * that their order and content can be compared in one place.
 */
import { TestBed } from '@angular/core/testing';
import { Fakes, fakes } from '../../testing/fakes';
import { SqlService } from '../badging/stored/sql.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { RegistrationStatusHelper } from '../session/registration/registration-status-helper';
import { VisitRecheck } from './visit-recheck';

describe('VisitRecheck', () => {
  let app: Fakes;

  beforeEach(async () => {
    app = fakes();
    // Records the arguments as one array, so a refusal shows up as a single step with the failure
    // and the account.
    const showComplianceErrorMessage = (...refusal: unknown[]) => app.steps.push(refusal);
    TestBed.configureTestingModule({
      providers: [app.providers, { provide: RegistrationStatusHelper, useValue: { showComplianceErrorMessage } }],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    // Apostrophes are stored doubled, and the expected values below have them single again. As the
    // first row, the visit gets the id 1 that the tests ask for.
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

  it('checks whether the representative would be let in, and tells them to have their phone ready', async () => {
    await TestBed.inject(VisitRecheck).checkComplianceStatus(1);
    // '2024-03-05' and '14:07' become '2024/03/05 14:07:00' in both time fields. The contact's
    // title is null because the row was stored without one.
    const request = {
      userOid: 'REP1001',
      userId: 'jordan',
      customerOid: 'C1',
      locationOid: 'L1',
      departmentOid: 'D1',
      proposedTime: '2024/03/05 14:07:00',
      localTime: '2024/03/05 14:07:00',
      visitingContact: "Dr. O'Neill",
      contactTitle: null,
      purpose: 'Training',
      origin: 'MOBILE_PLAN_A_VISIT',
      rtcTriggered: false,
    };
    expect(app.steps).toEqual([
      ['get services/rest/secure/kiosk/checkCompliance', request],
      expect.stringContaining('please have your phone available'),
    ]);
  });

  it('only explains a refusal', async () => {
    const failure = { errorCode: '5142', longMessage: 'Sorry', shortMessage: '' };
    app.answers = [{ end: 'refused', failure }];
    await TestBed.inject(VisitRecheck).checkComplianceStatus(1);
    const account = { customerOid: 'C1', customerCompanyName: "St. Mary's", vcOid: 'VC1', vendorRepOid: 'VR1' };
    // The request is step 0. The explanation is all that follows, so the alert about the phone did
    // not appear.
    expect(app.steps.slice(1)).toEqual([[failure, { ...account, repRegistration: 'Completed' }]]);
  });

  it('checks nothing if the visit no longer exists', async () => {
    await TestBed.inject(VisitRecheck).checkComplianceStatus(2);
    expect(app.steps).toEqual([]);
  });
});
