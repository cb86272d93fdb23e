/*
 * Tests how push messages reach a subscriber, from window events in a browser and from the
 * Firebase plugin on a phone. For the phone, a small bridge is attached to Capacitor; it hands
 * over the kept events as soon as a listener for their name is added. Tests therefore fill `kept`
 * before they subscribe, then wait, because the plugin is loaded on demand.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { PushMessage, PushMessages } from './push-messages';

describe('PushMessages', () => {
  let told: PushMessage[];
  const listen = () => {
    told = [];
    TestBed.inject(PushMessages).received.subscribe((message) => told.push(message));
  };

  it('receives messages sent by hand in a browser', () => {
    listen();
    const detail: PushMessage = { message_id: '7', title: 'Badge ready', tap: true };
    window.dispatchEvent(new CustomEvent('push-message', { detail }));
    expect(told).toEqual([detail]);
  });

  describe('on a phone', () => {
    /** The events that the phone keeps for the first listener, by name. */
    let kept: Record<string, object[]>;
    // The header tells Capacitor that `addListener` is native, so the call goes to
    // `nativeCallback` instead of a web implementation.
    const bridge = {
      PluginHeaders: [{ name: 'FirebaseMessaging', methods: [{ name: 'addListener' }] }],
      nativeCallback: (_: string, __: string, { eventName }: { eventName: string }, tell: (event: object) => void) =>
        kept[eventName]?.forEach(tell),
    };
    beforeEach(() => {
      // With this global, Capacitor takes the platform for Android, also in the iPhone cases
      // below; those differ only in the shape of their data.
      vi.stubGlobal('androidBridge', {});
      Object.assign(Capacitor, bridge);
    });
    // Capacitor is shared by the tests, so what was assigned to it has to be deleted by hand.
    afterEach(() => Object.keys(bridge).forEach((name) => Reflect.deleteProperty(Capacitor, name)));

    const message = { message_id: '7', messageType: 'BADGE' };
    // The sender comes under another name on each system: "google.c.sender.id" here, "from" on
    // Android. Other fields, such as `aps`, must not reach the message.
    const onIphone = { id: 'A1', title: 'Ready', data: { ...message, aps: {}, 'google.c.sender.id': '42' } };
    const onAndroid = { id: '0:1', data: { ...message, from: '42', 'google.ttl': 60 } };

    // The two taps are remembered as "A1 7" and "0:1 7", so the second isn't taken for a repeat of
    // the first.
    it.each<[string, string, object, PushMessage]>([
      ['iPhone', 'notificationReceived', onIphone, { ...message, title: 'Ready', sender: '42' }],
      ['iPhone', 'notificationActionPerformed', onIphone, { ...message, title: 'Ready', sender: '42', tap: true }],
      ['Android', 'notificationReceived', { id: '0:1', title: 'Ready', data: message }, { ...message, title: 'Ready' }],
      ['Android', 'notificationActionPerformed', onAndroid, { ...message, sender: '42', tap: true }],
    ])('reads a message from %s with the event %s', async (_, event, notification, expected) => {
      kept = { [event]: [{ actionId: 'tap', notification }] };
      listen();
      await vi.waitFor(() => expect(told).toEqual([expected]));
    });

    it('emits a tap once, though Android repeats it when the app is opened from the recent apps', async () => {
      // The second tap repeats the remembered "7 7" and is dropped; the third, "8 8", is new.
      const taps = ['7', '7', '8'].map((id) => ({ actionId: 'tap', notification: { id, data: { message_id: id } } }));
      kept = { notificationActionPerformed: taps };
      listen();
      await vi.waitFor(() => expect(told.map(({ message_id }) => message_id)).toEqual(['7', '8']));
    });
  });
});
