import { Service } from '@angular/core';
import type { Notification } from '@capacitor-firebase/messaging';
import { fromEvent, map, Observable, share } from 'rxjs';
import { onPhone } from './on-phone';

/** A message of the service, as it reaches the app. */
export interface PushMessage {
  /** Its id in the message center. */
  message_id?: string;
  messageType?: string;
  /** Whether the user tapped it where the phone lists what has come. */
  tap?: boolean;
  /** Android doesn't tell it of a tapped message. */
  title?: string;
  /** The number of the sending project; Android tells it only of a tapped message. */
  sender?: string;
}

/** Messages that the service sends to this phone. In a browser whoever tests the app sends them. */
@Service({ factory: () => (onPhone() ? new PhoneMessages() : new HandmadeMessages()) })
export abstract class PushMessages {
  /** What arrives while the app runs, and what is tapped. The tap that started the app waits for the first subscriber. */
  abstract readonly received: Observable<PushMessage>;

  /** Never asks the user. */
  abstract isPermitted(): Promise<boolean>;
  /** Asks a user who has not decided yet. */
  abstract requestPermission(): Promise<boolean>;
  /** What the service reaches this phone by; no one else should learn it. Rejects while the phone has none to give. */
  abstract token(): Promise<string>;
  /** Ends the delivery and drops the token; without a signal an iPhone may take long over it. */
  abstract unregister(): Promise<void>;
}

const LAST_TAP = 'last tapped push message';

class PhoneMessages extends PushMessages {
  readonly received = new Observable<PushMessage>((messages) => {
    void loadPlugin().then(({ FirebaseMessaging }) => {
      void FirebaseMessaging.addListener('notificationReceived', ({ notification }) =>
        messages.next(messageOf(notification)),
      );
      void FirebaseMessaging.addListener('notificationActionPerformed', ({ actionId, notification }) => {
        const message = messageOf(notification);
        // Android starts the app with the same tap again when it is opened from the list of recent apps.
        const tap = `${notification.id} ${message.message_id}`;
        if (actionId !== 'tap' || localStorage.getItem(LAST_TAP) === tap) return;
        localStorage.setItem(LAST_TAP, tap);
        messages.next({ ...message, tap: true });
      });
    });
  }).pipe(share({ resetOnRefCountZero: false }));

  async isPermitted() {
    const { FirebaseMessaging } = await loadPlugin();
    return (await FirebaseMessaging.checkPermissions()).receive === 'granted';
  }
  async requestPermission() {
    const { FirebaseMessaging } = await loadPlugin();
    return (await FirebaseMessaging.requestPermissions()).receive === 'granted';
  }
  async token() {
    const { FirebaseMessaging } = await loadPlugin();
    return (await FirebaseMessaging.getToken()).token;
  }
  async unregister() {
    const { FirebaseMessaging } = await loadPlugin();
    await FirebaseMessaging.deleteToken();
  }
}

const loadPlugin = () => import('@capacitor-firebase/messaging');

function messageOf({ title, data }: Notification): PushMessage {
  const fields = (data ?? {}) as Partial<Record<string, string>>;
  const { message_id, messageType } = fields;
  return { message_id, messageType, title, sender: fields['google.c.sender.id'] ?? fields['from'] };
}

/** Dispatch a `CustomEvent` named "push-message" on the window, with a `PushMessage` as its `detail`. */
class HandmadeMessages extends PushMessages {
  readonly received = fromEvent<CustomEvent<PushMessage>>(window, 'push-message').pipe(map(({ detail }) => detail));

  isPermitted() {
    return Promise.resolve(true);
  }
  requestPermission() {
    return Promise.resolve(true);
  }
  token() {
    return Promise.resolve('browser');
  }
  unregister() {
    return Promise.resolve();
  }
}
