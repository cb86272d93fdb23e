/*
 * Renders the real page of badges with stubbed requests, modals and actions. Requests for the list
 * stay pending until a test answers them through loads, which lets the tests choose the order of
 * the answers and move to another page in between. The number of entries in loads shows whether
 * the list was requested again, and silence shows with which flag.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../testing/fakes';
import { BadgingEventRecord, PrintedBadges } from '../../badging/printed-badges';
import { CallResult } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { BadgeActions } from './badge-actions';
import { BadgingComponent } from './badging.component';

describe('the page of printed badges', () => {
  /** Functions that answer the requests for the list, in the order of the requests. */
  let loads: ((result: CallResult<BadgingEventRecord[]>) => void)[];
  // The quiet flag of each request, in the order of the requests. It is true where a failed reload
  // should raise no further alert.
  let silence: boolean[];
  /** The result of signing a badge in or out. */
  let isDone: boolean | undefined;
  // Ends the modal opened last, as if the user had closed it.
  let close: () => void;
  let page: HTMLElement;
  // No value counts as equal to the one before, so setting the same path again still notifies its
  // readers, like a new arrival on the same page.
  const url = signal('/badging', { equal: () => false });

  beforeEach(() => {
    [loads, silence] = [[], []];
    url.set('/badging');
    isDone = true;
    const getAllSignInAndOut = (isQuiet: boolean) => {
      silence.push(isQuiet);
      return new Promise((resolve) => loads.push(resolve));
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/badging'),
        { provide: Arrivals, useValue: { url, stay: stayAt(url) } },
        { provide: Modals, useValue: { open: () => new Promise<void>((resolve) => (close = resolve)) } },
        { provide: PrintedBadges, useValue: { getAllSignInAndOut } },
        { provide: BadgeActions, useValue: { confirmBadging: () => Promise.resolve(isDone) } },
      ],
    });
    const fixture = TestBed.createComponent(BadgingComponent);
    fixture.autoDetectChanges();
    page = fixture.nativeElement as HTMLElement;
  });

  const badge = { type: 'SignOut', badgeNumber: 'B1', customerName: 'Northfield' } as BadgingEventRecord;
  const listOf = (...value: BadgingEventRecord[]) => ({ end: 'answered', value }) as const;
  // A timer runs after the promise callbacks that are already queued, so the answer has passed
  // through the page's awaits by then. The tick then renders it.
  const settled = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    TestBed.tick();
  };
  const buttons = () => [...page.querySelectorAll('ion-content ion-button')].map((button) => button.textContent.trim());

  it('lists only the badges of the newest answer', async () => {
    url.set('/badging');
    TestBed.tick();
    // The second arrival has sent a second request. Its answer comes first and the older one last,
    // and B0 from the older answer must not replace B1.
    loads[1]!(listOf(badge));
    loads[0]!(listOf({ ...badge, badgeNumber: 'B0' }));
    await settled();
    expect(page.querySelectorAll('ion-item')).toHaveLength(1);
    expect(page.textContent).toContain('B1');
  });

  it.each<[string, CallResult<BadgingEventRecord[]>, string[]]>([
    ['a printed badge', listOf({ ...badge, type: 'SignIn', badgePrintStatusCode: 'BREJT' }), ['Sign In']],
    ['a signed-in badge', listOf(badge), ['Sign Out', 'Show QR Code']],
    ['a rejected badge', listOf({ ...badge, badgePrintStatusCode: 'BREJT' }), []],
    ['an empty list', listOf(), []],
    ['a refusal', { end: 'refused', failure: 'None' }, ['Plan a Visit']],
    ['no signal', { end: 'offline' }, ['Reload']],
    ['a server that fails', { end: 'reported' }, ['Reload']],
  ])('shows the right buttons after %s', async (_, answer, offers) => {
    loads[0]!(answer);
    await settled();
    expect(buttons()).toEqual(offers);
  });

  it.each([
    ['reloads when the details close', '', 2],
    ['does not reload when another page has closed the details', '/supplier-menu/accounts', 1],
  ])('%s', async (_, place, count) => {
    loads[0]!(listOf(badge));
    await settled();
    page.querySelector<HTMLElement>('h2 button')!.click();
    // The page takes its presence check when the details open, so a move made before they close
    // makes that check fail. The count then stays at 1, the first load, instead of rising to 2.
    if (place) url.set(place);
    close();
    await settled();
    expect(loads).toHaveLength(count);
  });

  it.each([
    ['reloads the list after a sign-out', true, [false, false]],
    ['reloads the list without another alert after a failed sign-out', false, [false, true]],
    ['does not reload the list if the sign-out was never sent', undefined, [false]],
  ])('%s', async (_, end, expected) => {
    loads[0]!(listOf(badge));
    await settled();
    isDone = end;
    page.querySelector<HTMLElement>('ion-content ion-button')!.click();
    await settled();
    // The first false is the load on entry. A result of true adds load(false), a result of false
    // adds load(true), and undefined adds nothing.
    expect(silence).toEqual(expected);
  });
});
