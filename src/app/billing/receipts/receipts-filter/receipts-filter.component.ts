/*
 * Lets the user put together a filter in signals that belong to the modal, and hands the result
 * over only on closing. The days start from the page's signal, the order and the card from the
 * filter passed in. A computed value joins the three, and both the reset button's state and the
 * returned filter are read from it, so they can't disagree.
 */
import { Component, computed, inject, input, linkedSignal, WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { usDate } from '../../../core/time/date-formats';
import { DayRange, lastDays } from '../../../core/time/day-range';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { DayRangeComponent } from '../../../kit/day-range/day-range.component';
import { ModalToolbarComponent } from '../../../kit/modal-toolbar/modal-toolbar.component';
import { OptionRowComponent } from '../../../kit/option-row/option-row.component';
import { cardTypeNames } from '../../../pricing/cards';
import { isUnfiltered, ReceiptFilter, unfiltered } from '../payment-transaction';

/** A modal to filter payments by date, order and card. Returns a `ReceiptFilter`, or undefined if the user cancels. */
@Component({
  selector: 'app-receipts-filter',
  imports: [DayRangeComponent, IonButton, IonContent, IonList, L10nPipe, ModalToolbarComponent, OptionRowComponent],
  templateUrl: './receipts-filter.component.html',
})
export class ReceiptsFilterComponent {
  private readonly dialog = inject(IonModalToken);

  readonly filter = input.required<ReceiptFilter>();
  /** The days to start with. The page remembers the days picked here, even if the filter isn't applied. */
  readonly selectedDateRange = input.required<WritableSignal<DayRange>>();

  /**
   * The first call reads the input and the second reads the signal inside it. Setting this copy
   * doesn't write to the page's signal, which is why a reset leaves the remembered days alone.
   */
  protected readonly days = linkedSignal(() => this.selectedDateRange()());
  protected readonly orderType = linkedSignal(() => this.filter().orderType);
  protected readonly cardType = linkedSignal(() => this.filter().cardType);

  private readonly chosen = computed(() => ({
    days: this.days(),
    orderType: this.orderType(),
    cardType: this.cardType(),
  }));
  /**
   * There is nothing to reset while the choice equals the default: the last 365 days, with "ALL"
   * for both order and card.
   */
  protected readonly isDisabledResetOption = computed(() => isUnfiltered(this.chosen()));

  /**
   * Three years of 365 days, so the user can go further back than the default year.
   */
  protected readonly limits = lastDays(1095);
  protected readonly orderTypes = orderTypes;
  /**
   * The keys of the table become the values sent to the server, and its names become the texts
   * shown.
   */
  protected readonly cardTypes = [all, ...Object.entries(cardTypeNames).map(([value, text]) => ({ text, value }))];
  protected readonly dashed = dashedDate;

  constructor() {
    closeOnMove();
  }

  /**
   * Works on the modal's copies and doesn't close it, so the default filter reaches the page only
   * once the user applies it.
   */
  protected resetFilterValues(): void {
    const { days, orderType, cardType } = unfiltered();
    this.days.set(days);
    this.orderType.set(orderType);
    this.cardType.set(cardType);
  }

  protected dismissFilterModal(): void {
    void this.dialog.dismiss(this.chosen());
  }
}

/**
 * `transactionsQuery` leaves out a parameter whose value is "ALL", so this value never reaches the
 * server.
 */
const all = { text: 'All', value: 'ALL' };
/**
 * The values are sent as the `plans` parameter. The one for both orders contains a comma and goes
 * out as "Membership%2CService%20Package".
 */
const orderTypes = [
  all,
  { text: 'Membership', value: 'Membership' },
  { text: 'Membership & Service Package', value: 'Membership,Service Package' },
  { text: 'Service Package', value: 'Service Package' },
  { text: 'Add-ons', value: 'Add-on' },
];

/** Formats "2024-03-05" as "03-05-2024". */
const dashedDate = (isoDay: string) => usDate(isoDay).replaceAll('/', '-');
