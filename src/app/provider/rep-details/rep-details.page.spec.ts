/*
 * Drives the representative's details through their rendered page, with faked requests, questions
 * and navigation. Each test sets the answers, opens the page, taps or changes the segment, and
 * then looks at the text or at the log of steps. The tests cover empty lists, reloading, blocking,
 * and leaving for a document.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes, refused } from '../../../testing/fakes';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { SelectedRepDetails } from '../../documents/selected-rep-details';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { RepDetailsPage } from './rep-details.page';

const selectedRepDetails = {
  customerOid: 'CUS1',
  userOid: 'REP1',
  userId: 'ann@x.example',
  repOid: 'VR1',
  vendorOid: 'VEN1',
  firstName: 'Ann',
  lastName: 'Lee',
} as SelectedRepDetails;
/**
 * The markup in the detail shows whether a message is rendered as HTML or escaped.
 */
const refusal = refused({ detail: 'Not <b>now</b>' });
/**
 * A call that ended with neither an answer nor a refusal, so the page has no explanation from the
 * server to show.
 */
const lost: CallResult<never> = { end: 'reported' };

describe('the details of a representative', () => {
  /** The answers, by the last part of the address, as several requests run at once. */
  let answers: Record<
    'reps' | 'requirements' | 'policies' | 'getSignInSignOutReport',
    CallResult<unknown> | Promise<never>
  >;
  // One log for requests, dismissals and what the shared fakes record, so that tests can check the
  // order between them.
  let steps: unknown[];

  beforeEach(() => {
    answers = {
      reps: answered({ repList: [{ firstName: 'Ann', blockedStatus: false, reqStatusForReport: 'FAIL' }] }),
      requirements: answered({ requirements: [{ docWhat: 'Flu', requiredDoc: 'true' }] }),
      policies: answered({ userPolicies: [] }),
      getSignInSignOutReport: refusal,
    };
    const around = fakes();
    ({ steps } = around);
    // The answer is looked up when the call is made, so a test can replace it between two taps. An
    // address that ends in "/policies" gets `answers.policies`.
    const call = ({ url }: HttpServiceConfig) => {
      const name = url.split('/').at(-1)! as keyof typeof answers;
      steps.push(name);
      return Promise.resolve(answers[name]);
    };
    // Any object as the answer makes a block count as saved.
    const http = { call, answerTo: () => Promise.resolve({ Status: 'Ok' }) };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        around.providers,
        { provide: IonModalToken, useValue: { dismiss: (result: object) => Promise.resolve(steps.push(result)) } },
        { provide: BadgePhotoService, useValue: { getPhotoOf: () => Promise.resolve('') } },
        { provide: HttpService, useValue: http },
        { provide: Questions, useValue: { askForReason: () => Promise.resolve('No badge') } },
      ],
    });
  });

  async function open(inputs: object = {}) {
    const fixture = TestBed.createComponent(RepDetailsPage);
    // The inputs are set before the first change detection, because `ngOnInit` already reads them.
    for (const [name, value] of Object.entries({ selectedRepDetails, ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    fixture.autoDetectChanges();
    const page = fixture.nativeElement as HTMLElement;
    // The timeout lets promise callbacks that are already queued run first, and only then is the
    // fixture asked whether it is stable.
    const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => fixture.whenStable());
    await settled();
    return {
      text: () => page.querySelector('ion-content')!.textContent.replace(/\s+/g, ' '),
      // Returns the HTML instead of the text, so that bold words can be checked. It is undefined
      // if the page has no empty state.
      said: () => page.querySelector('app-empty-state p')?.innerHTML,
      // The name must match the whole trimmed text, so "Block Rep" never taps "Unblock Rep". A
      // missing button makes the test fail here.
      tap: async (name: string) => {
        const buttons = [...page.querySelectorAll<HTMLElement>('ion-content button, ion-content ion-button')];
        buttons.find(({ textContent }) => textContent.trim() === name)!.click();
        await settled();
      },
      // Sends the event of the segment directly instead of tapping one of its buttons.
      choose: async (value: string) => {
        page.querySelector('ion-segment')!.dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
        await settled();
      },
    };
  }

  // A refusal is shown in the server's words for documents, but the badging history keeps its own
  // advice to adjust the days. A lost answer asks for a reload in every list.
  it.each([
    ['documents', 'requirements', answered({ requirements: [] }), 'There are no documents to display.'],
    ['documents', 'requirements', refusal, 'Not <b>now</b>'],
    ['documents', 'requirements', lost, 'Please reload to see the <b>Documents</b>'],
    ['policies', 'policies', answered({}), 'There were no required Acknowledgments found for Ann Lee'],
    ['policies', 'policies', lost, 'Please reload to see the <b>Policies</b>'],
    ['badgingHistory', 'getSignInSignOutReport', refusal, 'There are no events to display. Please adjust'],
    ['badgingHistory', 'getSignInSignOutReport', lost, 'Please reload to see the <b>Badging History</b>'],
  ] as const)('explain why the list of %s is empty', async (segment, name, answer, message) => {
    answers[name] = answer;
    const { choose, said } = await open();
    await choose(segment);
    expect(said()).toContain(message);
  });

  it('start with the record of the calling page, and reload a missing record along with the list', async () => {
    answers.reps = answers.requirements = lost;
    const { text, tap } = await open();
    // The lookahead makes sure that neither the failed requirements nor the block button follows
    // the name while the record is unknown.
    expect(text()).toMatch(/Ann Lee(?!.*(Failed Requirements|Block Rep))/);
    answers.reps = answered({ repList: [{ blockedStatus: false, reqStatusForReport: 'FAIL' }] });
    await tap('Reload');
    expect(text()).toMatch(/Ann Lee.*Failed Requirements.*Block Rep/);
    await tap('Reload');
    // Opening and the first reload each request the list and then the record. The second reload
    // requests only the list, because the record has arrived by then.
    expect(steps).toEqual(['requirements', 'reps', 'requirements', 'reps', 'requirements']);
  });

  it("tell why the representative's record is refused", async () => {
    answers.reps = refusal;
    await open();
    expect(steps).toContain('Not <b>now</b>');
  });

  it("hide the loader without waiting for the representative's record", async () => {
    const whileLoading = vi.spyOn(TestBed.inject(UiHelperService), 'whileLoading');
    // This promise never settles, so a loader that waited for the record would never end and the
    // test would time out.
    answers.reps = new Promise(() => undefined);
    await open();
    // The first call is the one made when the page opens.
    await expect(whileLoading.mock.results[0]!.value).resolves.toBeUndefined();
  });

  // After the block is saved the record is read again. The first row loses that answer, and the
  // second gets one that still says the representative is not blocked. Neither may undo the block
  // on the page.
  it.each([
    ['fails to load', lost],
    ['is out of date', answered({ repList: [{ blockedStatus: false }] })],
  ])('show a new block even if the record %s', async (_, news) => {
    const { text, tap } = await open();
    // Replaced only after opening, so the page starts with a record that offers the block.
    answers.reps = news;
    await tap('Block Rep');
    expect(text()).toContain('Unblock Rep');
  });

  it('show no block that the server has refused', async () => {
    // Undefined is what a failed save looks like to the caller.
    vi.spyOn(TestBed.inject(HttpService), 'answerTo').mockResolvedValue(undefined);
    const { text, tap } = await open();
    await tap('Block Rep');
    expect(text()).not.toContain('Unblock Rep');
  });

  it('close before a document opens, with a result for the page below', async () => {
    const { tap } = await open({ routerNavigation: '/appointments' });
    // Empties the array in place, because the fakes go on writing to the same one.
    steps.length = 0;
    await tap('Flu');
    const records = { vendorOid: 'VEN1', userOid: 'REP1', docType: 'document', routerNavigation: '/appointments' };
    // The dismissal has to come before the navigation, and the exact list also rules out further
    // requests.
    expect(steps).toEqual([
      { goto: 'documents' },
      ['/document-rep-requirement-details', expect.objectContaining({ ...records, selectedRep: selectedRepDetails })],
    ]);
  });
});
