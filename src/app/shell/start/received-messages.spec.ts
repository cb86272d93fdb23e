import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PushMessage, PushMessages } from '../../platform/push-messages';
import { ReceivedMessages } from './received-messages';

describe('ReceivedMessages', () => {
  it.each<[string, PushMessage, string | undefined, string[]]>([
    ['a tapped message', { message_id: '7', tap: true }, 'jordan', ['PushNotificationReadReq', 'quiet patch 7 READ']],
    ['a message without a tap', { message_id: '7' }, 'jordan', []],
    ['a tap without an id', { tap: true }, 'jordan', []],
    ['a tap without a signed-in user', { message_id: '7', tap: true }, undefined, []],
  ])('marks only a tapped message as read: %s', async (_, message, userId, expected) => {
    const steps: string[] = [];
    const received = new Subject<PushMessage>();
    const call = ({ reqType, appendPathVar, quiet }: HttpServiceConfig, { status }: { status: string }) => {
      steps.push(`${quiet ? 'quiet ' : ''}${reqType} ${appendPathVar} ${status}`);
      return Promise.resolve({ end: 'reported' });
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: PushMessages, useValue: { received, isPermitted: () => Promise.resolve(true) } },
        { provide: HttpService, useValue: { call } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: (name: string) => steps.push(name) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId });
    await TestBed.inject(ReceivedMessages).listen();
    received.next(message);
    expect(steps).toEqual(['PushNotificationReceived', ...expected]);
  });
});
