/*
 * Tests the banners that a browser shows and the records that a phone's plugin gets. The browser
 * part moves a fake clock and keeps its records in `localStorage`, so they outlive the service.
 * The phone part spies on the plugin's web class, lets the real service convert a record, and
 * looks at the result or feeds it back as if the phone had sent it.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { LocalNotificationSchema } from '@capacitor/local-notifications';
import { LocalNotificationsWeb as Plugin } from '@capacitor/local-notifications/dist/esm/web';
import { Device } from './device';
import { LocalNotificationRecord, LocalNotifications } from './local-notifications';

describe('LocalNotifications', () => {
  // Months count from zero, so this is 5 March 2024, 14:00 UTC. The default record is due five
  // seconds later.
  const now = Date.UTC(2024, 2, 5, 14);
  const record = (more: Partial<LocalNotificationRecord> = {}): LocalNotificationRecord => ({
    id: 7,
    type: 'SIGNIN',
    text: 'Sign in?',
    data: { badgeNumber: null },
    trigger: { at: now + 5000 },
    ...more,
  });

  describe('in a browser', () => {
    it('shows a banner on time, even after a reload, until it is tapped', async () => {
      // The clock must be faked before the service is created, because its constructor starts the
      // interval that looks for due records.
      vi.useFakeTimers({ now });
      const told: string[] = [];
      const start = () => {
        const notifications = TestBed.inject(LocalNotifications);
        notifications.fired.subscribe(({ text }) => told.push(`fired: ${text}`));
        notifications.tapped.subscribe(({ text }) => told.push(`tapped: ${text}`));
        return notifications;
      };
      await start().schedule(record());
      await start().schedule(record({ id: 8, text: 'Cancelled' }));
      await start().cancel(8);
      // Four ticks pass and nothing is due yet. The reset then destroys the service, which stops
      // its interval, and the new one reads the stored list. Its first tick, at five seconds,
      // fires the record.
      vi.advanceTimersByTime(4000);
      TestBed.resetTestingModule();
      const notifications = start();
      expect(told).toEqual([]);

      vi.advanceTimersByTime(1000);
      expect(told).toEqual(['fired: Sign in?']);
      expect(await notifications.triggered()).toEqual([record()]);
      document.getElementById('notification-7')?.click();
      expect(told).toEqual(['fired: Sign in?', 'tapped: Sign in?']);
      expect(document.getElementById('notification-7')).toBeNull();
      expect(await notifications.triggered()).toEqual([]);
    });
  });

  describe('on a phone', () => {
    /** Returns what the plugin was asked to schedule. */
    const schedule = async (os: Device['os'], scheduled: LocalNotificationRecord): Promise<LocalNotificationSchema> => {
      vi.useFakeTimers({ toFake: ['Date'], now });
      vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
      vi.spyOn(Plugin.prototype, 'checkPermissions').mockResolvedValue({ display: 'granted' });
      const plugin = vi.spyOn(Plugin.prototype, 'schedule').mockResolvedValue({ notifications: [] });
      TestBed.resetTestingModule().configureTestingModule({ providers: [{ provide: Device, useValue: { os } }] });
      await TestBed.inject(LocalNotifications).schedule(scheduled);
      return plugin.mock.lastCall![0].notifications[0]!;
    };

    it('returns records unchanged, by whether they have fired', async () => {
      const waiting = await schedule('ios', record());
      const fired = await schedule('ios', record({ id: 8 }));
      // The second waiting notification has no record in `extra`, like one from an earlier
      // release, so it must be left out of the list.
      vi.spyOn(Plugin.prototype, 'getAll').mockImplementation((options) =>
        Promise.resolve({
          notifications: options?.state === 'TRIGGERED' ? [fired] : [waiting, { ...waiting, extra: null }],
        }),
      );
      const notifications = TestBed.inject(LocalNotifications);
      expect(await notifications.scheduled()).toEqual([record()]);
      expect(await notifications.triggered()).toEqual([record({ id: 8 })]);
    });

    it("maps large ids to negative ones within Android's 32 bits, and keeps small ids", async () => {
      // The timestamp 1709647200000 leaves 250216192 when divided by 2 ** 31, so the id becomes
      // -250216193.
      const { id } = await schedule('android', record({ id: now }));
      expect(id).toBeLessThan(0);
      expect(id).toBe(id | 0);
      expect((await schedule('android', record())).id).toBe(7);
    });

    it('emits a tap once, though Android repeats it when the app is opened from the recent apps', async () => {
      const notification = await schedule('android', record());
      const told: LocalNotificationRecord[] = [];
      const addListener = vi
        .spyOn(Plugin.prototype, 'addListener')
        .mockResolvedValue({ remove: () => Promise.resolve() });
      TestBed.inject(LocalNotifications).tapped.subscribe((tapped) => told.push(tapped));
      // Subscribing adds the listener, but the call reaches the plugin's class only after a while.
      // As only `tapped` has a subscriber, the last call holds the tap handler.
      await vi.waitFor(() => expect(addListener).toHaveBeenCalled());
      const tap = addListener.mock.lastCall![1] as unknown as (event: object) => void;
      // Both taps have the same id and due time, so the second equals the one remembered in
      // `localStorage` and is dropped.
      for (let i = 0; i < 2; i++) tap({ actionId: 'tap', notification });
      expect(told).toEqual([record()]);
    });

    it('lets an iPhone hold back only reminders', async () => {
      expect(await schedule('ios', record())).toMatchObject({ interruptionLevel: 'timeSensitive' });
      expect(await schedule('ios', record({ type: 'REMINDER' }))).toMatchObject({ interruptionLevel: 'active' });
    });

    it('shows a notification that is due soon at once on Android', async () => {
      // Due in five seconds, the record is within the ten seconds that count as due on Android, so
      // its time becomes the present. The frozen date makes the comparison exact.
      expect((await schedule('android', record())).schedule?.at).toEqual(new Date(now));
    });
  });
});
