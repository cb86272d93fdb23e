/*
 * A search field with a back button, which leaves the searching to its parent. Each input event is
 * cleaned by `type` and written to the two-way bound `text`, and Enter emits `submitted` without a
 * value, so the parent reads the text from the binding.
 */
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

/** The search bar of the message center. */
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
    // If there is a text already, the bar reappears after a selection, and a keyboard would cover the results.
    afterNextRender(() => {
      // Ionic hands out the inner input through a promise, because the element may not be ready
      // when Angular has rendered.
      if (!this.text())
        void this.field()
          .getInputElement()
          .then((input) => input.focus());
    });
  }

  /** Phones insert curved apostrophes, but the names on the server have plain ones. */
  protected type({ value, event }: SearchbarInputEventDetail): void {
    const text = (value ?? '').replace(/[‘’]/g, "'");
    // The field is rewritten only if something was replaced, so ordinary typing does not disturb
    // it.
    if (text !== value && event) {
      const input = event.target as HTMLInputElement;
      // Read before the value is assigned, which moves the cursor. One character replaces one, so
      // the old position still fits: 2 in "O’Brien" is 2 in "O'Brien".
      const { selectionStart } = input;
      input.value = text;
      input.setSelectionRange(selectionStart, selectionStart);
    }
    // Set even if there is no event through which the field could be corrected, so a search uses
    // plain apostrophes in any case.
    this.text.set(text);
  }

  protected submit(input: EventTarget | null): void {
    // Closes the keyboard.
    (input as HTMLElement).blur();
    this.submitted.emit();
  }
}
