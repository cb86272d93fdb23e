import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../../testing/render';
import { CallResult } from '../../../core/http/http.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { Modals } from '../../../core/ui/modals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { Page } from '../../../kit/paged-list/paged-list';
import { PaymentTransaction, ReceiptFilter, unfiltered } from '../payment-transaction';
import { ReceiptsService } from '../receipts.service';
import type { FilterChoice } from './filter-popover.component';
import { PaymentReceiptsComponent } from './payment-receipts.component';

type Answer = CallResult<Page<PaymentTransaction>>;

const payment = {
  plans: 'A,B,C',
  amount: 1234.5,
  cardTypeCode: 'DC',
  createdOn: '2024-03-05',
  transactionType: 'Charge',
};
const payments = (count: number, total = count): Answer => ({
  end: 'answered',
  value: { rows: Array<PaymentTransaction>(count).fill(payment as PaymentTransaction), total },
});
const refused = (failure: string): Answer => ({ end: 'refused', failure });
const visa: ReceiptFilter = { ...unfiltered(), cardType: 'VI' };

describe('the payments of a representative', () => {
  let asked: [cardType: string, startIndex: number][];
  /** What the user does in the filter, and in the popover before it. */
  let picked: ReceiptFilter | undefined;
  let choice: FilterChoice | undefined;
  let opened: string[];

  async function open(...answers: Answer[]) {
    [asked, opened, picked, choice] = [[], [], undefined, undefined];
    const getAllTransactions = ({ cardType }: ReceiptFilter, startIndex: number) => {
      asked.push([cardType, startIndex]);
      return Promise.resolve(answers.shift() ?? payments(1));
    };
    const openPopover = (...[, , , , tell]: Parameters<UiHelperService['openPopover']>) => {
      opened.push('popover');
      if (choice) tell?.(choice);
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: Arrivals, useValue: { url: signal('/payment-receipts') } },
        { provide: ReceiptsService, useValue: { getAllTransactions } },
        { provide: Modals, useValue: { open: () => (opened.push('filter'), Promise.resolve(picked)) } },
        { provide: UiHelperService, useValue: { openPopover } },
      ],
    });
    const view = await render(PaymentReceiptsComponent);
    return { ...view, rows: () => view.texts('button.group'), says: () => view.texts('[role=status]')[0] };
  }

  it('tells what was paid for, when, and how', async () => {
    const { texts } = await open();
    expect(texts('button.group > *')).toEqual(['A & B,C', '03-05-2024', '$1,234.50', '', 'Charge', 'NA']);
  });

  it('stays when the next ones are refused, which are asked for again', async () => {
    const { scroll, rows, says } = await open(payments(10, 12), refused('No'), payments(2, 12));
    await scroll();
    expect([rows().length, says()]).toEqual([10, undefined]);
    await scroll();
    expect(rows()).toHaveLength(12);
    expect(asked.map(([, startIndex]) => startIndex)).toEqual([0, 10, 10]);
  });

  it.each([
    [payments(0), 'No transaction found'],
    [refused(''), 'No transaction found'],
    [refused('Try tomorrow'), 'Try tomorrow'],
  ])('may be none: %j', async (answer, message) => {
    expect((await open(answer)).says()).toBe(message);
  });

  it('keeps its filter when the signal is lost, and until it is cleared', async () => {
    const filter = 'app-back-toolbar ion-buttons[slot=end] ion-button';
    const { tap, says } = await open(payments(1), { end: 'offline' });
    picked = visa;
    await tap(filter);
    expect(says()).toBe('Please reload to see the Payment Receipts');
    await tap('app-not-loaded ion-button');
    await tap(filter);
    choice = 'edit';
    picked = undefined;
    await tap(filter);
    choice = 'clear';
    await tap(filter);
    await tap(filter);
    expect(asked.map(([cardType]) => cardType)).toEqual(['ALL', 'VI', 'VI', 'ALL']);
    expect(opened).toEqual(['filter', 'popover', 'popover', 'filter', 'popover', 'filter']);
  });
});
