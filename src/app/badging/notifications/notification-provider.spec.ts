/*
 * Follows a notification from the phone to the user's answer and to the marks in the table of
 * fences. Two subjects play the phone's part: one emits notifications that fired, the other those
 * that were tapped. Navigation and questions are replaced by mocks, while storage, events and the
 * table are used through their own services. A tap is answered only with a stored user and a
 * completed start, so the tests set these two entries step by step.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { Subject } from 'rxjs';
import { EventsService } from '../../core/events/events.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { LocalNotificationRecord, LocalNotifications } from '../../platform/local-notifications';
import { CommonProvider } from '../../session/common-provider';
import { SqlService } from '../stored/sql.service';
import { NotificationProvider } from './notification-provider';

describe('NotificationProvider', () => {
  let fired: Subject<LocalNotificationRecord>;
  let tapped: Subject<LocalNotificationRecord>;
  const clear = vi.fn(() => Promise.resolve());
  // Both have fired while the app was asleep. The offer to sign out names visit 9, which has a
  // row, so a wrong mark on it would be noticed.
  const triggered = () => Promise.resolve([visit(3), visit(50, { type: 'SIGNOUT', data: { userPlanVisitOid: 9 } })]);
  const url = signal('/supplier-menu/accounts');
  const open = vi.fn(() => Promise.resolve(true));
  /** Taps the last button, such as "Yes", unless the session ends first. */
  const ask = vi.fn((_: AlertOptions, answers: object) =>
    Promise.resolve(isOver ? undefined : Object.values(answers).at(-1)),
  );
  // The mock reads this at the time of the question. An undefined answer leaves the provider with
  // nothing to carry out.
  let isOver: boolean;

  /** A notification about the visit with this id. */
  const visit = (id: number, more: Partial<LocalNotificationRecord> = {}): LocalNotificationRecord => ({
    id,
    type: 'PIN_EXPIRY',
    text: `Visit ${id}`,
    data: { _id: id },
    trigger: { at: 0 },
    ...more,
  });
  const signIn = () => TestBed.inject(StorageService).setItem('user_details', { userId: 'jordan' });
  const finishStart = () => TestBed.inject(StorageService).setItem('appInitCompleted', true);
  /** Waits until all earlier operations on the storage are done. */
  const settled = async () => {
    for (let i = 0; i < 3; i++) await TestBed.inject(StorageService).readyStorage();
  };

  beforeEach(() => {
    vi.clearAllMocks();
    isOver = false;
    url.set('/supplier-menu/accounts');
    // New subjects keep the subscriptions of an earlier test's provider from reacting.
    fired = new Subject();
    tapped = new Subject();
    TestBed.configureTestingModule({
      providers: [
        { provide: LocalNotifications, useValue: { fired, tapped, clear, triggered } },
        { provide: Arrivals, useValue: { open, url } },
        { provide: Questions, useValue: { ask } },
      ],
    });
  });

  it("asks about a tapped notification after the app's start, and only once", async () => {
    await signIn();
    TestBed.inject(NotificationProvider).eventCapture();
    // The user is known but the start isn't complete, so the notification stays pending.
    tapped.next(visit(7));
    // Without this wait, the next expectation would hold merely because the provider is still
    // reading the storage.
    await settled();
    expect(ask).not.toHaveBeenCalled();

    await finishStart();
    TestBed.inject(EventsService).publish('CHECK_PENDING_NOTIFICATION');
    // The first event empties the pending notification before the question is shown, so the second
    // finds nothing to ask.
    TestBed.inject(EventsService).publish('CHECK_PENDING_NOTIFICATION');
    await vi.waitFor(() => expect(ask.mock.calls.map(([{ header }]) => header)).toEqual(['Visit 7']));
    expect(clear).toHaveBeenCalledWith(7);
  });

  // A PIN's expiry offers "No" and "Yes", a reminder just "OK". The mock picks the last answer,
  // which goes on to the page in both cases.
  it.each<[LocalNotificationRecord, string, object | undefined]>([
    [visit(7), '/supplier-menu/planned-visit', { notificationExpired: visit(7) }],
    [
      visit(7, { type: 'REMINDER' }),
      '/supplier-menu/accounts',
      { notificationCheckComplianceStatus: visit(7, { type: 'REMINDER' }) },
    ],
  ])('opens the right page for $type, and none if the session ends first', async (record, address, records) => {
    const provider = TestBed.inject(NotificationProvider);
    provider.displayNotification(record);
    await vi.waitFor(() => expect(open).toHaveBeenCalledExactlyOnceWith(address, records, 'root'));
    // The question is asked a second time, but without an answer no page is opened, so the count
    // stays at one.
    isOver = true;
    provider.displayNotification(record);
    await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2));
    expect(open).toHaveBeenCalledOnce();
  });

  // No user is stored here. The address is compared without its query, so "/login?from=link"
  // already counts as the login page and isn't opened again.
  it.each([
    ['/supplier-menu/accounts', 1],
    ['/login?from=link', 0],
  ])('keeps a notification tapped at %s until the user signs in', async (address, moves) => {
    url.set(address);
    TestBed.inject(NotificationProvider).eventCapture();
    tapped.next(visit(7));
    await settled();
    // The record moves to the common provider, from where it can be fetched after the login.
    expect(TestBed.inject(CommonProvider).getNotification()).toEqual(visit(7));
    expect(open).toHaveBeenCalledTimes(moves);
    expect(ask).not.toHaveBeenCalled();
  });

  describe('marks the visit of a notification that fired', () => {
    // Lists the marks in the order of the rows, such as "triggered 3" for a notification that
    // fired and "reminded 9" for a reminder.
    const marks = async () => {
      const fences = await TestBed.inject(SqlService).getTableData('geo_location');
      return fences.flatMap(({ userPlanVisitOid: id, isTriggered, isReminder }) => [
        ...(isTriggered ? [`triggered ${id}`] : []),
        ...(isReminder ? [`reminded ${id}`] : []),
      ]);
    };
    // Three rows make it visible if the right mark lands on the wrong visit.
    beforeEach(async () => {
      for (const userPlanVisitOid of [9, 3, 2])
        await TestBed.inject(SqlService).insert('geo_location', { userPlanVisitOid });
    });

    // The visit's own id wins over `_id`, so the first case marks 2 and not 3. With a latitude but
    // no visit id, `_id` belongs to the place, and row 3 must stay unmarked. A reminder takes its
    // id from `isReminderId`, whatever its data holds.
    it.each<[string, Partial<LocalNotificationRecord>, string[]]>([
      ["today's fence", { type: 'SIGNIN', data: { latitude: 1, _id: 3, userPlanVisitOid: 2 } }, ['triggered 2']],
      ['a visit', { type: 'PIN_EXPIRY', data: { _id: 3 } }, ['triggered 3']],
      ['a visit that the user has left', { type: 'SIGNOUT', data: { userPlanVisitOid: 2 } }, ['triggered 2']],
      ['a reminder', { type: 'REMINDER', data: [{ id: 'yes' }], isReminderId: 9 }, ['reminded 9']],
      ['a place without a visit', { type: 'SIGNIN', data: { latitude: 1, _id: 3 } }, []],
    ])('%s', async (_, more, expected) => {
      TestBed.inject(NotificationProvider).eventCapture();
      fired.next(visit(1, more));
      // Nothing returns the provider's promise, but it requests the update while the event is
      // being emitted, hence before this read.
      expect(await marks()).toEqual(expected);
    });

    it('even if the app was asleep, unless it offers to sign out', async () => {
      await TestBed.inject(NotificationProvider).invokeTriggerEventForNotifications();
      expect(await marks()).toEqual(['triggered 3']);
    });

    // The data is the same in both cases, so the type alone decides. After an offer to sign out,
    // the row may already belong to the next visit.
    it.each<[LocalNotificationRecord['type'], string[]]>([
      ['SIGNIN', ['triggered 2']],
      ['SIGNOUT', []],
    ])('or was tapped, unless it offers to sign out: %s', async (type, expected) => {
      TestBed.inject(NotificationProvider).eventCapture();
      tapped.next(visit(1, { type, data: { latitude: 1, userPlanVisitOid: 2 } }));
      expect(await marks()).toEqual(expected);
    });
  });
});
