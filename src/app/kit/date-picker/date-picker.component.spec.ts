/*
 * Opens the date picker with a real Ionic calendar but a fake modal, and checks what it passes to
 * `dismiss`. One group of cases taps the buttons, the other sends the calendar's change event
 * directly. Comparing the whole list of calls also proves that the picker closes exactly once.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { DatePickerComponent } from './date-picker.component';

const year = { min: '2024-01-01', max: '2024-12-31' };

async function open(inputs: object) {
  const dismiss = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideIonicAngular({ animated: false }), { provide: IonModalToken, useValue: { dismiss } }],
  });
  const fixture = TestBed.createComponent(DatePickerComponent);
  // Later entries win, so a case can replace the presentation or the limits of the year.
  for (const [name, given] of Object.entries({ presentation: 'date', ...year, ...inputs })) {
    fixture.componentRef.setInput(name, given);
  }
  const element = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  // The calendar is a web component that gets ready in its own time, possibly after Angular is
  // stable. The buttons call its methods, so they can't be tapped earlier.
  await vi.waitFor(() => expect(element.querySelector('ion-datetime.hydrated')).not.toBeNull());
  return { element, dismiss };
}

it.each([
  ['the chosen day', '2024-03-05', {}, ['Apply'], '2024-03-05'],
  ['an empty text after "Clear"', '2024-03-05', { isClearable: true }, ['Clear', 'Apply'], ''],
  ['undefined if nothing is picked', '', {}, ['Apply'], undefined],
  // These days can't be picked, so "Apply" must not return them.
  ['undefined instead of a day before the first', '2023-12-31', {}, ['Apply'], undefined],
  ['undefined instead of a day that is not offered', '2024-03-05', { isOffered: () => false }, ['Apply'], undefined],
])('the date picker closes with %s', async (_, value, inputs, taps, expected) => {
  const { element, dismiss } = await open({ value, ...inputs });
  for (const text of taps) {
    const buttons = [...element.querySelectorAll<HTMLElement>('ion-button')];
    buttons.find((button) => button.textContent === text)!.click();
    // Lets the calendar finish with one tap before the next, so that "Apply" finds the value
    // already cleared.
    await new Promise((resolve) => setTimeout(resolve));
  }
  expect(dismiss.mock.calls).toEqual([[expected]]);
});

it.each([
  ['2024-04-02', '2024-04-02'],
  ['2024-04-05', undefined],
])('the date picker closes after a move to %s with %s, as only Tuesdays are offered', async (day, expected) => {
  // A date without a time is parsed as UTC. West of Greenwich, `getDay` would return the day
  // before, and Tuesday, which is 2, would become Monday.
  const isOffered = (day: string) => new Date(day).getUTCDay() === 2;
  // Clearing is allowed here to show that a day that isn't offered, such as Friday, April 5, gives
  // undefined and not the empty text of a cleared date.
  const { element, dismiss } = await open({ value: '2024-03-05', isOffered, isClearable: true });
  // When the user chooses another month by its name, Ionic marks the same day there.
  const change = new CustomEvent('ionChange', { detail: { value: `${day}T10:00:00` } });
  element.querySelector('ion-datetime')!.dispatchEvent(change);
  expect(dismiss.mock.calls).toEqual([[expected]]);
});
