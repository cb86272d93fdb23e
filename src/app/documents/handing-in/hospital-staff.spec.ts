/*
 * Checks what hospital staff send, track and do after saving when they hand in a document for a
 * representative. `handIn` signs in a staff member and opens an arrival with the representative's
 * ids, and the tests then call the actor directly. The two sets of ids differ, so a mix-up of the
 * signed-in user and the document's owner would show.
 */
import { TestBed } from '@angular/core/testing';
import { fakes, Fakes } from '../../../testing/fakes';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { RepRequirement } from '../rep-requirement';
import { HospitalStaff, StaffHandInArrival } from './hospital-staff';

describe('hospital staff', () => {
  let around: Fakes;

  // Call it once per test and before reading `around`, which it fills. `HospitalStaff` has to be
  // listed as a provider because it isn't provided automatically. Only `customerOid` of the
  // profile belongs in the completed request, while `userOid` and `vendorOid` come from the
  // arrival.
  function handIn(selectedDocument: RepRequirement, documentDetails = {}): HospitalStaff {
    around = fakes('/here');
    TestBed.configureTestingModule({ providers: [HospitalStaff, around.providers] });
    const profile = { userId: 'sam@x.example', oid: 'STF1', vendorOid: 'OWN', customerOid: 'CUS1' };
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    const staff = TestBed.inject(HospitalStaff);
    const owner = { userOid: 'REP1', vendorOid: 'VEN1', repDetails: { userOid: 'REP1' } };
    staff.open({ selectedDocument, documentDetails, ...owner } as StaffHandInArrival);
    return staff;
  }

  it("hand in a representative's document on behalf of their hospital", () => {
    const staff = handIn({});
    expect(staff.owner()).toEqual({ userOid: 'REP1', vendorOid: 'VEN1' });
    const documentDetail = { ...staff.owner(), name: 'Badge' };
    const request = { templateOid: 'T', docDefOid: 'D', docMongoKey: 'k', documentDetail };
    expect(staff.complete(request)).toEqual({
      ...request,
      customerOid: 'CUS1',
      documentDetail: { ...documentDetail, docVerificationStatusCode: 'VER' },
    });
  });

  // The name, date and signature must be gone from the tracked copy, which keeps just the owner's
  // ids in `documentDetail`.
  it('do not send the values of the form to analytics', () => {
    const staff = handIn({});
    const track = vi.spyOn(TestBed.inject(AnalyticsService), 'trackRequestEvent');
    const ids = { templateOid: 'T', docDefOid: 'D', docMongoKey: 'k', customerOid: 'CUS1' };
    const documentDetail = { ...staff.owner(), name: 'Flu', effectiveDate: '04/01/2023', sigName: 'Dr. Lee' };
    staff.trackSave({ ...ids, documentDetail });
    const told = { ...ids, documentDetail: staff.owner() };
    expect(track).toHaveBeenCalledExactlyOnceWith('Document_Save_MetaData', told);
  });

  // The first row has only the fallbacks. In the second, the longer id names, `name` and the newer
  // `docOid` win over them, so "NEW" replaces "OLD".
  const listed = { templateOid: 'T', docDefOid: 'D', templateName: 'Template', documentOid: 'OLD' };
  it.each<[RepRequirement, object, object]>([
    [listed, {}, { templateOid: 'T', docDefOid: 'D', name: 'Template', oid: 'OLD' }],
    [
      { ...listed, documentTemplateOid: 'T2', documentDefinitionOid: 'D2', name: 'Name' },
      { docOid: 'NEW' },
      { templateOid: 'T2', docDefOid: 'D2', name: 'Name', oid: 'NEW' },
    ],
  ])('send the ids and name of %j with the details %j as %j', (requirement, details, expected) => {
    expect(handIn(requirement, details).requirement()).toEqual(expected);
  });

  // The second row changes the page during the wait, so no step may follow. After a document the
  // way leads back to the search with the representative's details, after a photo just one page
  // back.
  it.each([
    ['document', '/here', [['back /provider-menu/rep-search', { selectedRepDetails: { userOid: 'REP1' } }]]],
    ['document', '/login', []],
    ['photo', '/here', ['back']],
  ] as const)(
    'return to the previous page after a %s, but not if they are on another one: %s',
    async (after, place, way) => {
      // The clock must be faked before `leave` starts its wait. Advancing it by 2000 ms covers
      // both the 1500 ms after a document and the 2000 ms after a photo.
      vi.useFakeTimers();
      const requirement: RepRequirement = { documentOid: 'OLD' };
      const left = handIn(requirement).leave(after, after === 'photo' ? 'NEW' : undefined);
      around.url.set(place);
      await vi.advanceTimersByTimeAsync(2000);
      await left;
      expect(around.steps).toEqual(way);
      // `leave` writes a new id into the very object that was handed over, so the page that holds
      // it sees the change. Without an id, "OLD" stays.
      expect(requirement.documentOid).toBe(after === 'photo' ? 'NEW' : 'OLD');
    },
  );
});
