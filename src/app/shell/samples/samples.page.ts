/*
 * Calls the app's real services with fixed sample data, so that dialogs, toasts, covers, messages
 * and functions of the phone can be tried one by one. Lists of named entries hold the functions to
 * run, and small methods do the rest. What comes back goes two ways: a picture into a signal,
 * other answers into a toast through `say`. A message also depends on the course selected in the
 * pricing service, so that is set before the message opens.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonNote } from '@ionic/angular/ion-note';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { addIcons } from 'ionicons';
import { alarmOutline, checkmarkCircle, closeCircle, locationOutline, timeOutline } from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { CallNumberService } from '../../core/device/call-number.service';
import { CameraService } from '../../core/device/camera.service';
import { EmailComposerService } from '../../core/device/email-composer.service';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { TouchIdService } from '../../core/device/touch-id.service';
import { Messages } from '../../core/messages/messages';
import { getCourseAdditionalInformationMessage } from '../../core/profile/consents';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { sampleCourse, sampleMessages } from './sample-messages';

/** Shows every part of the design on one page, to compare and to try by hand. */
@Component({
  selector: 'app-samples',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonInput,
    IonItem,
    IonLabel,
    IonList,
    IonNote,
    IonSegment,
    IonSegmentButton,
    IonTextarea,
    IonToggle,
  ],
  templateUrl: './samples.page.html',
})
export class SamplesPage {
  private readonly ui = inject(UiHelperService);
  private readonly messages = inject(Messages);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly camera = inject(CameraService);
  private readonly dialer = inject(CallNumberService);
  private readonly mail = inject(EmailComposerService);
  private readonly inAppBrowser = inject(InAppBrowserService);
  private readonly browser = inject(ExternalBrowserService);
  private readonly touchId = inject(TouchIdService);

  /**
   * Both camera entries below write here, so a new picture replaces the one before.
   */
  protected readonly picture = signal('');
  /**
   * Each entry wraps its call in a function, so building the list uses nothing on the phone. The
   * two camera entries differ in the first argument: 1 for the camera, 0 for the photo library.
   */
  protected readonly phone = [
    { name: 'Camera', use: () => this.camera.getCameraPicture(1, (picture) => this.picture.set(picture)) },
    { name: 'Photo library', use: () => this.camera.getCameraPicture(0, (picture) => this.picture.set(picture)) },
    { name: 'Call', use: () => this.dialer.callAnyNumber(environment.contactUsPhoneNumber) },
    { name: 'Mail', use: () => this.mail.launchEmailComposer(environment.supportEmail) },
    { name: 'Page inside the app', use: () => this.inAppBrowser.launchBrowser(location.origin, '_blank') },
    { name: "The system's browser view", use: () => this.browser.launchBrowser(location.origin) },
    { name: 'Face or finger', use: () => this.touchId.show((result) => this.say(`Answer: ${result}`)) },
  ];

  /** Users can't close these, so this page does it after three seconds. */
  protected readonly coverings = [
    {
      name: 'Loading the profile',
      // These have to be arrow functions: `cover` takes them out of the entry and calls them on
      // their own, so a bare reference to the method would lose the service as its `this`.
      show: () => this.covers.showLoginStateLoading(),
      hide: () => this.covers.hideLoginStateLoading(),
    },
    { name: 'Locked', show: () => this.covers.showTouchIdLoading(), hide: () => this.covers.hideTouchIdLoading() },
    ...[`${location.origin}/login`, ''].map((maintenanceUrl) => ({
      name: maintenanceUrl ? "Maintenance, the operator's page" : 'Maintenance',
      // Each function keeps the address of its own round of the `map`, so the two entries open the
      // popup with different addresses.
      show: () => this.covers.showMaintenancePopup({ maintenanceUrl }),
      // Hiding needs no address, so it is the same for both entries.
      hide: () => this.covers.hideMaintenancePopup(),
    })),
  ];
  /**
   * `Object.keys` is typed as plain strings, hence the cast. Keys that are whole numbers come
   * first and in ascending order, wherever they stand in the record: 3499, 5096, 5132, 5142, 5143,
   * 5186, then the others as written.
   */
  protected readonly messageCodes = Object.keys(sampleMessages) as (keyof typeof sampleMessages)[];

  constructor() {
    // Icons are looked up by name at run time, so they must be registered before the template
    // shows one.
    addIcons({ alarmOutline, checkmarkCircle, closeCircle, locationOutline, timeOutline });
  }

  protected alert(): void {
    this.ui.showConfirmAlert({
      header: 'Alert',
      message: 'Service Temporarily Unavailable.\nPlease Try again later.',
      buttons: ['Cancel', 'Ok'],
    });
  }

  /**
   * The text is built by the same function that the app's profile code offers, here for a course
   * that expires after 30 days.
   */
  protected consent(): void {
    const message = getCourseAdditionalInformationMessage({ expiryDays: 30 });
    this.ui.showConfirmAlert({ header: 'HIPAA Training', message, buttons: ['Cancel', 'Confirm'] });
  }

  /**
   * The two seconds of waiting take the place of a request.
   */
  protected loader(): void {
    void this.ui.whileLoading(() => wait(2000));
  }

  protected say(message: string): void {
    this.ui.showToast({ message, duration: 2000 });
  }

  protected tooltip(tap: Event): void {
    this.ui.showTooltipPopover(tap, { tooltipData: 'This document is being verified by the hospital.' }, 'top');
  }

  protected cover({ show, hide }: { show: () => void; hide: () => void }): void {
    show();
    // The timer calls the `hide` of the same entry, so each covering is removed by its own
    // counterpart, without a tap.
    setTimeout(hide, 3000);
  }

  protected openAssistant(): void {
    void this.arrivals.open('/talmor-aurevo-ai');
  }

  protected async message(code: keyof typeof sampleMessages): Promise<void> {
    // Set anew for every message, so that no course is left over from the one before:
    // COURSE_PAYMENT_SUCCESS and DOCUMENT_COURSE_PAYMENT_SUCCESS select the sample course,
    // PAYMENT_SUCCESS resets it to null.
    this.pricing.selectedCourse = code.includes('COURSE') ? sampleCourse : null;
    const result = await this.messages.openMessage(code, sampleMessages[code]);
    // `JSON.stringify(undefined)` gives undefined instead of a text, so a message without a result
    // is shown as "none". A result of null is shown as "null".
    this.say(`Answer: ${JSON.stringify(result) ?? 'none'}`);
  }
}
