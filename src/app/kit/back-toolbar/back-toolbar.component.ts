import { afterRenderEffect, Component, ElementRef, inject, input, output } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { focusTitle } from '../../core/ui/focus-title';

/**
 * The header of a page that was opened over another one. "Back" returns to the page before, or the page handles it
 * itself. A page can add its own `ion-buttons`.
 */
@Component({
  selector: 'app-back-toolbar',
  imports: [IonBackButton, IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-buttons slot="start">
          @if (defaultHref()) {
            <ion-back-button [defaultHref]="defaultHref()" [text]="'common.back' | l10n" />
          } @else {
            <ion-button (click)="back.emit()">
              <ion-icon aria-hidden="true" name="chevron-back" />
              {{ 'common.back' | l10n }}
            </ion-button>
          }
        </ion-buttons>
        @if (title()) {
          <ion-title role="heading" aria-level="1" size="small">
            <span>{{ title() }}</span>
          </ion-title>
        }
        <ng-content />
      </ion-toolbar>
    </ion-header>
  `,
  // Only a title of size "small" wraps. It is centred, with as much room on its other side as "Back" takes.
  styles: `
    ion-title {
      padding: 4px 70px 4px 4px;
    }
    :host:has([slot='end']) ion-title {
      padding-right: 4px;
    }
    /* The names of some requirements are whole paragraphs. */
    span {
      display: -webkit-box;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 3;
      overflow: hidden;
    }
    /* Looks like Ionic's own back button. */
    ion-buttons ion-button {
      --padding-start: 0;
      font-weight: 400;
    }
    ion-icon {
      margin: 0 1px 0 -6px;
      font-size: 1.6em;
    }
  `,
})
export class BackToolbarComponent {
  readonly title = input.required<string>();
  /** Where "Back" leads if the user didn't come from another page. Without it, the page gets `back` events instead. */
  readonly defaultHref = input('');

  readonly back = output();

  constructor() {
    addIcons({ chevronBack });
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    let shown: string | undefined;
    afterRenderEffect(() => {
      // A new title means a new step, which may have replaced the button that had the focus.
      if (shown !== undefined && document.activeElement === document.body) focusTitle(nativeElement);
      shown = this.title();
    });
  }
}
