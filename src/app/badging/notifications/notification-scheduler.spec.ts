/*
 * Pins down when each type of notification fires, which id it gets and what it may replace. Visits
 * and places can share an id, so many cases schedule one of each and then compare what the phone
 * holds. The phone's service is the injected one, and its lists of scheduled and triggered
 * notifications are the evidence. A fixed date makes the firing times exact, and moving it on
 * turns a scheduled notification into one that has fired.
 */
import { TestBed } from '@angular/core/testing';
import { LocalNotifications } from '../../platform/local-notifications';
import { NotificationScheduler, VisitNotification } from './notification-scheduler';

describe('NotificationScheduler', () => {
  // Months count from zero, so this is 5 March, 14:00 UTC.
  const now = Date.UTC(2024, 2, 5, 14);
  let phone: LocalNotifications;
  let scheduler: NotificationScheduler;

  beforeEach(() => {
    // Timers and promises go on as usual, which the waits below rely on.
    vi.useFakeTimers({ toFake: ['Date'], now });
    phone = TestBed.inject(LocalNotifications);
    scheduler = TestBed.inject(NotificationScheduler);
  });

  // The id stays absent unless a test gives one, and then the scheduler has to assign it.
  const schedule = (notification: Partial<VisitNotification> & Pick<VisitNotification, 'type'>) =>
    scheduler.scheduleNotification({ text: 'Text', data: {}, ...notification } as VisitNotification);
  const scheduled = async () => (await phone.scheduled()).map(({ id, type }) => [id, type]);

  // Delays count from the fixed time. A reminder in 900.5 minutes gives 900.5 * 60,000 =
  // 54,030,000 ms, so the half minute isn't rounded away. A time that has already passed is handed
  // on as it is.
  it.each<[VisitNotification['type'], object, number]>([
    ['SIGNIN', {}, 5000],
    ['SIGNOUT', {}, 5000],
    ['PIN_EXPIRY', {}, 3_600_000],
    ['REMINDER', { inMinutes: 900.5 }, 54_030_000],
    ['SCHEDULED', { at: new Date(now - 60_000) }, -60_000],
  ])('%s %j fires after %i ms', async (type, more, delay) => {
    await schedule({ type, id: 7, ...more });
    expect(await phone.scheduled()).toEqual([expect.objectContaining({ id: 7, type, trigger: { at: now + delay } })]);
  });

  it("replaces the visit's notification with the one about its PIN's expiry", async () => {
    await schedule({ type: 'SCHEDULED', id: 7, at: new Date(now) });
    await schedule({ type: 'PIN_EXPIRY', id: 7 });
    expect(await scheduled()).toEqual([[7, 'PIN_EXPIRY']]);
  });

  it("keeps a visit's notification if a place happens to have the same id", async () => {
    // The row has an `_id` but no `userPlanVisitOid`, which makes it a place and not a visit.
    const clinic = { _id: 7, customerOid: 'C', locationOid: 'clinic' };
    await schedule({ type: 'PIN_EXPIRY', id: 7 });
    const id = await schedule({ type: 'SIGNIN', id: 7, data: clinic });
    expect(await scheduled()).toEqual([
      [7, 'PIN_EXPIRY'],
      [id, 'SIGNIN'],
    ]);

    // With the id of the visit in its data, the notification is the visit's own and may take over
    // 7.
    expect(await schedule({ type: 'SIGNIN', id: 7, data: { userPlanVisitOid: 7 } })).toBe(7);
  });

  it('replaces a notification about a place, though the place has got another id, and no other', async () => {
    const clinic = { _id: 7, customerOid: 'C', locationOid: 'clinic' };
    const ward = { ...clinic, locationOid: 'ward' };
    expect(await schedule({ type: 'SIGNIN', id: 7, data: clinic })).toBe(7);
    expect(await schedule({ type: 'SIGNIN', id: 8, data: ward })).toBe(8);
    // The clinic now asks for 8, but its earlier notification has 7. It must replace that one, and
    // not the ward's, which holds 8.
    expect(await schedule({ type: 'SIGNIN', id: 8, data: { ...clinic, _id: 8 } })).toBe(7);
    // The lab is a third place, so it must not push out the clinic's notification.
    expect(await schedule({ type: 'SIGNIN', id: 7, data: { ...clinic, locationOid: 'lab' } })).not.toBe(7);
    // An account's row doesn't know which of the places it means.
    const row = { customerOid: 'C', location: 'Clinic' };
    const ids = [await schedule({ type: 'SIGNIN', data: row }), await schedule({ type: 'SIGNIN', data: row })];
    // Two identical rows without a `locationOid` must not replace each other or the two places: 7,
    // 8 and two new ids make four.
    expect(new Set([7, 8, ...ids]).size).toBe(4);
  });

  describe('with an unanswered notification about a place', () => {
    const clinic = { customerOid: 'C', locationOid: 'clinic' };
    beforeEach(async () => {
      await schedule({ type: 'SIGNIN', id: 7, data: { ...clinic, _id: 7 } });
      // A sign-in notification fires after 5 seconds, so 6 seconds later it counts as triggered.
      vi.setSystemTime(now + 6000);
      await vi.waitFor(async () => expect(await phone.triggered()).toHaveLength(1));
    });

    it('keeps the notification of a visit that has got the same id, when the user comes back to the place', async () => {
      // The visit takes id 7 while the clinic's fired notification still has it.
      await schedule({ type: 'SCHEDULED', id: 7, data: { userPlanVisitOid: 7 }, at: new Date(now + 86_400_000) });
      // Matching the clinic by its old id would now hit the visit's notification, so the clinic
      // has to use 31.
      await schedule({ type: 'SIGNIN', id: 31, data: { ...clinic, _id: 31 } });
      expect(await scheduled()).toEqual([
        [7, 'SCHEDULED'],
        [31, 'SIGNIN'],
      ]);
    });

    it('does not clear it with those of a visit', async () => {
      await scheduler.clearNotificationId(7);
      expect(await phone.triggered()).toHaveLength(1);
    });
  });

  // Calls that overlap must not pick the same free id. The 103 results have to be exactly 0 to
  // 102, without gaps or duplicates.
  it('assigns only free ids, even to many notifications at once', async () => {
    const ids = await Promise.all(Array.from({ length: 103 }, () => schedule({ type: 'SIGNOUT' })));
    // Without the comparison, the ids would be sorted as text, with 10 before 2.
    expect(ids.sort((a, b) => a - b)).toEqual(Array.from({ length: 103 }, (_, id) => id));
  });

  it('clears a notification, even if it has fired or is about to', async () => {
    await schedule({ type: 'PIN_EXPIRY', id: 7 });
    await scheduler.clearNotificationId(7);
    expect(await scheduled()).toEqual([]);

    const clear = vi.spyOn(phone, 'clear');
    const cancel = vi.spyOn(phone, 'cancel');
    // Nothing is scheduled under this id any more, yet both calls must reach the phone, as the
    // notification may be on display or just about to fire.
    await scheduler.clearNotificationId(7);
    expect(clear).toHaveBeenCalledWith(7);
    expect(cancel).toHaveBeenCalledWith(7);
  });

  it('schedules without a list of the others, but not without permission, and continues after failures', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    // Just the first reading of the list fails. Notification 7 must be scheduled all the same.
    vi.spyOn(phone, 'scheduled').mockRejectedValueOnce(new Error('No list'));
    await schedule({ type: 'PIN_EXPIRY', id: 7 });
    // Notification 8 is dropped without an error for the caller, and 9 shows that the failure
    // doesn't block later ones.
    vi.spyOn(phone, 'requestPermission').mockRejectedValueOnce(new Error('No answer'));
    await schedule({ type: 'PIN_EXPIRY', id: 8 });
    await schedule({ type: 'PIN_EXPIRY', id: 9 });
    expect((await scheduled()).map(([id]) => id)).toEqual([7, 9]);
  });
});
