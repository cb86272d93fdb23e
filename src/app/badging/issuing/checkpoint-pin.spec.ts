/*
 * Tests how CheckpointPin asks for the status of a checkpoint PIN and what it does with the reply:
 * mark the visit as denied, pass a badge on to be kept, or neither. HTTP, alerts and BadgeIssuer
 * are stubs, while SqlService is not, so the denial is checked in the stored row. A test must set
 * `answer` before it calls the service, because the HTTP stub replies at once with the value it
 * finds.
 */
import { TestBed } from '@angular/core/testing';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { SqlService } from '../stored/sql.service';
import { PlannedVisitRecord } from '../stored/tables';
import { DigitalBadgeResponse, pinOf } from './badge-answer';
import { BadgeIssuer } from './badge-issuer';
import { CheckpointPin } from './checkpoint-pin';

describe('CheckpointPin', () => {
  let answer: CallResult<unknown>;
  let asked: unknown[];
  let sent: HttpServiceConfig;
  let kept: (DigitalBadgeResponse & { isInsideFence?: boolean })[];
  let visit: PlannedVisitRecord;

  beforeEach(async () => {
    asked = [];
    kept = [];
    const call = (entry: HttpServiceConfig, request: object) => {
      sent = entry;
      asked.push([entry.gaEvent?.category, entry.isloading ? 'loader' : 'unseen', request]);
      return Promise.resolve(answer);
    };
    const ui = { showAlert: () => undefined };
    // `push` returns the new length, which is at least 1, so this resolves with true, as the real
    // method does after showing a badge.
    const keepAndShow = (_: object, answer: DigitalBadgeResponse, { isInsideFence }: { isInsideFence?: boolean }) =>
      Promise.resolve(!!kept.push({ ...answer, isInsideFence }));
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: UiHelperService, useValue: ui },
        { provide: BadgeIssuer, useValue: { keepAndShow } },
      ],
    });
    await TestBed.inject(SqlService).insert('user_plan_visit', { customerOid: 'C1', generatedPin: '0482' });
    // Read back after the insert, so that the visit passed to the service is the same row that the
    // denial test reads later.
    visit = (await row())!;
  });
  const row = async () => (await TestBed.inject(SqlService).getTableData('user_plan_visit'))[0];
  const pin = () => TestBed.inject(CheckpointPin);

  // Both messages contain the word 'denied', so that word alone does not decide. Without a denial,
  // the status is null and no reason is returned.
  it.each([
    ['Badging access is denied', 0],
    ['Nothing is denied', null],
  ])('marks the visit as denied only if the message says so: %s', async (failure, badgeStatus) => {
    answer = { end: 'refused', failure };
    const reason = await pin().verifyCheckpointStatusByOTP(visit, false);
    expect(reason).toBe(badgeStatus === 0 ? failure : undefined);
    expect((await row())?.badgeStatus).toBe(badgeStatus);
    const request = { actionType: 'viewPIN', digitalOTP: '0482', customerOid: 'C1' };
    // Comparing the whole list proves that a single request was sent; its other fields are left
    // open.
    expect(asked).toEqual([['Verify_Checkpoint_Status', 'unseen', expect.objectContaining(request)]]);
  });

  it('hides errors and gives up early unless the user asked for the check', async () => {
    answer = { end: 'reported' };
    await pin().verifyCheckpointStatusByOTP(visit, false);
    expect(sent).toMatchObject({ quiet: true, timeout: 15_000 });
    await pin().verifyCheckpointStatusByOTP(visit, true);
    expect(sent.quiet).toBeFalsy();
    // "Refresh" does nothing until the check is over.
    expect(sent.timeout).toBe(30_000);
  });

  it('fetches the badge, and stores it like any other', async () => {
    const passed = { OTP: '0482', checkpointStatus: 'true', qrCode: 'QR' };
    // The reply carries the badge together with the checkpoint PIN. The expectations below show
    // that the PIN, the status and the QR code are dropped before the badge is kept.
    answer = { end: 'answered', value: { ExportContent: { content: 'JVBE' }, badgeNumber: 'B1', ...passed } };
    expect(await pin().obtainBadge(visit)).toBe(true);
    // `isInsideFence` is undefined, so that the fence keeps its state: the phone may have no position yet.
    const badge = { badgeNumber: 'B1', checkpointStatus: false, qrCode: '', isInsideFence: undefined };
    expect(kept).toMatchObject([badge]);
    expect(pinOf(kept[0]!)).toBe('');
  });

  // The flag is true only for the denial; an error, a reply without a badge and a reported failure
  // give false. None of the four reaches `keepAndShow`.
  it.each<[CallResult<unknown>, boolean]>([
    [{ end: 'refused', failure: 'Badging access is denied' }, true],
    [{ end: 'refused', failure: { errorCode: '1', longMessage: 'Later', shortMessage: '' } }, false],
    [{ end: 'answered', value: { OTP: '0482' } }, false],
    [{ end: 'reported' }, false],
  ])('shows no badge after %j, and is done with the PIN: %s', async (end, isOver) => {
    answer = end;
    expect(await pin().obtainBadge(visit)).toBe(isOver);
    expect(kept).toEqual([]);
  });
});
