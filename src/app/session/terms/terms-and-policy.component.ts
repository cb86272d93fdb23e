/*
 * Walks the user through the documents with a counter, `saved`, from which the current document is
 * derived. `start()` resets the state of the page for a document, and `answer()` tracks the user's
 * choice, saves an agreement through `save()`, and then either advances the counter and starts
 * again or dismisses the modal. Declining a document or failing to save it ends the walk, so the
 * documents after it aren't shown.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { addCircleOutline, openOutline, removeCircleOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { EventsService } from '../../core/events/events.service';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PdfViewComponent } from '../../kit/pdf-view/pdf-view.component';
import { PricingService } from '../purchase/pricing.service';
import { outstandingDocuments, TermsAndPolicyResponse, TermsDocument } from './terms-and-policy';

/** Asks the user to read and accept the outstanding documents, one after the other. */
@Component({
  selector: 'app-terms-and-policy',
  imports: [
    IonButton,
    IonHeader,
    IonIcon,
    IonProgressBar,
    IonTitle,
    IonToolbar,
    L10nPipe,
    PdfViewComponent,
    SafeHtmlPipe,
  ],
  templateUrl: './terms-and-policy.component.html',
  styleUrl: './terms-and-policy.component.scss',
})
export class TermsAndPolicyComponent implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);
  private readonly analytics = inject(AnalyticsService);
  private readonly events = inject(EventsService);
  private readonly browser = inject(InAppBrowserService);

  readonly termsAndPolicyResponse = input.required<TermsAndPolicyResponse>();

  /**
   * How many documents have been saved while the page is open, and so also the index of the
   * current one.
   */
  private readonly saved = signal(0);
  /** In tenths, since steps with fractions would miss the limits. */
  private readonly zoom = signal(10);
  /**
   * Set from the first tap until the next document starts, so that a document is answered once.
   */
  private isAnswered = false;

  protected readonly scrollToEnd = signal(false);
  protected readonly pdfLoadCompleted = signal(false);
  protected readonly errorContent = signal('');

  /**
   * The response isn't changed by saving, so the list keeps its length and `saved` stays a valid
   * index into it.
   */
  private readonly documents = computed(() => outstandingDocuments(this.termsAndPolicyResponse()));
  /**
   * There must be at least one outstanding document when the page opens, since `start()` reads its
   * type at once.
   */
  protected readonly document = computed(() => this.documents()[this.saved()]!);
  /**
   * 12 tenths become a zoom of 1.2.
   */
  protected readonly pdfViewerZoomValue = computed(() => this.zoom() / 10);
  protected readonly showProgress = computed(() => !this.pdfLoadCompleted() && !this.errorContent());

  constructor() {
    addIcons({ addCircleOutline, openOutline, removeCircleOutline });
  }

  ngOnInit(): void {
    this.analytics.trackPageView('Supplier/TermsAndPolicy');
    // Not possible in the constructor, where the required input has no value yet.
    this.start();
  }

  /**
   * Ionic calls this when the modal closes, whether through an answer or because it was dismissed
   * in another way.
   */
  ionViewWillLeave(): void {
    this.events.publish('supplier:openHyperlink', false);
  }

  protected zoomIn(): void {
    // Goes from 10 to 50 in 20 steps of 2, which is a zoom from 1 to 5. Further presses change
    // nothing.
    this.zoom.update((tenths) => Math.min(tenths + 2, 50));
  }
  protected zoomOut(): void {
    this.zoom.update((tenths) => Math.max(tenths - 2, 10));
  }

  protected openPage(address: string): void {
    if (/^(https?|mailto|tel):/i.test(address)) this.browser.openURLInSysBrowser(address);
  }

  /** If the agreement can't be saved, the user still goes on, and the document is shown again another time. */
  protected async answer(isAgreed: boolean): Promise<void> {
    // Without this, a second tap during the save would send the agreement again and could advance
    // the counter twice.
    if (this.isAnswered) return;
    this.isAnswered = true;
    const document = this.document();
    this.pricing.track(`${document.type}_${isAgreed ? 'agreed' : 'notAgreed'}`, {
      ...this.user(),
      navigateTo: 'dismissTermsAndPolicyModal',
      isAcknowledgement: String(isAgreed),
    });
    // When the user declines, `save()` isn't called, and the modal closes below.
    const isSaved = isAgreed && (await this.save(document));
    // With two documents, the first save gives 0 + 1 < 2, so the second is shown. After that, 1 +
    // 1 < 2 is false and the modal closes.
    if (isSaved && this.saved() + 1 < this.documents().length) {
      // Has to come before `start()`, which tracks the landing event of the document that is then
      // current.
      this.saved.update((count) => count + 1);
      this.start();
    } else {
      // `isAnswered` stays true, so taps while the modal is closing have no effect.
      void this.dialog.dismiss();
    }
  }

  /**
   * Clears what the previous document has left behind. Otherwise the next one would count as
   * loaded and read to its end from the beginning.
   */
  private start(): void {
    this.isAnswered = false;
    this.scrollToEnd.set(false);
    this.pdfLoadCompleted.set(false);
    this.errorContent.set('');
    this.zoom.set(10);
    this.pricing.track(`${this.document().type}_Landing`, this.user());
  }

  /**
   * Resolves to true only if the server has answered. Being offline gives false without an event
   * of its own, and so does a refusal without a detail.
   */
  private async save({ version, type }: TermsDocument): Promise<boolean> {
    // Leaves out the address and the content, so the PDF isn't sent back to the server.
    const body = { version, type, acknowledged: true };
    const user = this.user();
    this.pricing.track('Save_TAP_Ack_Req', { ...user, ...body });
    const { SAVE_USER_TERMS_ACKNOWLEDGEMENT } = ServiceCatalogue.APP_TERMS_AND_AGREEMENT;
    const answer = await this.http.call(forUser(SAVE_USER_TERMS_ACKNOWLEDGEMENT, user.userOid), body);
    if (answer.end === 'answered') this.pricing.track('Save_TAP_Ack', { status: 'success', ...body });
    if (answer.end === 'refused' && failureDetail(answer.failure)) {
      this.pricing.track('Save_TAP_Ack_Error', { ...failureParams(answer.failure), ...body });
    }
    return answer.end === 'answered';
  }

  /**
   * Renames the profile's `oid` to `userOid`, the name used in the events. It is an empty string
   * if the profile has none.
   */
  private user() {
    const { userId, oid: userOid = '' } = this.profiles.getLoginUserProfile();
    return { userId, userOid };
  }
}
