import { DestroyRef, inject, Service } from '@angular/core';
import { LocalNotifications as Plugin, LocalNotificationSchema } from '@capacitor/local-notifications';
import { Observable, share, Subject } from 'rxjs';
import { Device } from './device';
import { onPhone } from './on-phone';

/** A notification about a visit. When it fires or is tapped, it comes back as it was scheduled. */
export interface LocalNotificationRecord {
  id: number;
  type: 'SIGNIN' | 'SIGNOUT' | 'SCHEDULED' | 'REMINDER' | 'PIN_EXPIRY';
  text: string;
  /** The visit or fence that a tap is about. */
  data: unknown;
  /** The visit that a "REMINDER" is about. */
  isReminderId?: number;
  /** When it fires, in epoch milliseconds. */
  trigger: { at: number };
}

/** Notifications that the phone shows at their time, also over the app itself. A browser shows them on the page. */
@Service({ factory: () => (onPhone() ? new PhoneNotifications() : new Banners()) })
export abstract class LocalNotifications {
  /** Emits tapped notifications. If a tap started the app, it waits for the first subscriber. */
  abstract readonly tapped: Observable<LocalNotificationRecord>;
  /** Emits notifications that fire while the app runs. */
  abstract readonly fired: Observable<LocalNotificationRecord>;

  /** Resolves once the user has answered, even with a refusal. */
  abstract requestPermission(): Promise<unknown>;
  /** Resolves with the notifications that haven't fired yet. */
  abstract scheduled(): Promise<LocalNotificationRecord[]>;
  /** Resolves with the notifications that have fired and haven't been answered yet. */
  abstract triggered(): Promise<LocalNotificationRecord[]>;
  abstract schedule(record: LocalNotificationRecord): Promise<unknown>;
  /** Removes a notification from the schedule. */
  abstract cancel(id: number): Promise<unknown>;
  /** Removes a fired notification from the phone's list. */
  abstract clear(id: number): Promise<unknown>;
}

/** Android's ids have 32 bits. Larger ones, such as timestamps, become negative, where they match no other id. */
const systemId = (id: number): number => (id === (id | 0) ? id : -(id % 2 ** 31) - 1);

const LAST_TAP = 'last tapped notification';

class PhoneNotifications extends LocalNotifications {
  private readonly os = inject(Device).os;

  readonly tapped = told((tell) =>
    Plugin.addListener('localNotificationActionPerformed', ({ actionId, notification }) => {
      // Android starts the app with the same tap again when it is opened from the list of recent apps.
      const tap = `${notification.id} ${recordOf(notification)[0]?.trigger.at}`;
      if (actionId !== 'tap' || localStorage.getItem(LAST_TAP) === tap) return;
      localStorage.setItem(LAST_TAP, tap);
      tell(notification);
    }),
  );
  readonly fired = told((tell) => Plugin.addListener('localNotificationReceived', tell));

  requestPermission() {
    return Plugin.requestPermissions();
  }
  async scheduled() {
    return (await Plugin.getAll({ state: 'SCHEDULED' })).notifications.flatMap(recordOf);
  }
  async triggered() {
    return (await Plugin.getAll({ state: 'TRIGGERED' })).notifications.flatMap(recordOf);
  }
  async schedule(record: LocalNotificationRecord) {
    // Android's plugin would ask for permission again after a refusal, and a second refusal is final.
    if (this.os === 'android' && (await Plugin.checkPermissions()).display !== 'granted') return;
    // Without a further permission, Android delays alarms as it likes, so a notification that is due shows at once.
    const isDue = this.os === 'android' && record.trigger.at < Date.now() + 10_000;
    const notification: LocalNotificationSchema = {
      id: systemId(record.id),
      title: 'Sentrova',
      body: record.text,
      largeBody: record.text,
      schedule: { at: new Date(isDue ? Date.now() : record.trigger.at), allowWhileIdle: true },
      isExactNotification: false,
      foreground: true,
      // An iPhone would hold others back while its user drives, or until its summary in the evening.
      interruptionLevel: record.type === 'REMINDER' ? 'active' : 'timeSensitive',
      // Without a name, an iPhone plays no sound; for an unknown name, it plays its own.
      sound: 'default',
      // As JSON text, because an iPhone refuses records that contain null.
      extra: { record: JSON.stringify(record) },
    };
    await Plugin.schedule({ notifications: [notification] });
  }
  cancel(id: number) {
    return Plugin.cancel({ notifications: [{ id: systemId(id) }] });
  }
  clear(id: number) {
    return Plugin.removeDeliveredNotificationsById({ ids: [systemId(id)] });
  }
}

