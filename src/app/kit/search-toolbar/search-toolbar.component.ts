/*
 * Shares the typed text with the page through `text`, and emits `searched` on a tap of the button
 * or on Enter. The page does the searching itself. Typing reaches `text` through `ionInput`, while
 * `enter` reads the field directly.
 */
import { Component, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** A search bar under the title: `<app-search-toolbar [(text)]="text" [canSearch]="…" (searched)="…" />`. */
@Component({
  selector: 'app-search-toolbar',
  imports: [IonButton, IonButtons, IonSearchbar, IonToolbar, L10nPipe],
  template: `
    <ion-toolbar color="talmor-blue">
      <ion-searchbar
        enterkeyhint="search"
        [debounce]="1"
        [placeholder]="'common.search' | l10n"
        [value]="text()"
        (ionInput)="text.set($event.detail.value ?? '')"
        (keydown.enter)="enter($event)"
      />
      <ion-buttons slot="end">
        <ion-button color="white" [disabled]="!canSearch()" (click)="searched.emit()">
          {{ 'common.search' | l10n }}
        </ion-button>
      </ion-buttons>
    </ion-toolbar>
  `,
  styles: `
    /* Covers the line under the title. */
    :host {
      z-index: 11;
      margin-top: -1px;
    }
  `,
})
export class SearchToolbarComponent {
  readonly text = model.required<string>();
  readonly canSearch = input.required<boolean>();

  readonly searched = output();

  protected enter(key: Event): void {
    // The event bubbles up from the native input inside `ion-searchbar`, so the target has the
    // current `value` and can lose the focus.
    const field = key.target as HTMLInputElement;
    // The last `ionInput` event may not have come yet.
    this.text.set(field.value);
    // Otherwise the keyboard opens again when the loader closes.
    field.blur();
    // Comes after `text.set`, so that a page that searches at once reads the whole text: "north",
    // even if `text` was still "nort" when Enter was pressed.
    this.searched.emit();
  }
}
