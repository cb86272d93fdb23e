/*
 * Checks the payment list through its rendered rows, its status message and the recorded steps.
 * The helper that opens the page queues the server answers first, because the component requests
 * its first page while it is being constructed.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../../testing/fakes';
import { render } from '../../../../testing/render';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { unfiltered } from '../payment-transaction';
import type { FilterChoice } from './filter-popover.component';
import { PaymentReceiptsComponent } from './payment-receipts.component';

const payment = {
  plans: 'A,B,C',
  amount: 1234.5,
  cardTypeCode: 'DC',
  createdOn: '2024-03-05',
  transactionType: 'Auth',
};
/**
 * Repeats one payment as often as asked. A total above the count, such as 10 of 12, tells the list
 * that more pages follow.
 */
const payments = (count: number, totalNoOfRecords = count) =>
  answered({ transactionList: Array<object>(count).fill(payment), totalNoOfRecords });

describe('the list of payments', () => {
  let app: Fakes;
  /** What the user picks in the popover that opens before the filter. */
  let choice: FilterChoice | undefined;

  // Replaces the popover with a stub that records a step and calls the fifth argument, the
  // callback, at once if a choice is set. No choice stands for a popover closed without picking.
  async function open(...answers: Fakes['answers']) {
    app = fakes('/payment-receipts');
    app.answers = answers;
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    vi.spyOn(TestBed.inject(UiHelperService), 'openPopover').mockImplementation((...[, , , , tell]) => {
      app.steps.push('popover');
      if (choice) tell?.(choice);
    });
    const view = await render(PaymentReceiptsComponent);
    return { ...view, rows: () => view.texts('button.group').length, says: () => view.texts('[role=status]')[0] };
  }

  it('shows what was paid for, when, how much and how', async () => {
    const { texts } = await open(payments(1));
    // Only the first comma in 'A,B,C' is replaced, which gives 'A & B,C'. The type 'DC' ends up as
    // 'NA', the fallback for a code without a name.
    expect(texts('button.group > *')).toEqual(['A & B,C', '03-05-2024', '$1,234.50', '', 'Auth', 'NA']);
  });

  it('shows a payment without plans', async () => {
    const { rows } = await open(answered({ transactionList: [{ ...payment, plans: null }], totalNoOfRecords: 1 }));
    expect(rows()).toBe(1);
  });

  it('keeps its rows if the next page is refused, and requests that page again', async () => {
    const { scroll, rows, says } = await open(payments(10, 12), refused({ detail: 'No' }), payments(2, 12));
    await scroll();
    expect([rows(), says()]).toEqual([10, undefined]);
    await scroll();
    expect(rows()).toBe(12);
    const pages = app.steps.map((step) => /page=\d/.exec(step as string)?.[0]);
    // Page 1 appears twice because the refused request must not move the list forward.
    expect(pages).toEqual(['page=0', 'page=1', 'page=1']);
  });

  it.each([
    [payments(0), 'No transaction found'],
    [refused(), 'No transaction found'],
    [refused({ detail: 'Try tomorrow' }), 'Try tomorrow'],
  ])('shows a message instead of rows after %j', async (answer, message) => {
    expect((await open(answer)).says()).toBe(message);
  });

  it('keeps its filter until it is cleared, even without a signal', async () => {
    const filter = 'app-back-toolbar ion-buttons[slot=end] ion-button';
    const { tap, says } = await open(payments(1), { end: 'offline' }, payments(1));
    // The filter dialog returns this result the first time it opens, so the two requests that
    // follow must carry 'VI'.
    app.results = [{ ...unfiltered(), cardType: 'VI' }];
    await tap(filter);
    expect(says()).toBe('Please reload to see the Payment Receipts');
    await tap('app-not-loaded ion-button');
    // The loop assigns to the variable that the popover stub reads. Closing without a choice only
    // shows the popover, 'edit' adds the dialog, and 'clear' requests an unfiltered list. The last
    // tap opens the dialog directly, as no filter is left.
    for (choice of [undefined, 'edit', 'clear', undefined] as const) await tap(filter);
    // Reduces each step to 'VI' for a request with that card type, to 'get' for any other request,
    // and to the first word for the rest.
    const steps = app.steps.map((step) => /^get .*(VI)|^get|^\w+/.exec([step].flat()[0] as string)!);
    expect(steps.map(([step, card]) => card ?? step)).toEqual([
      ...['get', 'modal', 'VI', 'VI'],
      ...['popover', 'popover', 'modal', 'popover', 'get', 'modal'],
    ]);
  });
});
