/*
 * Checks the exact requests of the receipts service and what the user gets to see after each kind
 * of answer. The fakes hand out the prepared answers and record requests and alerts in one list of
 * steps, in the order they happen. Downloaded documents are added to the same list, so a single
 * comparison covers the whole outcome of a call.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { DocumentProvider } from '../../documents/document-provider';
import { PaymentTransaction, ReceiptFilter } from './payment-transaction';
import { ReceiptsService } from './receipts.service';

const payment = { oid: 'TRX1', transactionType: 'Credit', plans: '', paidBy: 'jo+a@x.example' } as PaymentTransaction;
const days = { startTime: '2024-01-05', endTime: '2024-03-05' };

describe('receipts', () => {
  let app: Fakes;
  let receipts: ReceiptsService;

  beforeEach(() => {
    app = fakes();
    // Records the name, type and text of a document once it has arrived. Nothing is recorded for
    // undefined, so a failed download leaves just the alert.
    const openWhenReceived = async (fetched: Promise<Blob | undefined>, name: string) => {
      const content = await fetched;
      if (content) app.steps.push(`${name} ${content.type}: ${await content.text()}`);
    };
    TestBed.configureTestingModule({
      providers: [app.providers, { provide: DocumentProvider, useValue: { openWhenReceived } }],
    });
    // The profile must be set before payments are requested, because the service reads the user's
    // id on each call.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jo+a@x.example' });
    receipts = TestBed.inject(ReceiptsService);
  });

  // Each row holds what differs from the unfiltered choice, the page, and the expected query up to
  // the dates, which are the same for both rows.
  it.each<[Partial<ReceiptFilter>, number, string]>([
    [{}, 0, 'page=0&size=10&ownedReceipt=true&paidBy=jo%2Ba%40x.example&sort=transactionDate,desc'],
    [
      { orderType: 'Membership,Service Package', cardType: 'VI' },
      2,
      'page=2&size=10&ownedReceipt=true&paidBy=jo%2Ba%40x.example&sort=transactionDate,desc&plans=Membership%2CService%20Package&cardTypeCode=VI',
    ],
  ])('are requested with the filter %j', async (choice, page, query) => {
    app.answers = [answered({ transactionList: [payment], totalNoOfRecords: 21 })];
    const answer = await receipts.getAllTransactions({ days, orderType: 'ALL', cardType: 'ALL', ...choice }, page);
    expect(answer).toEqual(answered({ rows: [payment], total: 21 }));
    expect(app.steps).toEqual([`get /payment/transactions ${query}&startDate=01/05/2024&endDate=03/05/2024`]);
  });

  const failed = 'Something went wrong. Please try again later.';
  // The last column lists what follows the request. The PDF is accepted with or without a "data:"
  // prefix, whereas "<html>" isn't base64 and ends in the general failure message.
  it.each<['viewReceipt' | 'downloadReceipt' | 'sendReceipt', object, string[]]>([
    ['viewReceipt', { paymentReceipt: '<p>' }, []],
    ['viewReceipt', {}, [failed]],
    [
      'downloadReceipt',
      { text: `data:application/pdf;base64,\n${btoa('%PDF')}\n` },
      ['PaymentReceipt application/pdf: %PDF'],
    ],
    ['downloadReceipt', { text: btoa('%PDF') }, ['PaymentReceipt application/pdf: %PDF']],
    ['downloadReceipt', { text: '<html>' }, [failed]],
    ['downloadReceipt', {}, [failed]],
    ['sendReceipt', { paymentReceipt: 'Success' }, ['Receipt Email sent successfully.']],
    ['sendReceipt', { paymentReceipt: 'Failed' }, [failed]],
  ])('%s with the answer %j', async (action, value, end) => {
    app.answers = [answered(value)];
    await receipts[action](payment);
    // The first step is the request itself, so it is cut off here.
    expect(app.steps.slice(1)).toEqual(end);
  });

  it.each(['viewReceipt', 'downloadReceipt', 'sendReceipt'] as const)('%s shows why it was refused', async (action) => {
    app.answers = [refused({ detail: 'Too old' })];
    await receipts[action](payment);
    expect(app.steps.slice(1)).toEqual(['Too old']);
  });
});
