import { TestBed } from '@angular/core/testing';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentProvider } from '../../documents/document-provider';
import { PaymentTransaction, ReceiptFilter } from './payment-transaction';
import { ReceiptsService } from './receipts.service';

const payment = { oid: 'TRX1', transactionType: 'Credit', paidBy: 'jo+a@x.example' } as PaymentTransaction;
const days = { startTime: '2024-01-05', endTime: '2024-03-05' };
const answered = (value: object): CallResult<object> => ({ end: 'answered', value });

describe('receipts', () => {
  let answer: CallResult<object>;
  let asked: string[];
  /** What the user sees: alerts, and files by their names. */
  let shown: string[];
  let receipts: ReceiptsService;

  beforeEach(() => {
    [asked, shown] = [[], []];
    const call = (_: object, query: string) => {
      asked.push(query);
      return Promise.resolve(answer);
    };
    const openReceivedFile = async (content: Blob, name: string) =>
      void shown.push(`${name} ${content.type}: ${await content.text()}`);
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: DocumentProvider, useValue: { openReceivedFile } },
        { provide: UiHelperService, useValue: { showAlert: (message: string) => shown.push(message) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jo+a@x.example' });
    receipts = TestBed.inject(ReceiptsService);
  });

  it.each<[Partial<ReceiptFilter>, number, string]>([
    [{}, 0, 'page=0&size=10&ownedReceipt=true&paidBy=jo%2Ba%40x.example&sort=transactionDate,desc'],
    [
      { orderType: 'Membership,Service Package', cardType: 'VI' },
      20,
      'page=2&size=10&ownedReceipt=true&paidBy=jo%2Ba%40x.example&sort=transactionDate,desc&plans=Membership%2CService%20Package&cardTypeCode=VI',
    ],
  ])('are looked for by %j', async (choice, startIndex, query) => {
    answer = answered({ transactionList: [payment], totalNoOfRecords: 21 });
    const page = await receipts.getAllTransactions({ days, orderType: 'ALL', cardType: 'ALL', ...choice }, startIndex);
    expect(page).toEqual(answered({ rows: [payment], total: 21 }));
    expect(asked).toEqual([`${query}&startDate=01/05/2024&endDate=03/05/2024`]);
  });

  const failed = '';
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
    answer = answered(value);
    await receipts[action](payment);
    expect(shown).toEqual(end);
  });

  it.each(['viewReceipt', 'downloadReceipt', 'sendReceipt'] as const)('%s tells of a refusal', async (action) => {
    answer = { end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Too old' }) };
    await receipts[action](payment);
    answer = { end: 'offline' };
    await receipts[action](payment);
    expect(shown).toEqual(['Too old']);
  });
});
