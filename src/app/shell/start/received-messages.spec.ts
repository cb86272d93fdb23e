/*
 * Sends one push message through the listener and compares everything that follows with an ordered
 * list. Tracking events, the request and the published event all land in that list, so one
 * comparison covers what happens and in which sequence. The user is set in the profile service
 * before the message is sent, because the handler looks there for a user id.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { EventsService } from '../../core/events/events.service';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { PushMessage, PushMessages } from '../../platform/push-messages';
import { ReceivedMessages } from './received-messages';

describe('ReceivedMessages', () => {
  it.each<[string, PushMessage, string | undefined, string[]]>([
    [
      'a tapped message',
      { message_id: '7', tap: true },
      'jordan',
      ['PushNotificationReadReq', 'quiet patch 7 READ', 'PushNotification_Read', 'read 7'],
    ],
    ['a message without a tap', { message_id: '7' }, 'jordan', []],
    ['a tap without an id', { tap: true }, 'jordan', []],
    ['a tap without a signed-in user', { message_id: '7', tap: true }, undefined, []],
  ])('marks only a tapped message as read: %s', async (_, message, userId, expected) => {
    const steps: string[] = [];
    const received = new Subject<PushMessage>();
    // Sums up the request in one string, such as 'quiet patch 7 READ', so that a lost quiet flag,
    // a wrong id or a wrong status fails the same comparison.
    const call = ({ reqType, appendPathVar, quiet }: HttpServiceConfig, { status }: { status: string }) => {
      steps.push(`${quiet ? 'quiet ' : ''}${reqType} ${appendPathVar} ${status}`);
      return Promise.resolve({ end: 'answered' });
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: PushMessages, useValue: { received, isPermitted: () => Promise.resolve(true) } },
        { provide: HttpService, useValue: { call } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: (name: string) => steps.push(name) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId });
    TestBed.inject(EventsService).subscribe('user:readPushMessage', (id) => steps.push(`read ${id}`));
    await TestBed.inject(ReceivedMessages).listen();
    received.next(message);
    // The subscription doesn't wait for the handling of a message, so the promises behind it need
    // a turn before the list is complete.
    await wait(0);
    expect(steps).toEqual(['PushNotificationReceived', ...expected]);
  });
});
