/*
 * Works on local copies of the inputs while the user edits. Both inputs feed linked signals, the
 * day range and the status row change those signals, and Apply closes the dialog with their
 * current values as one result. Nothing goes back to the caller before that, so closing the modal
 * in another way leaves the caller's filter as it was.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { DayRange, lastDays } from '../../core/time/day-range';
import { DayRangeComponent } from '../../kit/day-range/day-range.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { OptionRowComponent } from '../../kit/option-row/option-row.component';
import { BadgingStatus, badgingStatuses } from '../badging-events';

/** The result of the modal, unless the user cancels. */
export interface BadgingFilter {
  selectedBadgingHistoryDateRange: DayRange;
  selectedBadgingStatus?: BadgingStatus;
}

/**
 * The 'ALL' row is a real, non-empty value. Choosing it therefore keeps the status row on screen,
 * which an undefined status would hide.
 */
const statuses = [{ value: 'ALL', text: 'badgingHistory.label.all' }, ...badgingStatuses] as const;

/** A modal in which hospital staff filter badging events by status and by day, within the last 30 days. */
@Component({
  selector: 'app-badging-history-date-range-filter',
  imports: [DayRangeComponent, IonButton, IonContent, IonList, L10nPipe, ModalToolbarComponent, OptionRowComponent],
  template: `
    <app-modal-toolbar [title]="'common.filter' | l10n" />
    <ion-content>
      <p class="ion-padding-horizontal">{{ content() | l10n }}</p>
      <ion-list class="group" lines="full">
        <app-day-range [limits]="limits" [(days)]="days" />
        @if (status(); as chosen) {
          <app-option-row
            [label]="'badgingHistory.label.badgingStatus' | l10n"
            [options]="statuses"
            [value]="chosen"
            (valueChange)="status.set($event)"
          />
        }
      </ion-list>
      <div class="ion-padding-horizontal">
        <ion-button expand="block" (click)="apply()">{{ 'common.apply' | l10n }}</ion-button>
      </div>
    </ion-content>
  `,
})
export class BadgingHistoryDateRangeFilterModal {
  private readonly dialog = inject(IonModalToken);
  private readonly texts = inject(LocalizationService);

  /** The key of the introductory text. */
  readonly content = input('badgingHistory.label.dateRangeContent');
  readonly selectedBadgingHistoryDateRange = input.required<DayRange>();
  /** Without a status, the modal only offers the days. */
  readonly selectedBadgingStatus = input<BadgingStatus>();

  /**
   * A linked signal starts from the input, can be overwritten by the user, and starts over if the
   * input changes. It reads the required input only when it is itself first read, by which time
   * the input has been set.
   */
  protected readonly days = linkedSignal(this.selectedBadgingHistoryDateRange);
  protected readonly status = linkedSignal(this.selectedBadgingStatus);

  /**
   * Worked out once when the modal is created, so the limits stay fixed while it is open.
   */
  protected readonly limits = lastDays(30);
  /**
   * The texts are also looked up once, and this initializer needs the texts field above it to be
   * set already.
   */
  protected readonly statuses = statuses.map(({ text, value }) => ({ text: this.texts.getValue(text), value }));

  protected apply(): void {
    const selectedBadgingHistoryDateRange = this.days();
    const selectedBadgingStatus = this.status();
    // Without a status input, the result carries undefined as its status.
    void this.dialog.dismiss({ selectedBadgingHistoryDateRange, selectedBadgingStatus } satisfies BadgingFilter);
  }
}
