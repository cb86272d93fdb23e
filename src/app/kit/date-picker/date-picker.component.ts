import { Component, inject, input } from '@angular/core';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';

/** A pop-up to pick a date or a time. It closes with "2024-03-05" or "14:07", or with nothing when the user cancels. */
@Component({
  selector: 'app-date-picker',
  imports: [IonDatetime],
  template: `
    <ion-datetime
      role="group"
      [attr.aria-label]="presentation() === 'date' ? 'Date' : 'Time'"
      color="talmor-blue"
      locale="en-US"
      size="cover"
      doneText="Apply"
      showDefaultButtons
      [presentation]="presentation()"
      [value]="value()"
      [min]="min()"
      [max]="max()"
      (ionChange)="pick($event.detail.value)"
    />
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
  readonly value = input.required<string>();
  /** The first and the last day. */
  readonly min = input<string>();
  readonly max = input<string>();

  protected pick(picked: string | string[] | null | undefined): void {
    // A whole stamp, or only the half of it that is picked.
    const [date, time] = /^(\d{4}-\d\d-\d\d)?T?(\d\d:\d\d)?/.exec(String(picked))?.slice(1) ?? [];
    void this.dialog.dismiss(this.presentation() === 'date' ? date : time);
  }
}