/** Adds the listener with the first subscriber, which then gets the events that the phone has kept. */
function told(listen: (tell: (notification: LocalNotificationSchema) => void) => unknown) {
  return new Observable<LocalNotificationRecord>((records) => {
    listen((notification) => recordOf(notification).forEach((record) => records.next(record)));
  }).pipe(share({ resetOnRefCountZero: false }));
}

/** Returns an empty list for a notification from an earlier release of the app. */
function recordOf({ extra }: { extra?: unknown }): LocalNotificationRecord[] {
  const text = (extra as { record?: string } | undefined)?.record;
  return text ? [JSON.parse(text) as LocalNotificationRecord] : [];
}

/** The stand-in for a browser: a banner that can be tapped. Like a phone, it remembers scheduled notifications. */
class Banners extends LocalNotifications {
  readonly tapped = new Subject<LocalNotificationRecord>();
  readonly fired = new Subject<LocalNotificationRecord>();

  constructor() {
    super();
    const clock = setInterval(() => this.fireDue(), 1000);
    inject(DestroyRef).onDestroy(() => clearInterval(clock));
  }

  requestPermission() {
    return Promise.resolve();
  }
  scheduled() {
    return Promise.resolve(this.read('scheduled'));
  }
  triggered() {
    return Promise.resolve(this.read('triggered'));
  }
  schedule(record: LocalNotificationRecord) {
    this.write('scheduled', [...this.without('scheduled', record.id), record]);
    return Promise.resolve();
  }
  cancel(id: number) {
    this.write('scheduled', this.without('scheduled', id));
    return Promise.resolve();
  }
  clear(id: number) {
    this.write('triggered', this.without('triggered', id));
    document.getElementById(`notification-${id}`)?.remove();
    return Promise.resolve();
  }

  private fireDue(): void {
    const due = this.read('scheduled').filter(({ trigger }) => trigger.at <= Date.now());
    for (const record of due) {
      void this.cancel(record.id);
      this.write('triggered', [...this.without('triggered', record.id), record]);
      this.show(record);
      this.fired.next(record);
    }
  }

  private show(record: LocalNotificationRecord): void {
    const banner = document.createElement('button');
    banner.id = `notification-${record.id}`;
    banner.textContent = record.text;
    // It stays until it is tapped, so it lies where it is least in the way: over the title, between the bar's buttons.
    banner.style.cssText =
      'position: fixed; z-index: 100000; top: 4px; left: 56px; right: 56px; padding: 4px 12px; border: 0; border-radius: 14px; background: #fff; box-shadow: 0 4px 24px #0006; color: #000; font: 13px/1.35 sans-serif; text-align: start';
    banner.onclick = () => {
      void this.clear(record.id);
      this.tapped.next(record);
    };
    document.getElementById(banner.id)?.remove();
    document.body.append(banner);
  }

  private without(state: 'scheduled' | 'triggered', id: number): LocalNotificationRecord[] {
    return this.read(state).filter((record) => record.id !== id);
  }
  private read(state: string): LocalNotificationRecord[] {
    return JSON.parse(localStorage.getItem(`notifications ${state}`) ?? '[]') as LocalNotificationRecord[];
  }
  private write(state: string, records: LocalNotificationRecord[]): void {
    localStorage.setItem(`notifications ${state}`, JSON.stringify(records));
  }
}
