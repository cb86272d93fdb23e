import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';

/**
 * A pop-up to pick a date or a time. It closes with "2024-03-05" or "14:07", with an empty text if the user clears the
 * value, or with undefined if they cancel.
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
    :host {
      /* On a phone held sideways, the buttons are below the edge. */
      overflow-y: auto;
    }
    ion-datetime {
      flex-shrink: 0;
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
  /** Empty if nothing has been picked yet. */
  readonly value = input.required<string>();
  /** The first day. `max` is the last one. */
  readonly min = input<string>();
  readonly max = input<string>();
  /** Whether a day between them can be picked. */
  readonly isOffered = input<(day: string) => boolean>(() => true);
  /** Whether the user can clear the date. */
  readonly isClearable = input(false);

  /** Left out if it can't be picked: "Apply" would return it as if the user had picked it. */
  protected readonly offered = computed(() => this.ifOffered(this.value()));

  constructor() {
    closeOnMove(true);
  }

  protected pick(picked: string | string[] | null | undefined): void {
    // The value is a whole timestamp, or only its date or time.
    const [date, time] = /^(\d{4}-\d\d-\d\d)?T?(\d\d:\d\d)?/.exec(String(picked ?? ''))?.slice(1) ?? [];
    const value = this.presentation() === 'date' ? date : time;
    const none = this.isClearable() ? '' : undefined;
    // If the user has chosen another month by its name, the same day is marked there, even if it can't be picked.
    void this.dialog.dismiss(value ? this.ifOffered(value) : none);
  }

  private ifOffered(value: string): string | undefined {
    const [min, max] = [this.min() ?? '', this.max() ?? '9'];
    return value && value >= min && value <= max && this.isOffered()(value) ? value : undefined;
  }
}
