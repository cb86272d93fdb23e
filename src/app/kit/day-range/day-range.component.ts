/*
 * Shows the two ends of a range of days and opens a date picker for the one that is tapped. The
 * range is a two-way model, so a picked day goes back to the parent, while the limits are only
 * read.
 */
import { Component, inject, input, model } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonNote } from '@ionic/angular/ion-note';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { usDate } from '../../core/time/date-formats';
import { DayRange } from '../../core/time/day-range';
import { singly } from '../../core/time/turns';
import { Pickers } from '../pickers';

/** Two rows of a list, for picking the first and the last day. */
@Component({
  selector: 'app-day-range',
  imports: [IonItem, IonLabel, IonNote, L10nPipe],
  template: `
    <ion-item button detail (click)="pickDay('startTime')">
      <ion-label>{{ 'common.from' | l10n }}</ion-label>
      <ion-note slot="end" class="value">{{ write()(days().startTime) }}</ion-note>
    </ion-item>
    <ion-item button detail (click)="pickDay('endTime')">
      <ion-label>{{ 'common.to' | l10n }}</ion-label>
      <ion-note slot="end" class="value">{{ write()(days().endTime) }}</ion-note>
    </ion-item>
  `,
})
export class DayRangeComponent {
  private readonly pickers = inject(Pickers);

  readonly days = model.required<DayRange>();
  readonly limits = input.required<DayRange>();
  /** Formats a day for display. */
  readonly write = input(usDate);

  private readonly once = singly();

  /** The limits keep the first day from coming after the last one. */
  protected async pickDay(edge: keyof DayRange): Promise<void> {
    const days = this.days();
    // Each end is limited by the other one. With limits from January 1 to December 31 and a range
    // from March 5 to March 10, the first day can be January 1 to March 10, and the last one March
    // 5 to December 31.
    const min = edge === 'startTime' ? this.limits().startTime : days.startTime;
    const max = edge === 'endTime' ? this.limits().endTime : days.endTime;
    const picked = await this.once(() => this.pickers.pickDate(days[edge], { min, max }));
    // Nothing changes without a picked day. The range is copied, as a signal ignores a `set` with
    // the same object.
    if (picked) this.days.set({ ...days, [edge]: picked });
  }
}
