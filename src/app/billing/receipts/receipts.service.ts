/*
 * Requests payments and receipts, reports each step to analytics and turns the answers into what
 * the pages need. The public methods build a query and pass it through `ask`, which sends it and
 * logs the request and any refusal. Listing payments returns an unsuccessful answer to the caller,
 * whereas the receipt methods show a refusal themselves and resolve with undefined. The service
 * keeps no state between calls, and it reads the user's profile anew for each list.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { listParameters } from '../../core/analytics/list-parameters';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { decodeBase64 } from '../../core/http/decode-base64';
import { failureDetail, failureParams } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { base64Content } from '../../documents/base64-content';
import { DocumentProvider } from '../../documents/document-provider';
import { Page } from '../../kit/paged-list/paged-list';
import { PaymentTransaction, ReceiptFilter, transactionsQuery } from './payment-transaction';

interface Transactions {
  transactionList?: PaymentTransaction[];
  totalNoOfRecords?: number;
}

const { SUPPLIER_PAYMENT_TRANSACTION: entries } = ServiceCatalogue;

/** The signed-in representative's payments and their receipts. If a receipt can't be had, the user is told why. */
@Service()
export class ReceiptsService {
  private readonly http = inject(HttpService);
  private readonly documents = inject(DocumentProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Pages count from 0. A missing total counts as 0.
   */
  async getAllTransactions(filter: ReceiptFilter, page: number): Promise<CallResult<Page<PaymentTransaction>>> {
    const query = transactionsQuery(this.profiles.getLoginUserProfile().userId ?? '', filter, page);
    // Only the first page shows a loader, because the user can already read it while the next ones load.
    const entry = { ...entries.GET_ALL_TRANSACTION, quiet: page > 0 };
    const answer = await this.ask<Transactions>(entry, query, 'GetAllTransactions');
    // No alert is shown here. The caller gets the unsuccessful answer as it is and decides what to
    // display.
    if (answer.end !== 'answered') return answer;
    this.analytics.trackRequestEvent('GetAllTransactions_Success', transactionsEvent(answer.value));
    const { transactionList, totalNoOfRecords: total = 0 } = answer.value;
    // Copies each payment and fills in missing plans, so that code which relies on `plans` being a
    // string can use the rows.
    const rows = listOf<PaymentTransaction>(transactionList).map((row) => ({ ...row, plans: row.plans ?? '' }));
    return { end: 'answered', value: { rows, total } };
  }

  /** Resolves with the receipt as HTML. */
  async viewReceipt({ oid: paymentId, transactionType }: PaymentTransaction): Promise<string | undefined> {
    const query = { paymentId, transactionType, methodType: 'View' };
    const answer = await this.ask<{ paymentReceipt?: string }>(entries.GET_TRANSACTION_RECEIPT, query, 'ViewReceipt');
    if (answer.end !== 'answered') return this.tellRefusal(answer);
    const { paymentReceipt } = answer.value;
    this.analytics.trackRequestEvent('ViewReceipt_Success', {
      status: paymentReceipt ? 'Success' : 'Failed',
      message: `Receipt content ${paymentReceipt ? '' : 'not '}available`,
    });
    // The server can answer without a receipt. The event above then has the status "Failed", the
    // user gets the general alert, and the caller gets no HTML to show.
    if (!paymentReceipt) this.ui.showAlert();
    return paymentReceipt;
  }

  /** Opens the receipt as a PDF. */
  downloadReceipt(payment: PaymentTransaction): Promise<void> {
    // The request starts at once, and the provider gets the promise rather than the finished file.
    // The promise resolves with undefined after a failure, which `fetchReceipt` has already dealt
    // with.
    return this.documents.openWhenReceived(this.fetchReceipt(payment), 'PaymentReceipt');
  }

  /** Sends the receipt to the payer by e-mail. */
  async sendReceipt({ oid: paymentId, transactionType, paidBy }: PaymentTransaction): Promise<void> {
    // `ask` doesn't encode values, so the address has to be encoded here. Otherwise a plus sign in
    // it could be read as a space.
    const query = { paymentId, transactionType, email: encodeURIComponent(paidBy) };
    const answer = await this.ask<{ paymentReceipt?: string }>(entries.SEND_TRANSACTION_RECEIPT, query, 'SendReceipt');
    if (answer.end !== 'answered') return this.tellRefusal(answer);
    // An answer without a status counts as "Failed". Only the exact word "Success" leads to the
    // message that the e-mail was sent.
    const { paymentReceipt: status = 'Failed' } = answer.value;
    const successMessage = status === 'Success' ? this.texts.getValue('paymentReceipts.sendReceipt.message') : '';
    this.analytics.trackRequestEvent('SendReceipt_Success', { successMessage, status });
    this.ui.showAlert(successMessage, 'common.OK');
  }

  private async fetchReceipt({ oid: paymentId, transactionType }: PaymentTransaction): Promise<Blob | undefined> {
    const query = { paymentId, transactionType, methodType: 'Download' };
    const entry = entries.DOWNLOAD_TRANSACTION_RECEIPT;
    // The two names differ in their first letter, so the request is logged as
    // "downloadReceipt_Req" but a refusal as "DownloadReceipt_Error".
    const answer = await this.ask<{ text?: string }>(entry, query, 'downloadReceipt', 'DownloadReceipt');
    if (answer.end !== 'answered') return this.tellRefusal(answer);
    this.analytics.trackRequestEvent('downloadReceipt_Success', { status: 'Success', action: 'Download_Receipt' });
    const receipt = pdf(answer.value.text);
    // The request succeeded, but its text may still not be a readable PDF. The user is told here,
    // since the provider just gets undefined.
    if (!receipt) this.ui.showAlert();
    return receipt;
  }

  /**
   * Joins the query as "name=value" pairs in the order of its properties, without encoding, so
   * callers must encode values that need it. Only a refusal is logged as an error. Other
   * unsuccessful ends, such as "offline", are passed on without an event.
   */
  private async ask<T>(
    entry: HttpServiceConfig,
    query: object,
    event: string,
    failureEvent = event,
  ): Promise<CallResult<T>> {
    this.analytics.trackRequestEvent(`${event}_Req`, query);
    const parameters = Object.entries(query).map(([name, value]) => `${name}=${value}`);
    const answer = await this.http.call<T>(entry, parameters.join('&'));
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(`${failureEvent}_Error`, failureParams(answer.failure));
    }
    return answer;
  }

