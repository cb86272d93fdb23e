/*
 * Tests the version check and the administrators' message, with HTTP, messages and the build
 * number replaced by fakes. The fakes write requests and message codes into one shared list, so a
 * test can check what happened and in which order. Each test sets the answer, and if needed the
 * build number, before it calls check.
 */
import { TestBed } from '@angular/core/testing';
import { environment } from '../../environments/environment';
import { EventsService } from '../core/events/events.service';
import { CallResult, HttpService } from '../core/http/http.service';
import { Messages } from '../core/messages/messages';
import { UserProfile } from '../core/profile/user-profile';
import { AppLife } from '../platform/app-life';
import { MobileDetailsService } from './mobile-details.service';

describe('the version check', () => {
  let answer: CallResult<object | null>;
  let steps: unknown[];
  let build: () => Promise<string>;

  beforeEach(() => {
    steps = [];
    build = () => Promise.resolve('42');
    // Reads answer only when a request is made, so a test can set it after the providers are
    // configured.
    const call = (entry: { quiet?: boolean }, request: object) => {
      steps.push([entry.quiet, request]);
      return Promise.resolve(answer);
    };
    // Resolves at once, as if the user had closed the message immediately. "void" hides the new
    // length that push returns.
    const openMessage = (code: string) => Promise.resolve(void steps.push(code));
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: Messages, useValue: { openMessage } },
        { provide: AppLife, useValue: { build: () => build() } },
      ],
    });
  });
  // Within a test this injects the same instance each time, so what the service remembers about
  // being outdated lasts from one check to the next.
  const check = (profile: Partial<UserProfile> = {}) => TestBed.inject(MobileDetailsService).getMobileDetails(profile);

  // The rows are relative to the configured version, so they hold when it changes. With 1.5,
  // toFixed(9) gives "1.500000000", which is greater as text but equal as a number. 'soon' and
  // undefined parse to NaN, and a comparison with NaN is false.
  const own = parseFloat(environment.forcedVersion);
  it.each([
    [String(own + 0.01), 'stop'],
    [own + 1, 'stop'],
    [own - 1, 'next'],
    [environment.forcedVersion, 'next'],
    // Only greater as text.
    [own.toFixed(9), 'next'],
    ['soon', 'next'],
    [undefined, 'next'],
  ])('with the forced version %s returns "%s"', async (forcedVersion, expected) => {
    answer = { end: 'answered', value: { forcedVersion } };
    expect(await check()).toBe(expected);
    expect(steps.includes('FORCE_UPDATE')).toBe(expected === 'stop');
  });

  it('shows the update message again after it was closed, but never twice at once', async () => {
    answer = { end: 'answered', value: { forcedVersion: own + 1 } };
    // Both checks get the answer, but the second finds the first one's message still pending and
    // opens none. The third opens it again, which makes two.
    await Promise.all([check(), check()]);
    await check();
    expect(steps.filter((step) => step === 'FORCE_UPDATE')).toHaveLength(2);
  });

  it.each<[CallResult<null>, string]>([
    [{ end: 'refused', failure: '' }, 'next'],
    [{ end: 'reported' }, 'next'],
    [{ end: 'offline' }, 'offline'],
    [{ end: 'signedOut' }, 'stop'],
  ])('after %o returns "%s"', async (result, expected) => {
    answer = result;
    expect(await check()).toBe(expected);
  });

  it('sends no request if the build number is unknown', async () => {
    build = () => Promise.reject(new Error('No build'));
    expect(await check()).toBe('next');
    // An empty list shows that neither a request was sent nor a message opened.
    expect(steps).toEqual([]);
  });

  it('waits until representatives have closed the message of the administrators', async () => {
    answer = { end: 'answered', value: null };
    const events = TestBed.inject(EventsService);
    for (const topic of ['INAPP_OPEN', 'INAPP_CLOSE'] as const) events.subscribe(topic, () => steps.push(topic));
    const message = { appMessageOn: true, appMessage: 'Hello', vendorOid: 'V' };
    await check({ ...message, actorType: 'BUYR' });
    await check({ ...message, actorType: 'VREP', isSupplierBlocked: true });
    // The callbacks look up the variable when they run, so from here on they fill the new array.
    steps = [];
    expect(await check({ ...message, actorType: 'VREP' })).toBe('next');
    expect(steps).toEqual([
      [true, { appVersion: environment.appDisplayVersion, buildVersion: '42', platform: 'Ios', vendorOid: 'V' }],
      'INAPP_OPEN',
      'IN_APP_MESSAGE',
      'INAPP_CLOSE',
    ]);
  });
});
