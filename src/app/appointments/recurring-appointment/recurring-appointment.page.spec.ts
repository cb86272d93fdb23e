/*
 * Drives the modal through its rendered controls and checks what it hands to `dismiss`. The first
 * test changes the frequency of a stored and of a new series; the second changes the weekdays of a
 * stored one and picks both days again.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { fakes } from '../../../testing/fakes';
import { render } from '../../../testing/render';
import { RecurringAppointmentVO } from '../recurrence';
import { RecurringAppointmentPage } from './recurring-appointment.page';

const daily: RecurringAppointmentVO = {
  freqStr: 'DAILY',
  intervalStr: '1',
  untilStr: '2027-01-31',
  byMonthDayStr: '',
  byDay: '',
  byDayNumberStr: '',
};

// January 4, 2027 is a Monday, so the weekly series runs on Mondays and the last one up to January
// 31 is the 25th. A new series has only the current day to choose from, so it starts and ends
// there.
it.each([
  ['keeps a stored series within its days', daily, '2027-01-04', '2027-01-25'],
  ["starts a new series on the facility's current day", undefined, '2031-05-06', '2031-05-06'],
])('changing the frequency %s', async (_, rule, firstDay, lastDay) => {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideIonicAngular({ animated: false }), { provide: IonModalToken, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(RecurringAppointmentPage);
  fixture.componentRef.setInput('recurringAppointmentVO', rule);
  fixture.componentRef.setInput('startTime', rule && '2027-01-04');
  fixture.componentRef.setInput('today', '2031-05-06');
  const element = fixture.nativeElement as HTMLElement;
  // The order matters: a new frequency empties the interval, so it has to be chosen afterwards for
  // the result to be complete.
  for (const [label, value] of Object.entries({ Repeats: 'WEEKLY', Every: '1' })) {
    // Lets the page render the previous change before the next control is looked up.
    await fixture.whenStable();
    const select = element.querySelector<HTMLSelectElement>(`select[aria-label="${label}"]`)!;
    select.value = value;
    select.dispatchEvent(new Event('change'));
  }
  await fixture.whenStable();
  element.querySelector<HTMLElement>('ion-footer ion-button')!.click();
  const recurringAppointmentVO = expect.objectContaining({ freqStr: 'WEEKLY', untilStr: lastDay }) as object;
  expect(dismiss).toHaveBeenCalledWith({ recurringAppointmentVO, startTime: firstDay });
});

it('a series gets the weekdays, the first and the last day that the user chooses', async () => {
  const dismiss = vi.fn();
  const app = fakes();
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ animated: false }),
      app.providers,
      { provide: IonModalToken, useValue: { dismiss } },
    ],
  });
  const rule = { ...daily, freqStr: 'WEEKLY', byDay: 'Monday' };
  const inputs = { recurringAppointmentVO: rule, startTime: '2027-01-04', today: '2027-01-04' };
  const { tap } = await render(RecurringAppointmentPage, inputs);
  // Ticking a weekday empties both days, which is why both are picked again below.
  await tap('[aria-label="Wednesday"]');
  // One day for each of the two rows, in the order in which they are tapped. Both are Wednesdays,
  // so they fit the changed rule.
  app.results = ['2027-01-06', '2027-03-31'];
  await tap('app-value-row ion-item', 0);
  await tap('app-value-row ion-item', 1);
  await tap('ion-footer ion-button');
  const recurringAppointmentVO = { ...rule, byDay: 'Monday,Wednesday', untilStr: '2027-03-31' };
  expect(dismiss).toHaveBeenCalledWith({ recurringAppointmentVO, startTime: '2027-01-06' });
});