  /**
   * Always returns undefined, so that callers can tell the user and leave in one statement. Ends
   * other than a refusal show nothing here.
   */
  private tellRefusal(answer: CallResult<unknown>): undefined {
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
  }
}

/** Decodes base64, with or without a "data:" prefix. Returns undefined if that fails. */
function pdf(received = ''): Blob | undefined {
  try {
    // Keeps what follows the first comma, so "data:application/pdf;base64,JVBERg==" becomes
    // "JVBERg==". Without a comma, `indexOf` gives -1 and the slice starts at 0, which keeps the
    // whole text. Base64 itself has no commas.
    const content = base64Content(received.slice(received.indexOf(',') + 1));
    return content ? new Blob([decodeBase64(content)], { type: 'application/pdf' }) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Replaces the list of payments with parameters for the named fields, which don't include the card
 * number or the payer's address. An empty or missing list is marked with "No Transactions"
 * instead.
 */
function transactionsEvent(answer: Transactions): object {
  const { transactionList, ...rest } = answer;
  const payments = listOf<PaymentTransaction>(transactionList);
  const none = payments.length ? {} : { transactionList: 'No Transactions' };
  const receipts = listParameters('receipt', payments, [
    ...(['oid', 'txRefNum', 'amount', 'cardTypeCode', 'processedBy'] as const),
    ...(['transactionType', 'transactionDate', 'plans'] as const),
  ]);
  return { ...rest, receiptsCount: answer.totalNoOfRecords, ...none, ...receipts };
}
