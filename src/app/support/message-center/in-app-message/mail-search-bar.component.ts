import { afterNextRender, Component, model, output, viewChild } from '@angular/core';
import type { SearchbarInputEventDetail } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';

/** The bar in which the user says what to look for. */
@Component({
  selector: 'app-mail-search-bar',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonSearchbar, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start">
          <ion-button [attr.aria-label]="'common.back' | l10n" (click)="back.emit()">
            <ion-icon aria-hidden="true" slot="icon-only" name="chevron-back" />
          </ion-button>
        </ion-buttons>
        <ion-searchbar
          placeholder="Sender, Subject, Message"
          enterkeyhint="search"
          [value]="text()"
          (ionInput)="type($event.detail)"
          (keydown.enter)="submit($event.target)"
        />
      </ion-toolbar>
    </ion-header>
  `,
})
export class MailSearchBarComponent {
  readonly text = model.required<string>();

  readonly back = output();
  readonly submitted = output();

  private readonly field = viewChild.required(IonSearchbar);

  constructor() {
    addIcons({ chevronBack });
    // With a text it comes back from a selection, and a keyboard would cover what was found.
    afterNextRender(() => {
      if (!this.text())
        void this.field()
          .getInputElement()
          .then((input) => input.focus());
    });
  }

  /** Phones put curved apostrophes, which are in no name that the server knows. */
  protected type({ value, event }: SearchbarInputEventDetail): void {
    const text = (value ?? '').replace(/[‘’]/g, "'");
    if (text !== value && event) {
      const input = event.target as HTMLInputElement;
      const { selectionStart } = input;
      input.value = text;
      input.setSelectionRange(selectionStart, selectionStart);
    }
    this.text.set(text);
  }

  protected submit(input: EventTarget | null): void {
    // The keyboard goes.
    (input as HTMLElement).blur();
    this.submitted.emit();
  }
}
