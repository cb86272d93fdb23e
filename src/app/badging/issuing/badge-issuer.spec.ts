/*
 * These tests run the issuing of a PIN or badge against real visit tables, with fakes for the
 * network, files, location and screens. The fakes write into one shared list, `steps`, so a test
 * sees what was asked, stored and shown, and in which order. Each test sets the service's result,
 * issues for the one visit in the tables, and then compares the steps and the stored row.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { DocumentProvider } from '../../documents/document-provider';
import { AccountsProvider } from '../accounts-provider';
import { GeofenceProvider } from '../places/geofence-provider';
import { BadgingDao } from '../stored/badging-dao';
import { SqlService } from '../stored/sql.service';
import { StoredVisits } from '../stored/stored-visits';
import { TodayBadgeEntry } from '../today-card';
import { DigitalBadgeResponse } from './badge-answer';
import { BadgeRequest } from './badge-form';
import { BadgeIssuer } from './badge-issuer';
import { BadgeRequests, BadgeResult } from './badge-requests';
import { BadgeViewer } from './badge-viewer';
import { DigitalBadgingProvider } from './digital-badging-provider';

describe('BadgeIssuer', () => {
  let isHere: boolean;
  let result: BadgeResult;
  let steps: unknown[];
  let meanwhile: () => void;
  let sql: SqlService;
  const url = signal('');
  let profiles: LoginProfileService;
  const step = (name: unknown) => Promise.resolve(void steps.push(name));

  beforeEach(async () => {
    isHere = true;
    steps = [];
    // A test can replace this to make something happen while the request is under way.
    meanwhile = () => undefined;
    const getDigitalPrintBadgeService = async ({ isFrom, isInsideFence }: BadgeRequest) => {
      await step(`ask for a ${isFrom}, ${isInsideFence ? 'inside' : 'outside'}`);
      meanwhile();
      return result;
    };
    const files = {
      storageDirectory: () => Promise.resolve('/Documents/'),
      // The third argument is the badge number. The number 'full' makes the write fail, like a
      // phone without space.
      writeCDataDocument: (...file: string[]) => (file[2] === 'full' ? Promise.reject(new Error()) : step(file)),
    };
    // A PIN is recorded by its digits, and a badge, which has none, by the path of its file.
    const showIssued = ({ pin, dbObject }: TodayBadgeEntry) => step(`show ${pin || dbObject.generatedBadgeSrcPath}`);
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { url, stay: stayAt(url) } },
        { provide: GeofenceProvider, useValue: { isAt: () => isHere } },
        { provide: BadgeRequests, useValue: { getDigitalPrintBadgeService } },
        { provide: DigitalBadgingProvider, useValue: { showAboveHalfAnHourModal: () => step('wait for it') } },
        { provide: DocumentProvider, useValue: files },
        { provide: BadgeViewer, useValue: { showIssued } },
        { provide: AccountsProvider, useValue: { reloadOrOpen: step } },
      ],
    });
    sql = TestBed.inject(SqlService);
    profiles = TestBed.inject(LoginProfileService);
    profiles.setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    // The visit belongs to REP1001, who is signed in at the start, and has no PIN yet.
    const visit = { dateOfVisit: '2024-03-05', timeOfVisit: '23:50', timezone: 'America/Chicago', generatedPin: '' };
    const userPlanVisitOid = await sql.insert('user_plan_visit', { ...visit, userOid: 'REP1001' });
    // The location row starts at 0, so a test can see it change to 1 when a PIN is issued.
    await sql.insert('geo_location', { userPlanVisitOid, dateOfVisit: '2024-03-05', geoLocationStatus: 0 });
  });

  // Returns the shared list itself, so a second call in the same test also returns the steps of
  // the first.
  async function issue(kind: 'badge' | 'pin', answer: DigitalBadgeResponse, isMoved = false): Promise<unknown[]> {
    result = { answer };
    // Reads the visit afresh from the tables by its id, 1, as it is the only row.
    const [visit] = await TestBed.inject(BadgingDao).getPlanAVisitById(1);
    await TestBed.inject(BadgeIssuer).issue(visit!, { kind, isMoved, asker: 'Accounts' });
    return steps;
  }
  const row = async () => (await sql.getTableData('user_plan_visit'))[0];
  const accounts = '/supplier-menu/accounts';

  it.each([
    [true, 'inside'],
    [false, 'outside'],
  ])('stores and shows a PIN, at the facility: %s', async (here, where) => {
    // Unlike a badge, a PIN is issued outside the facility too; the request only reports where the
    // phone is.
    isHere = here;
    expect(await issue('pin', { otp: '482913' })).toEqual([`ask for a pin, ${where}`, 'show 482913', accounts]);
    // The planned time stays as it was, because this call doesn't move the visit.
    expect(await row()).toMatchObject({ generatedPin: '482913', timeOfVisit: '23:50', badgeStatus: 2 });
    expect((await sql.getTableData('geo_location'))[0]).toMatchObject({ geoLocationStatus: 1 });
  });

  it('stores and shows the PDF of a badge', async () => {
    // Only the date is faked, since the folder is named after it; real timers keep running for the
    // rest.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14) });
    const badge = { ExportContent: { content: '<![CDATA[JVBE]]>' }, ContentType: 'application/pdf', badgeNumber: 'B1' };
    // The file is written before the badge is shown, without its CDATA wrapping, and the path
    // shown is built from the same day and number.
    expect(await issue('badge', badge)).toEqual([
      'ask for a badge, inside',
      ['JVBE', 'application/pdf', 'B1', '2024-03-05'],
      'show /Documents/2024-03-05/B1.pdf',
      accounts,
    ]);
  });

  it('does not open the accounts if a notification has led the user elsewhere', async () => {
    // The address changes while the PIN is on screen. This replacement records no step, so only
    // the request remains in the list.
    vi.spyOn(TestBed.inject(BadgeViewer), 'showIssued').mockImplementation(() =>
      Promise.resolve(url.set('/create-visit')),
    );
    expect(await issue('pin', { otp: '482913' })).toEqual(['ask for a pin, inside']);
  });

  it('issues a badge only at the facility', async () => {
    isHere = false;
    // The service isn't even asked; the user only sees the message to wait.
    expect(await issue('badge', {})).toEqual(['wait for it']);
  });

  it("moves a late visit to two minutes from now in the facility's time zone, even past midnight", async () => {
    // This is 23:59 on 5 March in Chicago, so two minutes later it is 00:01 on 6 March. The date,
    // the time and the timestamp of the day must all change together.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse('2024-03-06T05:59:00Z') });
    await issue('pin', { otp: '482913' }, true);
    // A date without a time is parsed as midnight UTC, whatever the time zone of the visit.
    const moved = { dateOfVisit: '2024-03-06', timeOfVisit: '00:01', dateOfVisitTimeStamp: Date.parse('2024-03-06') };
    expect(await row()).toMatchObject(moved);
  });

  it('shows a PIN even if the phone cannot store it', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    // The PIN is already in the answer, so a failure to store it is logged and the user still gets
    // to see it.
    vi.spyOn(TestBed.inject(StoredVisits), 'keepIssued').mockRejectedValue(new Error('Full'));
    expect(await issue('pin', { otp: '482913' })).toContain('show 482913');
    expect(log).toHaveBeenCalledOnce();
  });

  it('does not change the visit if the phone cannot store its badge', async () => {
    const before = await row();
    const badge = { ExportContent: { content: 'JVBE' }, badgeNumber: 'full' };
    // Nothing is shown, since the file of the badge doesn't exist, but the accounts still open.
    expect(await issue('badge', badge)).toEqual(['ask for a badge, inside', accounts]);
    // Comparing the whole row proves that no field was changed before the write failed.
    expect(await row()).toEqual(before);
  });

  it("issues no PIN for another user's visit", async () => {
    // The session ends after the request is sent and before its answer is used, so the PIN that
    // arrives is dropped.
    meanwhile = () => profiles.endSession();
    expect(await issue('pin', { otp: '482913' })).toEqual(['ask for a pin, inside']);
    profiles.setLoginUserProfile({ userId: 'robin', oid: 'REP1002' });
    // The list still has just the first request, so for a user who doesn't own the visit the
    // service isn't asked at all.
    expect(await issue('pin', { otp: '482913' })).toHaveLength(1);
    expect(await row()).toMatchObject({ generatedPin: '' });
  });

  it('marks a visit that was denied', async () => {
    // The helper `issue` always sets an answer, so this test sets the refusal and calls the issuer
    // directly.
    result = { refusal: 'Badging access is denied' };
    const [visit] = await TestBed.inject(BadgingDao).getPlanAVisitById(1);
    await TestBed.inject(BadgeIssuer).issue(visit!, { kind: 'pin', asker: 'Accounts' });
    // The reason is kept in the row along with status 0.
    expect(await row()).toMatchObject({ badgeStatus: 0, badgeFailedMessage: 'Badging access is denied' });
    expect(steps).toEqual(['ask for a pin, inside']);
  });
});
