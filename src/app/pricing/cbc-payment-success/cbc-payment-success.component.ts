/*
 * Tells the buyer in a dialog that the background check is paid and what to do next. It takes no
 * inputs and loads nothing: the texts come from the localization pipe, and the only action is the
 * button in the footer, which closes the dialog. Whatever follows is up to the code that opened
 * it.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { checkmarkCircle } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** Confirms that a background check is paid, and tells what comes next. */
@Component({
  selector: 'app-cbc-payment-success',
  imports: [IonButton, IonContent, IonFooter, IonHeader, IonIcon, IonTitle, IonToolbar, L10nPipe],
  template: `
    <ion-header>
      <ion-toolbar color="talmor-blue">
        <ion-title role="heading" aria-level="1" size="small">{{
          'cbc.label.criminalBackgroundCheck' | l10n
        }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding">
      <h2>
        {{ 'cbc.paymentSuccessPopup.title' | l10n }}
        <ion-icon aria-hidden="true" name="checkmark-circle" color="talmor-green" />
      </h2>
      <p>{{ 'cbc.paymentSuccessPopup.info' | l10n }}</p>
      <h3>{{ 'whats.next.label' | l10n }}</h3>
      <ul>
        <li>{{ 'cbc.paymentSuccessPopup.whatsNextInfo' | l10n }}</li>
        <li>{{ 'cbc.paymentSuccessPopup.clickContinueLbl' | l10n }}</li>
      </ul>
    </ion-content>
    <ion-footer>
      <ion-button expand="block" (click)="dismissModal()">{{ 'common.continue' | l10n }}</ion-button>
    </ion-footer>
  `,
  styles: `
    h2 {
      display: flex;
      align-items: center;
      gap: 8px;
      font-size: 1.25rem;
      font-weight: 600;
    }
    h3 {
      font-size: 1.0625rem;
      font-weight: 600;
    }
    p,
    li {
      line-height: 1.5;
    }
    ul {
      padding-inline-start: 20px;
    }
    li + li {
      margin-top: 8px;
    }
  `,
})
export class CbcPaymentSuccessComponent {
  /**
   * The dialog around this component. `inject` throws if nothing provides the token, so the
   * component can't be placed in an ordinary page.
   */
  private readonly dialog = inject(IonModalToken);

  constructor() {
    // The template asks for "checkmark-circle"; Ionicons registers the camel-case key under that
    // name too.
    addIcons({ checkmarkCircle });
  }

  protected dismissModal(): void {
    // No data or role is handed over, so the opener learns only that the dialog was closed.
    // `dismiss` returns a promise, and `void` marks that nothing here waits for it.
    void this.dialog.dismiss();
  }
}
