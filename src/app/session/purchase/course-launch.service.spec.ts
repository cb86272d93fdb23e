/*
 * Runs the launch of a course against fakes for the question, the request, the alert and the
 * browser. These fakes write into one list, `steps`, so a test compares both what happened and in
 * which order. By default the user agrees and stays on the page, and the request ends offline; a
 * test changes `answer`, `isAgreed` or `isHere` before it calls `launch`.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CourseLaunchService } from './course-launch.service';
import { TrainingCourse } from './training-course';

/**
 * The ampersand in the id shows whether the query is encoded: it must arrive as `7%261`.
 */
const course = { name: 'HIPAA', featureOid: '7&1', expiryDays: 30 } as TrainingCourse;

describe('CourseLaunchService', () => {
  let steps: string[];
  let answer: CallResult<{ launchUrl?: string }>;
  let courses: CourseLaunchService;
  /** The user's answer to the question for consent. */
  let isAgreed: boolean | undefined;
  let isHere: boolean;

  beforeEach(() => {
    steps = [];
    answer = { end: 'offline' };
    isAgreed = isHere = true;
    // The comma expression records the header and then gives the promise; the number that `push`
    // returns is dropped.
    const ask = ({ header }: AlertOptions) => (steps.push(`${header}?`), Promise.resolve(isAgreed));
    const call = (_: object, query: string) => (steps.push(query), Promise.resolve(answer));
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { stay: () => () => isHere } },
        { provide: Questions, useValue: { ask } },
        { provide: UiHelperService, useValue: { showAlert: (message: string) => steps.push(message) } },
        { provide: HttpService, useValue: { call } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: (url: string) => steps.push(url) } },
      ],
    });
    const user = { userId: 'ann', oid: '9', firstName: 'Ann', lastName: 'Lee & Co' };
    TestBed.inject(LoginProfileService).setLoginUserProfile(user);
    courses = TestBed.inject(CourseLaunchService);
  });

  // The names are joined by a comma before they are encoded, so `Ann,Lee & Co` becomes
  // `Ann%2CLee%20%26%20Co`.
  const query = 'userOid=9&userName=Ann%2CLee%20%26%20Co&featureOid=7%261&launchSource=MYCREDENTIAL';

  // `false` and `undefined` must stay apart: the first is a cancel, the second a lost session. In
  // both cases the query is missing from `steps`, so no request went out.
  it.each([
    ['without consent', false, 'declined'],
    ['if the session ends during the question', undefined, 'signedOut'],
  ])('sends nothing about the user %s', async (_, reply, end) => {
    isAgreed = reply;
    expect([await courses.launch(course), steps]).toEqual([end, ['HIPAA?']]);
  });

  it('keeps a return to the app from doing anything while the question is open', async () => {
    TestBed.inject(EventsService).subscribe('supplier:openHyperlink', (isOpen) => steps.push(`away: ${isOpen}`));
    isAgreed = false;
    await courses.launch(course);
    // The event has to be published before the question opens, hence its place in the list.
    expect(steps).toEqual(['away: true', 'HIPAA?']);
  });

  it('asks once for a double tap', async () => {
    answer = { end: 'answered', value: { launchUrl: 'https://x.example/a b c' } };
    // Both calls start before either promise settles, so the second one gets the promise that the
    // first has stored.
    const ends = [courses.launch(course), courses.launch(course)];
    expect(await Promise.all(ends)).toEqual(['opened', 'opened']);
    expect(steps).toEqual(['HIPAA?', query, 'https://x.example/a%20b%20c']);
  });

  it('opens no course if the user has left the page', async () => {
    answer = { end: 'answered', value: { launchUrl: 'https://x.example' } };
    isHere = false;
    expect([await courses.launch(course), steps]).toEqual(['failed', ['HIPAA?', query]]);
  });

  // A refusal without a detail and an answer without an address still lead to one alert, while an
  // offline end leads to none.
  it.each<[CallResult<{ launchUrl?: string }>, string[]]>([
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Course over' }) }, ['Course over']],
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', {}) }, ['']],
    [{ end: 'answered', value: {} }, ['']],
    [{ end: 'offline' }, []],
  ])('explains why a course does not open, unless the user was told already: %j', async (end, said) => {
    answer = end;
    expect([await courses.launch(course), steps]).toEqual(['failed', ['HIPAA?', query, ...said]]);
  });
});
