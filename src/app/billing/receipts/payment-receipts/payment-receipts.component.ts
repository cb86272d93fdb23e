/*
 * Shows card payments page by page and lets the user narrow them with a filter or open a receipt.
 * The filter lives in a signal that is read on each page request, so a change to it has to be
 * followed by a reload from the start. Tapping the filter button leads straight to the filter
 * dialog, or first to a small choice between editing and clearing if a filter is applied. Both
 * ways end in the same private method, which keeps the filter state consistent.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { lightFormat } from 'date-fns/lightFormat';
import { addIcons } from 'ionicons';
import { funnelOutline, receiptOutline } from 'ionicons/icons';
import { failureDetail } from '../../../core/http/failures';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { singly } from '../../../core/time/turns';
import { writtenMoment } from '../../../core/time/written-moment';
import { Arrivals } from '../../../core/ui/arrivals';
import { LazyPage, Modals } from '../../../core/ui/overlays/modals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { MoreRowsComponent } from '../../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../../kit/paged-list/no-rows.component';
import { pageAnswer, PageAnswer, PagedList, PageStart } from '../../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../../kit/refresher/refresher.component';
import { usDollars } from '../../../pricing/amounts';
import { cardTypeNames } from '../../../pricing/cards';
import { isUnfiltered, PAGE_SIZE, PaymentTransaction, ReceiptFilter, unfiltered } from '../payment-transaction';
import { ReceiptsService } from '../receipts.service';
import type { FilterChoice } from './filter-popover.component';

/**
 * The overlays are imported on demand, so their code isn't loaded with the list. That is also why
 * FilterChoice comes in as a type-only import.
 */
const filterPopover: LazyPage = () => import('./filter-popover.component').then((m) => m.FilterPopoverComponent);
const filterModal: LazyPage = () =>
  import('../receipts-filter/receipts-filter.component').then((m) => m.ReceiptsFilterComponent);
const receiptModal: LazyPage = () =>
  import('../view-receipt/view-receipt.component').then((m) => m.ViewReceiptComponent);

/** Lists a representative's card payments, newest first. A tap opens the receipt. */
@Component({
  selector: 'app-payment-receipts',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    RefresherComponent,
  ],
  templateUrl: './payment-receipts.component.html',
  styleUrl: './payment-receipts.component.scss',
})
export class PaymentReceiptsComponent {
  private readonly receipts = inject(ReceiptsService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);

  private readonly filter = signal(unfiltered());
  /** The days that the filter shows. Days that were picked but not applied are still there the next time. */
  private readonly selectedDateRange = signal(this.filter().days);
  /**
   * Decides whether a tap on the filter button offers to clear the filter or goes directly to the
   * dialog.
   */
  private readonly isAdvancedFilterApplied = signal(false);
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.getAllTransactions(at));
  /** The HTML that is shown in place of an empty list. */
  protected readonly errorContent = signal('');

  protected readonly usDollars = usDollars;

  private readonly once = singly();

  constructor() {
    addIcons({ funnelOutline, receiptOutline });
    // The first page is requested on construction, when the filter still lets everything through.
    void this.list.reload();
  }

  protected plans({ plans }: PaymentTransaction): string {
    // A text pattern replaces only the first match, so 'A,B' becomes 'A & B' and 'A,B,C' becomes
    // 'A & B,C'. The value has to be a string by the time a row is rendered.
    return plans.replace(',', ' & ');
  }
  protected createdOn({ createdOn }: PaymentTransaction): string {
    const created = writtenMoment(createdOn);
    // '2024-03-05' is shown as '03-05-2024'.
    return created ? lightFormat(created, 'MM-dd-yyyy') : '';
  }
  protected getCardType(cardTypeCode: string): string {
    return cardTypeNames[cardTypeCode] ?? 'NA';
  }

  protected async viewReceipt(paymentReceiptData: PaymentTransaction): Promise<void> {
    await this.once(async () => {
      // Taken before the request, so that the check afterwards can tell whether the user has moved
      // on in the meantime. Without it, a slow receipt could open over another page.
      const isHere = this.arrivals.stay();
      const htmlcontent = await this.receipts.viewReceipt(paymentReceiptData);
      if (htmlcontent && isHere()) await this.modals.open(receiptModal, { htmlcontent, paymentReceiptData });
    });
  }

  protected showFilterOptions(tap: Event): void {
    if (!this.isAdvancedFilterApplied()) return void this.showAdvancedFilterComponent();
    // The callback gets the value with which the popover was dismissed. Anything but 'edit' clears
    // the filter.
    this.ui.openPopover<FilterChoice>(filterPopover, tap, {}, undefined, (choice) => {
      if (choice === 'edit') void this.showAdvancedFilterComponent();
      else this.show(unfiltered());
    });
  }

  private async showAdvancedFilterComponent(): Promise<void> {
    const { filter, selectedDateRange } = this;
    const picked = await this.once(() =>
      this.modals.open<ReceiptFilter>(filterModal, { filter: filter(), selectedDateRange }),
    );
    // A dialog closed without a result leaves both the filter and the list alone.
    if (picked) this.show(picked);
  }

  /**
   * The one place where the filter changes. It is set before the reload because the request for
   * the first page reads it, and the picked days are brought back in line with it.
   */
  private show(filter: ReceiptFilter): void {
    this.filter.set(filter);
    this.selectedDateRange.set(filter.days);
    this.isAdvancedFilterApplied.set(!isUnfiltered(filter));
    void this.list.reload(true);
  }

  private async getAllTransactions({ page }: PageStart): Promise<PageAnswer<PaymentTransaction>> {
    const answer = await this.receipts.getAllTransactions(this.filter(), page);
    const reason = answer.end === 'refused' ? failureDetail(answer.failure) : '';
    // Set after every answer, even a successful one, because a successful answer can be empty too.
    // A refusal without details gets the same general text.
    this.errorContent.set(reason || 'No transaction found');
    return pageAnswer(answer);
  }
}
