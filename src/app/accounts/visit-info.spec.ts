/*
 * The tests pin down which PIN, badge or message a visit leads to, depending on its start, the
 * user's place and the facility. The badging provider is the real one with its dialogs replaced by
 * entries in `steps`, while storage, geofences, HTTP and the issuer are stubs. These read
 * `isHere`, `wantsBadge` and `facility` when they are called, so a test sets them before it calls
 * `check`. The clock starts at noon UTC, and the time of a visit is worked out from that.
 */
import { TestBed } from '@angular/core/testing';
import { BadgeIssuer } from '../badging/issuing/badge-issuer';
import { DigitalBadgingProvider } from '../badging/issuing/digital-badging-provider';
import { GeofenceProvider } from '../badging/places/geofence-provider';
import { BadgingDao } from '../badging/stored/badging-dao';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../core/http/http.service';
import { patience } from '../core/http/service-call';
import { VisitInfo } from './visit-info';

describe('VisitInfo', () => {
  const now = Date.parse('2024-03-05T12:00:00Z');
  let steps: string[];
  let isHere: boolean;
  let wantsBadge: boolean;
  let facility: object | undefined;

  beforeEach(() => {
    vi.useFakeTimers({ now });
    steps = [];
    isHere = false;
    wantsBadge = true;
    facility = { enableDigitalBadging: false };
    // Id 31 gives 12:31 and id -29 gives 11:31. The date is fixed, so ids have to stay within the
    // same UTC day, from -720 to 719.
    const visit = (_id: number) => ({
      _id,
      dateOfVisit: '2024-03-05',
      timeOfVisit: new Date(now + _id * 60_000).toISOString().slice(11, 16),
      timezone: 'UTC',
    });
    const issue = (_: object, { kind, isMoved }: { kind: string; isMoved: boolean }) =>
      void steps.push(isMoved ? `${kind}, moved` : kind);
    // Without a facility the call ends as 'reported', which plays the part of a failed load.
    const answer = () => (facility ? { end: 'answered', value: facility } : { end: 'reported' });
    TestBed.configureTestingModule({
      providers: [
        { provide: BadgingDao, useValue: { getPlanAVisitById: (id: number) => Promise.resolve([visit(id)]) } },
        { provide: GeofenceProvider, useValue: { isAt: () => isHere, whenLocated: () => Promise.resolve() } },
        { provide: HttpService, useValue: { call: () => Promise.resolve(answer()) } },
        { provide: BadgeIssuer, useValue: { issue } },
      ],
    });
    const badging = TestBed.inject(DigitalBadgingProvider);
    vi.spyOn(badging, 'showVisitTimeInvalid').mockImplementation(() => void steps.push('too late'));
    // `push` returns the new length, which is at least 1, so the dialog resolves to true.
    vi.spyOn(badging, 'showAboveHalfAnHourModal').mockImplementation(() => Promise.resolve(!!steps.push('too early')));
    vi.spyOn(badging, 'showBelowHalfAnHourModal').mockImplementation(() => {
      steps.push('badge?');
      return Promise.resolve(wantsBadge ? 'badge' : 'pin');
    });
  });

  /** A visit's id is the number of minutes until it starts. */
  const check = async (minutes: number, isLateServed = true) => {
    await TestBed.inject(VisitInfo).checkPlanAVisitInterval(minutes, isLateServed);
    return steps;
  };

  // The cases mark the edges: 30 minutes still count as within half an hour and 31 do not, while 0
  // and -29 are served as late visits and -30 is refused. At the facility, 31 minutes are no
  // obstacle.
  it.each([
    ['in half an hour', 30, false, ['pin']],
    ['later, from elsewhere', 31, false, ['too early']],
    ['later, at the facility', 31, true, ['pin']],
    ['now', 0, false, ['pin, moved']],
    ['29 minutes ago', -29, true, ['pin, moved']],
    ['30 minutes ago', -30, true, ['too late']],
  ])('answers a request for a PIN for a visit %s', async (_, minutes, here, expected) => {
    isHere = here;
    expect(await check(minutes)).toEqual(expected);
  });

  it('can refuse late visits', async () => {
    expect(await check(-5, false)).toEqual(['too late']);
  });

  it.each([
    ['at the facility', true, true, ['badge?', 'badge']],
    ['at the facility, unless they decline', true, false, ['badge?']],
    ['elsewhere, without asking first', false, true, ['badge']],
  ])('gets a badge for a user %s', async (_, here, wants, expected) => {
    // The flag is the text 'true' here, which `isSet` has to take as set.
    facility = { enableDigitalBadging: 'true' };
    isHere = here;
    wantsBadge = wants;
    expect(await check(60)).toEqual(expected);
  });

  it('accepts another tap after 30 seconds without an answer', async () => {
    // The call ends after as long as `patience` allows the entry, so the second tap gets through
    // only if that is at most 30 seconds.
    const lost = (entry: HttpServiceConfig) =>
      new Promise<CallResult<never>>((end) => setTimeout(() => end({ end: 'reported' }), patience(entry)));
    const call = vi.spyOn(TestBed.inject(HttpService), 'call').mockImplementation(lost);
    void check(10);
    await vi.advanceTimersByTimeAsync(30_000);
    void check(10);
    await vi.advanceTimersByTimeAsync(0);
    expect(call).toHaveBeenCalledTimes(2);
  });

  it('issues one PIN for two taps, and none if the facility fails to load', async () => {
    await Promise.all([check(10), check(10)]);
    expect(steps).toEqual(['pin']);
    // `steps` still holds the PIN from the two taps, so an unchanged list means that no second one
    // was issued.
    facility = undefined;
    expect(await check(10)).toEqual(['pin']);
  });
});
