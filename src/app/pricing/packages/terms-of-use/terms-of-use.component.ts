/*
 * Shows the terms in a modal and returns the user's decision to whoever opened it. The HTML comes
 * in as an input, the template displays it, and dismissTermsOfUseModal closes the modal with an
 * answer or with undefined. Opening it and deciding are both reported to analytics, together with
 * the user's ids.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { EventsService } from '../../../core/events/events.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { TextToReadComponent } from '../../../kit/text-to-read/text-to-read.component';
import { PricingService } from '../../../session/purchase/pricing.service';

/** What the modal returns if the user agrees. It returns undefined otherwise. */
export interface TermsAnswer {
  goto: 'termsOfUseAgreed';
  isAgreedTerms: true;
}

/** Asks the user to read the terms of the service packages and to agree to them. */
@Component({
  selector: 'app-terms-of-use',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, L10nPipe, TextToReadComponent],
  templateUrl: './terms-of-use.component.html',
  styleUrl: './terms-of-use.component.scss',
})
export class TermsOfUseComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly events = inject(EventsService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);

  readonly htmlcontent = input.required<string>();

  /**
   * Can be read only once the view exists; a required query throws before that.
   */
  private readonly text = viewChild.required(TextToReadComponent);

  constructor() {
    addIcons({ arrowBack });
    closeOnMove();
    inject(AnalyticsService).trackPageView('Supplier/PackageServiceTerms');
    // The field initializers have run by now, so track can already use the injected services.
    this.track('Package_ServiceTerms_Landing');
  }

  /**
   * Ionic calls this when the modal has finished entering, so the text component is in place by
   * then.
   */
  ionViewDidEnter(): void {
    this.text().check();
  }

  ionViewWillLeave(): void {
    this.events.publish('supplier:openHyperlink', false);
  }

  protected dismissTermsOfUseModal(isAgreed: boolean): void {
    this.track(`serviceterms_${isAgreed ? 'agreed' : 'notAgreed'}`, {
      navigateTo: 'dismissTermsOfUseModal',
      isAgreedTerms: String(isAgreed),
    });
    // The answer is built in both cases but handed over only on agreement. PackageTexts reads a
    // missing answer as a no, so closing the modal in another way without data also counts as not
    // agreed.
    const answer: TermsAnswer = { goto: 'termsOfUseAgreed', isAgreedTerms: true };
    void this.dialog.dismiss(isAgreed ? answer : undefined);
  }

  private track(action: string, parameters: object = {}): void {
    const { userId, oid: userOid } = this.profiles.getLoginUserProfile();
    // The profile is read anew for each event. The parameters come last, so they would win over
    // the ids if a key were the same.
    this.pricing.track(action, { userId, userOid, ...parameters });
  }
}
