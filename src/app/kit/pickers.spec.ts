/*
 * Tests two things about modals that pick a value: when `pickRow` opens one at all, and which
 * arrivals at a page close one that is open. The first part runs on fakes. The second creates each
 * modal directly, with a mocked `dismiss`, and moves between pages with the real `Arrivals`.
 */
import { Component, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../testing/fakes';
import { Arrivals } from '../core/ui/arrivals';
import { closeOnMove } from '../core/ui/overlays/close-on-move';
import { DatePickerComponent } from './date-picker/date-picker.component';
import { PickerComponent } from './pick-list/picker.component';
import { Pickers } from './pickers';

describe('a list to pick from', () => {
  const list = { title: 'State', rows: ['NY'], label: (row: string) => row, chosen: undefined };

  it.each([
    ['opens once its rows are loaded', (app: ReturnType<typeof fakes>) => Promise.resolve(app), list, 'NY'],
    ['does not open without rows', (app: ReturnType<typeof fakes>) => Promise.resolve(app), undefined, undefined],
    ['does not open over another page', (app: ReturnType<typeof fakes>) => app.tooLate(answered()), list, undefined],
  ])('%s', async (_, load, loaded, picked) => {
    const app = fakes();
    app.results = ['NY'];
    TestBed.configureTestingModule({ providers: app.providers });
    // The loading happens inside the function that `pickRow` calls, after it has noted the current
    // page, so leaving the page meanwhile keeps the list closed.
    const pick = TestBed.inject(Pickers).pickRow(async () => {
      await load(app);
      return loaded;
    });
    // Without a picked row, no step may be recorded either, which tells a list that never opened
    // from one that was cancelled.
    expect([await pick, app.steps.length]).toEqual([picked, picked ? 1 : 0]);
  });
});

@Component({ template: '' })
class PinModal {
  /**
   * Stands for a modal that calls `closeOnMove` without the `true` that `PickerComponent` passes.
   * It is expected to stay when the same form is opened again.
   */
  constructor() {
    closeOnMove();
  }
}

describe('over a form that a notification fills in or leaves,', () => {
  const list = { title: 'Location', rows: [], label: String };
  const calendar = { presentation: 'date', value: '' };

  // The last item says whether the modal has been closed after the form was opened again, and then
  // after another page was opened.
  it.each<[string, Type<unknown>, object, [filled: boolean, left: boolean]]>([
    ['a list to pick from closes', PickerComponent, list, [true, true]],
    ['a calendar closes', DatePickerComponent, calendar, [true, true]],
    ['a PIN stays until the form is left', PinModal, {}, [false, true]],
  ])('%s', async (_, modal, inputs, expected) => {
    const dismiss = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        provideRouter([{ path: '**', component: PinModal }]),
        { provide: IonModalToken, useValue: { dismiss } },
      ],
    });
    const arrivals = TestBed.inject(Arrivals);
    // Happens before the modal is created, so this arrival can't dismiss it.
    await arrivals.open('/form');
    const fixture = TestBed.createComponent(modal);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    fixture.autoDetectChanges();
    expect(dismiss).not.toHaveBeenCalled();

    const isClosedBy = async (url: string, visit: object) => {
      await arrivals.open(url, visit);
      await fixture.whenStable();
      // Counts all calls so far: once a modal is closed, later answers are true as well. The order
      // of the moves below therefore matters, and the one that must not close anything comes
      // first.
      return !!dismiss.mock.calls.length;
    };
    // A sign-up link opens its site above everything, and the user comes back from there.
    expect(await isClosedBy('/supplier-register', {})).toBe(false);
    expect([await isClosedBy('/form', {}), await isClosedBy('/declarations', {})]).toEqual(expected);
  });
});
