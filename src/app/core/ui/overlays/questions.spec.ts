/*
 * Answers real Ionic alerts by clicking their buttons and checks what `Questions` resolves with.
 * The first test taps the backdrop before it answers. The others first enter a blank reason, which
 * must keep the alert open, and then a valid one that they confirm or cancel.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { wait } from '../../time/wait';
import { UiHelperService } from '../ui-helper.service';
import { Questions } from './questions';

// An answer resolves when the alert starts to close, so its element may still be there for the
// next test to find.
afterEach(() => vi.waitFor(() => expect(document.querySelector('ion-alert')).toBeNull()));

it('stays open until the user taps an answer', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
  const answer = TestBed.inject(Questions).ask({ header: 'Delete?' }, { 'common.no': false, 'common.yes': true });
  const yes = await vi.waitFor(() => {
    const found = document.querySelector<HTMLElement>('ion-alert:not(.overlay-hidden) .alert-button:last-child');
    expect(found).not.toBeNull();
    return found!;
  });
  document.querySelector<HTMLElement>('ion-alert ion-backdrop')!.click();
  await wait(0);
  yes.click();
  expect(await answer).toBe(true);
});

it.each([
  ['until it is valid', ':last-child', 'Left the badge\nwith a colleague'],
  ['until the user cancels', ':first-child', undefined],
])('asks for a reason %s', async (_, button, given) => {
  const told: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ animated: false }),
      { provide: UiHelperService, useValue: { showAlert: (message: string) => told.push(message) } },
    ],
  });
  const objection = (reason: string) => (reason ? '' : 'Reason is Required');
  const answer = TestBed.inject(Questions).askForReason({ header: 'Block Rep', accept: 'Block', objection });
  const field = await vi.waitFor(() => {
    const found = document.querySelector<HTMLTextAreaElement>('ion-alert:not(.overlay-hidden) textarea');
    expect(found).not.toBeNull();
    return found!;
  });
  // Trimming leaves nothing of the first reason, so the objection is told and the handler returns
  // false. The second loses its outer spaces but keeps its line break.
  for (const [reason, tapped] of [
    [' \n', ':last-child'],
    [' Left the badge\nwith a colleague ', button],
  ] as const) {
    field.value = reason;
    // Ionic's alert takes the text from the `input` event, so setting `value` alone would not
    // reach the handler.
    field.dispatchEvent(new InputEvent('input'));
    document.querySelector<HTMLElement>(`.alert-button${tapped}`)!.click();
  }
  expect(await answer).toBe(given);
  expect(told).toEqual(['Reason is Required']);
});
