import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonNote } from '@ionic/angular/ion-note';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { usDate } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { ActionSheets } from '../../core/ui/action-sheets';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { Pickers } from '../../kit/pickers';
import { BadgingStatus, badgingStatuses, DayRange, lastDays } from '../badging-events';

/** What the modal closes with, unless it was only closed. */
export interface BadgingFilter {
  selectedBadgingHistoryDateRange: DayRange;
  selectedBadgingStatus?: BadgingStatus;
}

const statuses = [{ value: 'ALL', text: 'badgingHistory.label.all' }, ...badgingStatuses] as const;

/** A modal in which hospital staff narrow badging events down to some of the last 30 days, and to one status. */
@Component({
  selector: 'app-badging-history-date-range-filter',
  imports: [IonButton, IonContent, IonItem, IonLabel, IonList, IonNote, L10nPipe, ModalToolbarComponent],
  template: `
    <app-modal-toolbar [title]="'common.filter' | l10n" />
    <ion-content>
      <p class="ion-padding-horizontal">{{ content() | l10n }}</p>
      <ion-list class="group" lines="full">
        <ion-item button detail (click)="pickDay('startTime')">
          <ion-label>{{ 'common.from' | l10n }}</ion-label>
          <ion-note slot="end" class="value">{{ usDate(days().startTime) }}</ion-note>
        </ion-item>
        <ion-item button detail (click)="pickDay('endTime')">
          <ion-label>{{ 'common.to' | l10n }}</ion-label>
          <ion-note slot="end" class="value">{{ usDate(days().endTime) }}</ion-note>
        </ion-item>
        @if (statusText(); as text) {
          <ion-item button detail (click)="pickStatus()">
            <ion-label>{{ 'badgingHistory.label.badgingStatus' | l10n }}</ion-label>
            <ion-note slot="end" class="value">{{ text | l10n }}</ion-note>
          </ion-item>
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
  private readonly pickers = inject(Pickers);
  private readonly sheets = inject(ActionSheets);
  private readonly texts = inject(LocalizationService);

  /** The key of the text that says what it is for. */
  readonly content = input('badgingHistory.label.dateRangeContent');
  readonly selectedBadgingHistoryDateRange = input.required<DayRange>();
  /** Without one, only the days are asked for. */
  readonly selectedBadgingStatus = input<BadgingStatus>();

  protected readonly days = linkedSignal(this.selectedBadgingHistoryDateRange);
  private readonly status = linkedSignal(this.selectedBadgingStatus);
  protected readonly statusText = computed(() => statuses.find(({ value }) => value === this.status())?.text);

  protected readonly usDate = usDate;

  private readonly limits = lastDays(30);
  private readonly once = singly();

  protected async pickDay(edge: keyof DayRange): Promise<void> {
    const days = this.days();
    const min = edge === 'startTime' ? this.limits.startTime : days.startTime;
    const max = edge === 'endTime' ? this.limits.endTime : days.endTime;
    const picked = await this.once(() => this.pickers.pickDate(days[edge], { min, max }));
    if (picked) this.days.set({ ...days, [edge]: picked });
  }

  protected async pickStatus(): Promise<void> {
    const header = this.texts.getValue('badgingHistory.label.badgingStatus');
    const options = statuses.map(({ text, value }) => ({ text: this.texts.getValue(text), value }));
    const picked = await this.once(() => this.sheets.choose<BadgingStatus>(header, options));
    if (picked) this.status.set(picked);
  }

  protected apply(): void {
    const selectedBadgingHistoryDateRange = this.days();
    const selectedBadgingStatus = this.status();
    void this.dialog.dismiss({ selectedBadgingHistoryDateRange, selectedBadgingStatus } satisfies BadgingFilter);
  }
}
