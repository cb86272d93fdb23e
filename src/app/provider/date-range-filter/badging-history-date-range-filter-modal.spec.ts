/*
 * Renders the date filter with a fake date picker and a fake modal, and works it by clicking its
 * rows and its button. The tests check the limits given to the picker, the result handed to
 * `dismiss`, and which rows appear.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Pickers } from '../../kit/pickers';
import { BadgingHistoryDateRangeFilterModal } from './badging-history-date-range-filter-modal';

describe('the filter for badging events', () => {
  const dismiss = vi.fn();
  const pickDate = vi.fn<Pickers['pickDate']>();

  async function open(inputs: object) {
    // Today is 1 March 2024, as months count from 0. Only `Date` is faked, so real timers still
    // run while the fixture settles.
    vi.useFakeTimers({ now: new Date(2024, 2, 1, 12), toFake: ['Date'] });
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: IonModalToken, useValue: { dismiss } },
        { provide: Pickers, useValue: { pickDate } },
      ],
    });
    const fixture = TestBed.createComponent(BadgingHistoryDateRangeFilterModal);
    const selectedBadgingHistoryDateRange = { startTime: '2024-02-20', endTime: '2024-02-25' };
    for (const [name, value] of Object.entries({ selectedBadgingHistoryDateRange, ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    // Queries the page on each call, so a tap never uses rows from before a render.
    const rows = () => [...page.querySelectorAll<HTMLElement>('ion-item')];
    const tap = async (element: HTMLElement) => {
      element.click();
      await fixture.whenStable();
    };
    return { tap, rows, apply: () => page.querySelector<HTMLElement>('ion-content ion-button')!.click() };
  }

  it('keeps the first day before the last one, and both within 30 days', async () => {
    const { tap, rows, apply } = await open({ selectedBadgingStatus: 'ALL' });
    // One answer per tap. The last is undefined, as when the user cancels, and must leave the
    // first day at 22 February.
    pickDate.mockResolvedValueOnce('2024-02-22').mockResolvedValueOnce('2024-03-01').mockResolvedValueOnce(undefined);
    for (const row of [0, 1, 0]) await tap(rows()[row]!);
    // The earliest day is 30 days before today: 2024 is a leap year, so 29 days lead back to 1
    // February and one more to 31 January. Each day picked becomes a limit for the other: after 22
    // February is chosen, it is the minimum for the last day.
    expect(pickDate.mock.calls).toEqual([
      ['2024-02-20', { min: '2024-01-31', max: '2024-02-25' }],
      ['2024-02-25', { min: '2024-02-22', max: '2024-03-01' }],
      ['2024-02-22', { min: '2024-01-31', max: '2024-03-01' }],
    ]);
    apply();
    const selectedBadgingHistoryDateRange = { startTime: '2024-02-22', endTime: '2024-03-01' };
    expect(dismiss).toHaveBeenCalledExactlyOnceWith({ selectedBadgingHistoryDateRange, selectedBadgingStatus: 'ALL' });
  });

  it('shows the status only if the page below has one', async () => {
    const { rows } = await open({});
    expect(rows().map(({ textContent }) => textContent.trim())).toEqual(['From02/20/2024', 'To02/25/2024']);
  });
});
