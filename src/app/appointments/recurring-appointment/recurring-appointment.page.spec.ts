import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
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
  for (const [label, value] of Object.entries({ Repeats: 'WEEKLY', Every: '1' })) {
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
