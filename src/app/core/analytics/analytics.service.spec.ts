/*
 * Checks what AnalyticsService hands to the phone's AnalyticsLog, which is replaced here by an
 * object that records calls. Names and parameters pass through the real functions of event-shape,
 * so these cases pin down their rules, too. The real LoginProfileService is shared with the
 * service: a test sets a profile there, and the next tracked event reads it. The service sends
 * nothing unless the environment has isMock off and isFireBaseAnalytics on, so the tests depend on
 * both.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsLog } from '../../platform/analytics-log';
import { LoginProfileService } from '../profile/login-profile.service';
import { UserProfile } from '../profile/user-profile';
import { AnalyticsService } from './analytics.service';

describe('AnalyticsService', () => {
  let events: [string, object][];
  let properties: Record<string, string>;
  /** How many calls about the user went to the phone. */
  let told: number;
  let analytics: AnalyticsService;

  beforeEach(() => {
    events = [];
    properties = {};
    told = 0;
    // Counts the user id and the properties alike, but not events, so `told` shows how often the
    // user was reported.
    const setProperty = (key: string, value: string) => {
      told++;
      properties[key] = value;
    };
    const log: Partial<AnalyticsLog> = {
      logEvent: (name, parameters) => events.push([name, parameters]),
      setUserId: (id) => setProperty('id', id),
      setUserProperty: setProperty,
    };
    TestBed.configureTestingModule({ providers: [{ provide: AnalyticsLog, useValue: log }] });
    analytics = TestBed.inject(AnalyticsService);
  });

  // The long forms are shortened only above 40 characters: 13 + 37 = 50 becomes 3 + 37 = 40, while
  // 12 + 40 = 52 becomes 48 and is then cut.
  it.each([
    ['Open the-list/now', 'Open_the_list_now'],
    ['Pricing_Flow_', 'Pricing_Flow_'],
    ['Pricing_Flow_' + 'x'.repeat(37), 'PF_' + 'x'.repeat(37)],
    ['Unpaid_User_' + 'x'.repeat(40), 'Up_User_' + 'x'.repeat(32)],
    ['PF_GET_MY_CREDENTIALING_SERVICE_SUBSCRIPTION', 'PF_GET_MY_CREDENTIALING_SERVICE_SUBSCRIP'],
  ])('shortens and cleans the event name %s', (name, sent) => {
    analytics.trackRequestEvent(name);
    expect(events[0]?.[0]).toBe(sent);
  });

  it('sends flat, short parameters without empty ones', () => {
    analytics.trackSuccessEvent('any', {
      __a: 'x'.repeat(150),
      'correlation-id': 0,
      off: false,
      nested: { code: 'E1', detail: { line: 3 }, gone: null },
      list: ['a', { b: 1 }],
      empty: '',
      none: null,
      missing: undefined,
      said: 'undefined',
      blank: {},
    });
    // Zero and false are values and stay. An empty record flattens to an empty text and is
    // dropped, like null, but a null inside a record leaves its name, as in "gone:".
    expect(events[0]?.[1]).toEqual({
      _a: 'x'.repeat(100),
      correlation_id: 0,
      off: false,
      nested: 'code:E1#detail:line:3#gone:',
      list: '0:a#1:b:1#',
    });
  });

  it('never sends secrets', () => {
    // The empty token must be ignored, because every text contains the empty string and would be
    // dropped.
    analytics.keepOut(['tok/en', '']);
    analytics.trackRequestEvent('login', {
      password: 'hunter2',
      docMongoKey: 'wanted',
      grant_type: 'refresh_token',
      url: `https://x.example/?${'y'.repeat(100)}tok/en`,
      body: 'refresh=tok%2Fen',
      visit: { pinExpired: 'no', pin: '482913', holder: [{ cardNumber: 4111, customerRefNum: 'C7' }, 'Bearer tok/en'] },
    });
    // The url is dropped although its token starts after character 100: the whole text is searched
    // before it is cut. The body has the token in its encoded form. Member names must match
    // exactly, so pinExpired stays while pin goes.
    expect(events[0]?.[1]).toEqual({
      docMongoKey: 'wanted',
      grant_type: 'refresh_token',
      visit: 'pinExpired:no#holder:0:',
    });
  });

  it('reports who the user is, and resets that after a sign-out', () => {
    const rep: Partial<UserProfile> = { userId: 'a@b.example', oid: 'REP1', prepaidSupplier: true, actorType: 'VREP' };
    const profiles = TestBed.inject(LoginProfileService);
    profiles.setLoginUserProfile(rep);
    analytics.trackRequestEvent('any');
    expect(properties).toEqual({ id: 'a@b.example', repOID: 'REP1', prepaidSupplier: 'NA', actorType: 'VREP' });

    profiles.setLoginUserProfile({});
    analytics.trackRequestEvent('any');
    // Without a user id each property is overwritten with "NA", since an empty one would keep the
    // last user's value. That makes eight properties and the id.
    expect(new Set(Object.values(properties))).toEqual(new Set(['NA']));
    expect(Object.keys(properties)).toHaveLength(9);
  });

  it('reports the user once for a whole list, then only what has changed', () => {
    const profiles = TestBed.inject(LoginProfileService);
    const rep: Partial<UserProfile> = { userId: 'a@b.example', oid: 'REP1', actorType: 'VREP' };
    profiles.setLoginUserProfile(rep);
    analytics.insertArrayOfObjectForAnalytics('Locations', [{ name: 'North' }, { name: 'South' }, { name: 'West' }]);
    expect(events).toHaveLength(3);
    // Three calls for three events: id, repOID and actorType go out with the first one, and empty
    // properties aren't sent.
    expect(told).toBe(3);

    profiles.setLoginUserProfile({ ...rep, fein: '12-3456789' });
    analytics.trackRequestEvent('any');
    expect(told).toBe(4);
    expect(properties['fein']).toBe('12-3456789');
  });
});
