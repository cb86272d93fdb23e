/*
 * Takes an e-mail address, asks the server to send the reset message, and confirms it with an
 * alert that leads back to the login page. The input writes to a signal, the form checks that
 * signal against its rules, and a submission runs the request with the signal's current value. The
 * alert and the success event depend on the request ending as answered.
 */
import { Component, inject, signal } from '@angular/core';
import { form, FormField, FormRoot, minLength, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { resetEmail } from '../../kit/email-rules';

/** The page where the user asks for an e-mail with a link to set a new password. */
@Component({
  selector: 'app-forgot-password',
  imports: [BackToolbarComponent, FormField, FormRoot, IonButton, IonContent, IonInput, IonItem, IonList, L10nPipe],
  templateUrl: './forgot-password.page.html',
})
export class ForgotPasswordPage {
  private readonly http = inject(HttpService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * The form edits this signal directly, so the submission reads the address from here and not
   * from the form.
   */
  protected readonly entered = signal({ emailAddress: '' });
  protected readonly resetForm = form(
    this.entered,
    ({ emailAddress }) => {
      required(emailAddress);
      minLength(emailAddress, 6);
      validate(emailAddress, resetEmail);
    },
    { submission: { action: () => this.forgotPasswordSubmit() } },
  );

  constructor() {
    this.analytics.trackPageView('Forgot_password');
  }

  private async forgotPasswordSubmit(): Promise<void> {
    const userEmailAddress = encodeURIComponent(this.entered().emailAddress);
    this.analytics.trackRequestEvent('Forgot_Password_Request', { userEmailAddress });
    const entry = ServiceCatalogue.AUTH_LOGIN_SERVICES_CONFIG.FORGOT_PASSWORD;
    const end = await this.http.invokeService(entry, `ncv=&userEmailAddress=${userEmailAddress}`);
    // With any other end the method stops here: no success event, no alert, and the page stays
    // open with the address still entered.
    if (end !== 'answered') return;
    const checkYourEmail = this.texts.getValue('forgotPassword.label.checkYourEmail');
    this.analytics.trackSuccessEvent('Forgot_Password_Success', { userEmailAddress, message: checkYourEmail });
    this.ui.showConfirmAlert({
      subHeader: checkYourEmail,
      message: this.texts.getValue('forgotPassword.label.confirmationMessage2'),
      buttons: [
        {
          text: this.texts.getValue('forgotPassword.label.backToLogin'),
          // The page is left only when this button is tapped, not when the answer arrives.
          handler: () => void this.arrivals.open('/login', undefined, 'back'),
        },
      ],
    });
  }
}
