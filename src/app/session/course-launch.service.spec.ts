/*
 * Follows the launch of a training course from the question for consent, through the request for
 * its address, to the browser. The fakes for the alert, the server and the browser write to one
 * list, `steps`, so a single comparison proves both what happened and in which order. A test
 * starts `launch`, answers the question with `choose`, and only then awaits the end. The profile
 * and the events are the real services.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { ExternalBrowserService } from '../core/device/external-browser.service';
import { EventsService } from '../core/events/events.service';
import { HttpFailure } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { CourseLaunchService } from './course-launch.service';
import { TrainingCourse } from './training-course';

/**
 * The `&` in `featureOid` would split the query if it were not encoded; it has to arrive as
 * `7%261`.
 */
const course = { name: 'HIPAA', featureOid: '7&1', expiryDays: 30 } as TrainingCourse;

describe('CourseLaunchService', () => {
  let steps: string[];
  let answer: CallResult<{ launchUrl?: string }>;
  let courses: CourseLaunchService;

  /** Answers the question for consent. */
  let choose: (text: string) => void;

  beforeEach(() => {
    steps = [];
    const ui = {
      showConfirmAlert: ({ header, buttons }: AlertOptions) => {
        steps.push(`${header}?`);
        // Set only when the question is shown. The tests call `choose` right after `launch`
        // without awaiting anything, so the service has to ask synchronously.
        choose = (text) => {
          const button = buttons!.find((button) => typeof button === 'object' && button.text === text);
          void (button as AlertButton).handler!(undefined);
        };
      },
      showAlert: (message: string) => steps.push(message),
    };
    // Logs the query and returns the `answer` set by the test. A missing query in `steps` thus
    // means that no request was made.
    const call = (_: object, query: string) => (steps.push(query), Promise.resolve(answer));
    TestBed.configureTestingModule({
      providers: [
        { provide: UiHelperService, useValue: ui },
        { provide: HttpService, useValue: { call } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: (url: string) => steps.push(url) } },
      ],
    });
    const user = { userId: 'ann', oid: '9', firstName: 'Ann', lastName: 'Lee & Co' };
    TestBed.inject(LoginProfileService).setLoginUserProfile(user);
    courses = TestBed.inject(CourseLaunchService);
  });

  // First and last name are joined by a comma and then encoded as one value: "Ann,Lee & Co"
  // becomes `Ann%2CLee%20%26%20Co`.
  const query = 'userOid=9&userName=Ann%2CLee%20%26%20Co&featureOid=7%261&launchSource=MYCREDENTIAL';
  const general = 'Something went wrong. Please try again later.';

  it('sends nothing about the user without consent', async () => {
    const end = courses.launch(course);
    choose('Cancel');
    expect([await end, steps]).toEqual(['declined', ['HIPAA?']]);
  });

  it('lets the user come back from a link in the question', async () => {
    const mayLeave: boolean[] = [];
    TestBed.inject(EventsService).subscribe('supplier:openHyperlink', (open) => mayLeave.push(!!open));
    const end = courses.launch(course);
    // The event says true as soon as the question is open, and false once it has been answered, so
    // the permission to leave does not outlast the question.
    expect(mayLeave).toEqual([true]);
    choose('Cancel');
    await end;
    expect(mayLeave).toEqual([true, false]);
  });

  it('asks once for a double tap', async () => {
    answer = { end: 'answered', value: { launchUrl: 'https://x.example/a b c' } };
    const ends = [courses.launch(course), courses.launch(course)];
    choose('Confirm');
    // Both calls share one question and one request, yet each gets the result. A second question
    // would add another 'HIPAA?' to `steps`.
    expect(await Promise.all(ends)).toEqual(['opened', 'opened']);
    expect(steps).toEqual(['HIPAA?', query, 'https://x.example/a%20b%20c']);
  });

  it('sends nothing when the user has signed out over the question', async () => {
    const end = courses.launch(course);
    // An empty profile stands for a signed-out user. The service has to look at the profile again
    // after the answer, not just before the question.
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    choose('Confirm');
    expect([await end, steps]).toEqual(['signedOut', ['HIPAA?']]);
  });

  // The server's `detail` is shown if there is one. A refusal without it, or an answer without an
  // address, gives the general text, and being offline adds no message here. The end is 'failed'
  // in all four cases.
  it.each<[CallResult<{ launchUrl?: string }>, string[]]>([
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Course over' }) }, ['Course over']],
    [{ end: 'refused', failure: new HttpFailure(400, '', '', '', {}) }, [general]],
    [{ end: 'answered', value: {} }, [general]],
    [{ end: 'offline' }, []],
  ])('says why a course does not open, unless that was said: %j', async (end, said) => {
    answer = end;
    const launch = courses.launch(course);
    choose('Confirm');
    expect([await launch, steps]).toEqual(['failed', ['HIPAA?', query, ...said]]);
  });
});
