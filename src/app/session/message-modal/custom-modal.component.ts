/*
 * Shows the modal for one message code and carries out what the user taps in it. The entry
 * computed from the two inputs names its actions as strings, and act calls the component method of
 * that name. Methods that leave the modal go through close, which blocks further actions and hands
 * a result to dismiss. Phone, mail, browser and store actions don't call close, so the modal stays
 * open behind them.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { checkmark, closeCircleOutline, lockClosed, warning } from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { CallNumberService } from '../../core/device/call-number.service';
import { EmailComposerService } from '../../core/device/email-composer.service';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import {
  ComplianceMessageDetails,
  MessageCode,
  MessageModalResult,
  MessageParameters,
} from '../../core/messages/messages';
import { OutsideLinksDirective } from '../../kit/outside-links.directive';
import { Device } from '../../platform/device';
import { CourseLaunchService } from '../purchase/course-launch.service';
import { PricingService } from '../purchase/pricing.service';
import { AfterPaymentService } from './after-payment.service';
import { MessageAction, messageEntry } from './message-entries';

/** One modal for all fixed messages, results and waiting screens. After a payment it also opens the next page. */
@Component({
  selector: 'app-custom-modal',
  imports: [
    IonButton,
    IonButtons,
    IonHeader,
    IonIcon,
    IonSpinner,
    IonTitle,
    IonToggle,
    IonToolbar,
    OutsideLinksDirective,
    SafeHtmlPipe,
  ],
  templateUrl: './custom-modal.component.html',
  styleUrl: './custom-modal.component.scss',
})
export class CustomModalComponent {
  private readonly dialog = inject(IonModalToken);
  private readonly pricing = inject(PricingService);
  private readonly courses = inject(CourseLaunchService);
  private readonly afterPayment = inject(AfterPaymentService);
  private readonly texts = inject(LocalizationService);
  private readonly device = inject(Device);
  private readonly dialer = inject(CallNumberService);
  private readonly mail = inject(EmailComposerService);
  private readonly inAppBrowser = inject(InAppBrowserService);
  private readonly browser = inject(ExternalBrowserService);

  readonly errorCode = input.required<MessageCode>();
  /**
   * The empty default lets the entry be computed for codes that need no parameters.
   */
  readonly parameters = input<MessageParameters>({});

  /** The course when the modal was opened: another page may clear or replace it meanwhile. */
  private readonly course = this.pricing.selectedCourse;
  /**
   * Set by close and not reset, so an instance that has begun to close accepts no further action.
   */
  private isLeaving = false;

  protected readonly hideSysMessage = signal(false);
  /**
   * Follows changes of the inputs, but not of the selected course, because course is a plain field
   * read once at creation.
   */
  protected readonly entry = computed(() => messageEntry(this.errorCode(), this.parameters(), this.course, this.texts));

  constructor() {
    addIcons({ checkmark, closeCircleOutline, lockClosed, warning });
  }

  /**
   * Calls the method without arguments, so a tap on 'close' dismisses with an undefined result.
   * The guard also covers the delayed call in showLaunchCourseConfirmation: if the user taps
   * "Launch Course Later" within those 500 ms, the timer does nothing and goOn isn't called twice.
   */
  protected act(action: MessageAction): void {
    if (!this.isLeaving) void this[action]();
  }

  protected close(result?: MessageModalResult): void {
    // Must come before dismiss, which isn't awaited: a second tap during the closing would
    // otherwise act again.
    this.isLeaving = true;
    void this.dialog.dismiss(result);
  }
  protected logout(): void {
    this.close({ goto: 'logout' });
  }
  protected openForgotPassUrl(): void {
    this.close({ goto: 'fp' });
  }
  protected openRegUI(): void {
    // A missing repOid is passed on as an empty string.
    const { repOid = '' } = this.parameters().message as Partial<ComplianceMessageDetails>;
    this.close({ errorCode: this.errorCode(), repOid });
  }
  protected closeSystemMessagePopup(): void {
    this.close({ goto: 'smessage', hideSysMessage: this.hideSysMessage() });
  }
  protected goToAccount(): void {
    this.close({ goto: 'account' });
    // Runs without waiting for the dismissal, and uses the course captured at opening rather than
    // the current selection.
    this.afterPayment.goOn(this.errorCode(), this.course);
  }

  /** If the user declines, the course stays in its list. After a failure, the user can try again. */
  protected async showLaunchCourseConfirmation(): Promise<void> {
    // Unlike the course, the add-on is read at the moment of the tap.
    const featureOid = this.pricing.addOnSelectedId$.value;
    // Without a course there is nothing to launch, which counts as declined and leads on to the
    // account. The spread adds featureOid to a copy, so the captured course stays unchanged for
    // goOn.
    const end = this.course ? await this.courses.launch({ ...this.course, featureOid }) : 'declined';
    // The browser takes about that long to appear, and the page then changes behind it.
    if (end === 'opened') setTimeout(() => this.act('goToAccount'), 500);
    else if (end !== 'failed') this.act('goToAccount');
  }

  protected callCustomerCare(): void {
    this.dialer.callAnyNumber(environment.contactUsPhoneNumber);
  }
  protected launchMail(): void {
    const { mobileSupportEmail, supportEmail } = environment;
    // Codes other than AUTO_LOGOUT get the general address, which is also the one
    // PAYING_REP_ERROR_MESSAGE shows as its link text.
    this.mail.launchEmailComposer(
      this.errorCode() === 'AUTO_LOGOUT' ? mobileSupportEmail : supportEmail,
      'Mobile Support',
    );
  }
  protected openMobileSupportWebUrl(): void {
    // encodeURI would escape an existing percent sign again, so the configured address has to be
    // unencoded.
    this.inAppBrowser.launchBrowser(encodeURI(environment.mobileSupportWebUrl), '_system', supportPageOptions);
  }
  protected goToUpdate(): void {
    const { androidAppStoreLink, iosAppStoreLink } = environment;
    // Any system other than 'android' gets the iOS link.
    this.browser.launchBrowser(this.device.os === 'android' ? androidAppStoreLink : iosAppStoreLink);
  }
}

const supportPageOptions =
  'location=no,clearcache=yes,clearsessioncache=yes,toolbar=yes,enableViewportScale=yes,hardwareback=no,hidden=yes';
