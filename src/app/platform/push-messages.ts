import { Service } from '@angular/core';
import type { Notification } from '@capacitor-firebase/messaging';
import { fromEvent, map, Observable, share } from 'rxjs';
import { onPhone } from './on-phone';

/** A push message from the service. */
export interface PushMessage {
  /** Its id in the message center. */
  message_id?: string;
  messageType?: string;
  /** Whether the user tapped the message among the phone's notifications. */
  tap?: boolean;
  /** Missing if the message was tapped on Android. */
  title?: string;
  /** The number of the sending project. Android provides it only if the message was tapped. */
  sender?: string;
}

/** Push messages from the service to this phone. In a browser, the tester sends them by hand. */
@Service({ factory: () => (onPhone() ? new PhoneMessages() : new HandmadeMessages()) })
export abstract class PushMessages {
  /**
   * Messages that arrive while the app runs, and messages that are tapped. If a tap started the app, its message waits
   * for the first subscriber.
   */
  abstract readonly received: Observable<PushMessage>;

  /** Only checks; doesn't ask the user. */
  abstract isPermitted(): Promise<boolean>;
  /** Asks the user, unless they have decided already. */
  abstract requestPermission(): Promise<boolean>;
  /** The address for messages to this phone; keep it secret. Rejects if the phone has no token yet. */
  abstract token(): Promise<string>;
  /** Stops messages and deletes the token. On an iPhone without a signal this can take long. */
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

/** Dispatch a `CustomEvent` "push-message" on the window to send a message; its `detail` is a `PushMessage`. */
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
