import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/**
 * A pop-up to pick a date or a time. It closes with "2024-03-05" or "14:07", with an empty text when the user has cleared
 * it, or with nothing when they leave it at what there is.
 */
@Component({
  selector: 'app-date-picker',
  imports: [IonButton, IonButtons, IonDatetime],
  template: `
    <ion-datetime
      #calendar
      role="group"
      [attr.aria-label]="presentation() === 'date' ? 'Date' : 'Time'"
      color="talmor-blue"
      locale="en-US"
      size="cover"
      [presentation]="presentation()"
      [value]="offered()"
      [min]="min()"
      [max]="max()"
      [isDateEnabled]="isOffered()"
      (ionChange)="pick($event.detail.value)"
    >
      <ion-buttons slot="buttons">
        <ion-button color="talmor-blue" (click)="calendar.cancel(true)">Cancel</ion-button>
        <div>
          @if (isClearable()) {
            <ion-button color="talmor-blue" (click)="calendar.reset()">Clear</ion-button>
          }
          <ion-button color="talmor-blue" (click)="calendar.confirm(true)">Apply</ion-button>
        </div>
      </ion-buttons>
    </ion-datetime>
  `,
  styles: `
    ion-datetime {
      --background: var(--ion-item-background);
      --background-rgb: 255, 255, 255;
    }
    ion-datetime::part(calendar-days-of-week) {
      color: var(--ion-color-talmor-text-grey);
    }
  `,
})
export class DatePickerComponent {
  private readonly dialog = inject(IonModalToken);

  readonly presentation = input.required<'date' | 'time'>();
  /** Empty when nothing has been picked yet. */
  readonly value = input.required<string>();
  /** The first and the last day. */
  readonly min = input<string>();
  readonly max = input<string>();
  /** Which of the days between them there are to pick. */
  readonly isOffered = input<(day: string) => boolean>(() => true);
  /** The user may also do without a date. */
  readonly isClearable = input(false);

  /** A day out of reach would be handed back by "Apply" as if it had been picked. */
  protected readonly offered = computed(() => {
    const [value, min, max] = [this.value(), this.min() ?? '', this.max() ?? '9'];
    return value && value >= min && value <= max && this.isOffered()(value) ? value : undefined;
  });

  protected pick(picked: string | string[] | null | undefined): void {
    // A whole stamp, or only the half of it that is picked.
    const [date, time] = /^(\d{4}-\d\d-\d\d)?T?(\d\d:\d\d)?/.exec(String(picked ?? ''))?.slice(1) ?? [];
    const value = this.presentation() === 'date' ? date : time;
    void this.dialog.dismiss(value ?? (this.isClearable() ? '' : undefined));
  }
}
