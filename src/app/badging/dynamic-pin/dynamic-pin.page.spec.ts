/*
 * These tests check the countdown texts and then the PIN page, with every service it calls
 * replaced by a fake. The fakes write what the page does into one shared list, `steps`, so a test
 * can compare both the calls and their order. Time is faked too. A test picks the age of the PIN,
 * opens the page, moves the clock and reads the list or the rendered timer.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { deviceStamp } from '../../core/time/date-formats';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { CommonProvider } from '../../session/common-provider';
import { CheckpointPin } from '../issuing/checkpoint-pin';
import { StoredVisits } from '../stored/stored-visits';
import { PlannedVisitRecord } from '../stored/tables';
import { todayCard } from '../today-card';
import { countdown } from './countdown';
import { DynamicPinPage } from './dynamic-pin.page';

// At 3600 seconds the minutes wrap round to 00, because they are taken modulo one hour. 3700 shows
// the same wrap, as 100 seconds are left over, giving 01m 40s, while the elapsed part is held at 0
// instead of going negative. 61 and 60 lie on either side of the limit for a short time.
it.each([
  [3600, '00m 0s', 0, false],
  [425, '07m 5s', 1 - 425 / 3600, false],
  [61, '01m 1s', 1 - 61 / 3600, false],
  [60, '01m 0s', 1 - 60 / 3600, true],
  [3700, '01m 40s', 0, false],
])('%i seconds before its end a PIN says %s', (seconds, displayTime, elapsed, isShort) => {
  expect(countdown(seconds)).toEqual({ displayTime, elapsed, isShort });
});

describe('the PIN page', () => {
  let steps: unknown[];
  // What the fake check answers. It is read at the time of the call, so a test must set it before
  // it opens the page.
  let reason: string | undefined;
  const url = signal('/supplier-menu/accounts');
  // Records its argument at once and resolves to undefined. As the fake of `badgeDeniedAlert`, it
  // therefore records the denial text itself.
  const step = (name: unknown) => Promise.resolve(void steps.push(name));

  beforeEach(() => {
    // The month counts from 0, so this is 5 March, 14:00 local time, the day of the visit below.
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 14) });
    steps = [];
    reason = undefined;
    const verifyCheckpointStatusByOTP = async () => {
      await step('check');
      return reason;
    };
    const obtainBadge = () => step('badge').then(() => true);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: Arrivals, useValue: { url } },
        { provide: IonModalToken, useValue: { dismiss: () => step('close') } },
        { provide: StoredVisits, useValue: { expirePin: () => step('expire') } },
        { provide: CheckpointPin, useValue: { verifyCheckpointStatusByOTP, obtainBadge } },
        { provide: CommonProvider, useValue: { badgeDeniedAlert: step } },
      ],
    });
  });

  /** Opens the page for a PIN that was issued `age` seconds ago. */
  async function open(age: number, row: Partial<PlannedVisitRecord> = {}) {
    // An age of 3000 gives a PIN issued at 13:10:00, which ends at 14:10:00.
    const visit = {
      dateOfVisit: '2024-03-05',
      timeOfVisit: '14:07',
      badgingType: 'pin',
      generatedPin: '0482',
      badgeGeneratedOn: deviceStamp(new Date(Date.now() - age * 1000)),
      ...row,
    } as PlannedVisitRecord;
    const fixture = TestBed.createComponent(DynamicPinPage);
    fixture.componentRef.setInput('selectedAccount', todayCard(visit));
    fixture.detectChanges();
    // Advancing by nothing runs the promise callbacks that are waiting, but not yet the next tick,
    // which is a second away.
    await vi.advanceTimersByTimeAsync(0);
    return fixture;
  }

  it('counts down by the clock, and expires the PIN one second early', async () => {
    const fixture = await open(3000);
    const time = () => {
      fixture.detectChanges();
      return (fixture.nativeElement as HTMLElement).querySelector('[role=timer]')?.textContent.trim();
    };
    // 3600 - 3000 leaves 600 seconds.
    expect(time()).toBe('10m 0s');
    await vi.advanceTimersByTimeAsync(5000);
    expect(time()).toBe('09m 55s');
    // The phone was asleep meanwhile.
    vi.setSystemTime(new Date(2024, 2, 5, 14, 9, 57));
    // The tick that was waiting fires at 14:09:58 and reads the clock, so two seconds are left. A
    // counter that lost one per tick would still show more than nine minutes.
    await vi.advanceTimersByTimeAsync(1000);
    expect([time(), steps]).toEqual(['00m 2s', []]);
    // At 14:09:59 one second is left, which is no longer more than 1, so the page expires the PIN
    // instead of setting another timer.
    await vi.advanceTimersByTimeAsync(1000);
    expect(steps).toEqual(['expire', 'close']);
    // No timer may be left over that would expire the PIN a second time.
    await vi.advanceTimersByTimeAsync(5000);
    expect(steps).toHaveLength(2);
  });

  it('expires a PIN that is an hour old at once, and one whose page has closed on time', async () => {
    // With 0 seconds left, the first tick in `ngOnInit` ends the countdown without setting a
    // timer.
    await open(3600);
    expect(steps).toEqual(['expire', 'close']);
    // Ten seconds are left here. The timer isn't tied to the component, so it goes on after the
    // page is destroyed and finishes nine seconds later, with one second left.
    (await open(3590)).destroy();
    await vi.advanceTimersByTimeAsync(9000);
    // The first two steps belong to the first page.
    expect(steps.slice(2)).toEqual(['expire', 'close']);
  });

  it.each<[string, Partial<PlannedVisitRecord>, string[]]>([
    ['no checkpoint', {}, []],
    ['a checkpoint before a digital badge', { checkpointStatus: 1, badgingType: 'badge' }, []],
    ['a checkpoint before a printed badge', { checkpointStatus: 1 }, ['check']],
  ])('checks the status by itself only where it decides on a printed badge: %s', async (_, row, expected) => {
    await open(0, row);
    expect(steps).toEqual(expected);
  });

  it('closes before it shows why the checkpoint turned the user away', async () => {
    // A reason is what denies access; when it is undefined, the page stays open.
    reason = 'Badging access is denied';
    await open(0, { checkpointStatus: 1 });
    expect(steps).toEqual(['check', 'close', reason]);
  });

  it('closes once it has shown the digital badge', async () => {
    const fixture = await open(0, { checkpointStatus: 1, badgingType: 'badge' });
    // The badge button is found inside the article, whereas the refresh button sits in the end
    // slot of the toolbar.
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('article ion-button')!.click();
    await vi.advanceTimersByTimeAsync(0);
    expect(steps).toEqual(['badge', 'close']);
  });

  it('spins its refresh icon until the check ends', async () => {
    // A promise that never settles keeps the page in the state between the start and the end of a
    // check.
    const endless = new Promise<undefined>(() => undefined);
    vi.spyOn(TestBed.inject(CheckpointPin), 'verifyCheckpointStatusByOTP').mockReturnValue(endless);
    const fixture = await open(0, { checkpointStatus: 1 });
    const button = (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('[slot=end] ion-button')!;
    button.click();
    await vi.advanceTimersByTimeAsync(0);
    fixture.detectChanges();
    expect(button.querySelector('.start_rotate')).toBeTruthy();
  });

  it('lets the user refresh during its own check, and shows a denial only once', async () => {
    reason = 'Badging access is denied';
    // Only the first call, which the page makes by itself, gets this slow answer. The click falls
    // through to the usual fake, which answers at once and records the single 'check'. When the
    // slow answer brings the same reason after 15 seconds, the page has already turned the user
    // away and ignores it.
    const late = wait(15_000).then(() => reason);
    vi.spyOn(TestBed.inject(CheckpointPin), 'verifyCheckpointStatusByOTP').mockReturnValueOnce(late);
    const fixture = await open(0, { checkpointStatus: 1 });
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('[slot=end] ion-button')!.click();
    await vi.advanceTimersByTimeAsync(15_000);
    expect(steps).toEqual(['check', 'close', reason]);
  });

  it('closes when a notification opens another page', async () => {
    const fixture = await open(0);
    // The signal stands for the current address, and the change detection after it lets the page
    // react.
    url.set('/create-visit');
    fixture.detectChanges();
    expect(steps).toEqual(['close']);
  });
});
