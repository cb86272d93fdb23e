/*
 * Tests the page that looks up PINs, with the arrivals and the checkpoint replaced by fakes.
 * `steps` collects the looked-up PINs and the opened pages in order. A lookup stays pending until
 * the test calls `answer`, so a test can change the field or the URL in between. The last cases
 * control the clock, to check when a disabled checkpoint closes the page.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../testing/fakes';
import { EventsService } from '../../core/events/events.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Checkpoint } from '../checkpoint/checkpoint';
import { ScanRepPage } from './scan-rep.page';

const page = '/provider-menu/scan-rep';

describe('the checkpoint', () => {
  // Treats each `set` as a change, even to the same URL, so whoever reads the signal is notified
  // each time.
  const url = signal(page, { equal: () => false });
  let steps: unknown[];
  let answer: (repInfo: object | undefined) => void;

  beforeEach(() => {
    steps = [];
    url.set(page);
    // Moves the URL as well as recording the step, because the page compares the URL to tell
    // whether the user is still there.
    const open = (to: string, records?: object) => {
      steps.push([to, records]);
      url.set(to);
      return Promise.resolve(true);
    };
    const findRep = (pin: string) => {
      steps.push(pin);
      // Keeps the latest `resolve`, so `answer` must not be called before a lookup has begun.
      return new Promise((resolve) => (answer = resolve));
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt(page),
        { provide: Arrivals, useValue: { url, stay: stayAt(url), open } },
        { provide: Checkpoint, useValue: { findRep, scanPin: () => Promise.resolve('777777') } },
      ],
    });
  });

  async function open() {
    const fixture = TestBed.createComponent(ScanRepPage);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    // A form that isn't part of the document can't be submitted, so `requestSubmit` needs the
    // element attached.
    document.body.append(element);
    await fixture.whenStable();
    // Relies on the order in the template: the submit button comes before the scan button.
    const [submit, scan] = element.querySelectorAll('ion-button');
    const field = element.querySelector('ion-input')!;
    const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => fixture.whenStable());
    const type = async (pin: string) => {
      field.value = pin;
      field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: pin }, bubbles: true }));
      await settled();
    };
    return { fixture, submit: submit!, scan: scan!, field, type, settled };
  }

  // The letter in "12345a" only marks the field as wrong. The length decides whether it can be
  // submitted, so "12345" can't be.
  it('looks up a PIN of six characters, and opens the page of its representative', async () => {
    const { submit, field, type, settled } = await open();
    const shows = (isReady: boolean) => vi.waitFor(() => expect(submit.disabled).toBe(!isReady));
    await type('12345a');
    await shows(true);
    expect(field.classList).toContain('wrong');
    await type('12345');
    await shows(false);
    await type('12345a');
    field.closest('form')!.requestSubmit();
    await settled();
    // The user may type another PIN before the answer arrives.
    await type('999999');
    // The page must open with the PIN that was looked up, not with "999999", and then clear the
    // field.
    answer({ userOid: 'REP1' });
    await settled();
    expect(steps).toEqual(['12345a', ['/rep-info', { digitalOTP: '12345a', repInfo: { userOid: 'REP1' } }]]);
    await shows(false);
    expect(field.value).toBe('');
  });

  it('looks up a scanned PIN instead of the typed one, and opens nothing if the user has left', async () => {
    const { scan, type, settled } = await open();
    await type('123456');
    scan.click();
    await settled();
    url.set('/provider-menu/legal');
    answer({ userOid: 'REP1' });
    await settled();
    expect(steps).toEqual(['777777']);
  });

  // The number is how many pages are expected to open once the pause is over.
  it.each<[string, (tell: (isEnabled: boolean) => void, close: () => void) => void, number]>([
    ['after the checkpoint is disabled', (tell) => tell(false), 1],
    ['unless the checkpoint is enabled again', (tell) => [false, true].forEach(tell), 0],
    [
      'unless the user has opened another page',
      (tell) => {
        // The URL changes after the timer has started, so the check has to happen when the timer
        // fires.
        tell(false);
        url.set('/rep-info');
      },
      0,
    ],
    [
      'unless the page is closed',
      (tell, close) => {
        tell(false);
        close();
      },
      0,
    ],
  ])('opens the badging history %s', async (_, happen, moves) => {
    const { fixture } = await open();
    // Switched on only after the page is open, because `open` waits for real asynchronous work.
    // The page's pause starts later and so runs on the fake clock.
    vi.useFakeTimers();
    happen(
      (isEnabled) => TestBed.inject(EventsService).publish('buyer:verifyRepPage', isEnabled),
      () => fixture.destroy(),
    );
    // One millisecond short of the pause of 2000, nothing may have happened yet.
    vi.advanceTimersByTime(1999);
    expect(steps).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(steps).toHaveLength(moves);
  });
});
