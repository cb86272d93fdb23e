/*
 * Signs the user in, either from the form or with credentials left by a sign-up on the web. On
 * arrival it shows any reason for a forced sign-out, waits for the app's start to finish, and then
 * looks for those credentials; if there are none, it shows the form. Both ways meet in one method,
 * which requests the grant and passes an answered one to the completion service, or explains a
 * refusal. Whatever happens, that method ends with the cover gone and the form visible.
 */
import { Component, DestroyRef, inject, injectAsync, signal } from '@angular/core';
import { form, FormField, FormRoot, minLength, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { TouchIdService } from '../../core/device/touch-id.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { MessageCode, Messages } from '../../core/messages/messages';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { loginEmail } from '../../kit/email-rules';
import { StartUp } from '../start/start-up';
import { autoLoginCredentials } from './auto-login';
import { Credentials, PasswordGrant } from './password-grant';

/** The sign-in page. After a sign-up on the web, it signs the user in without the form. */
@Component({
  selector: 'app-login',
  imports: [
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonHeader,
    IonInput,
    IonItem,
    IonList,
    IonTitle,
    IonToggle,
    IonToolbar,
    L10nPipe,
  ],
  templateUrl: './login.page.html',
  styleUrl: './login.page.scss',
})
export class LoginPage {
  private readonly startUp = inject(StartUp);
  private readonly grant = inject(PasswordGrant);
  /**
   * A dynamic import, so the code that runs after a successful sign-in is not part of this page's
   * own bundle. Call the function and await it to get the service.
   */
  private readonly completion = injectAsync(() => import('./sign-in-completion').then((m) => m.SignInCompletion));
  private readonly touchId = inject(TouchIdService);
  private readonly storage = inject(StorageService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly arrivals = inject(Arrivals);
  private readonly messages = inject(Messages);
  /**
   * Loaded on demand as well, because the error texts are needed only after a failure.
   */
  private readonly errors = injectAsync(() =>
    import('../../core/messages/error-constants').then((m) => m.ErrorConstants),
  );
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** False while the app starts, and while it signs the user in after a sign-up. */
  protected readonly showLoginForm = signal(false);
  /**
   * Stays false until the check in the constructor reports that the device has the feature.
   */
  protected readonly isTouchIdDevice = signal(false);
  /**
   * The user's choice. It is passed on with the sign-in when the grant is answered.
   */
  protected readonly isEnableTouchId = signal(false);
  protected readonly entered = signal({
    emailAddress: '',
    password: '',
    forceIntro: false,
    forceUpdate: false,
    loginAsProvider: false,
  });
  protected readonly loginForm = form(
    this.entered,
    ({ emailAddress, password }) => {
      // Both fields need at least six characters, and the address must also pass the e-mail rule
      // below.
      for (const field of [emailAddress, password]) {
        required(field);
        minLength(field, 6);
      }
      validate(emailAddress, loginEmail);
    },
    { submission: { action: () => this.authenticateUser() } },
  );

  protected readonly environment = environment;
  protected readonly fullYear = new Date().getFullYear();

  constructor() {
    this.analytics.trackPageView('Login');
    this.touchId.check((isAvailable) => this.isTouchIdDevice.set(isAvailable));
    // A choice that was never stored counts as off.
    void this.storage.getItem('user_touchid').then((choice) => this.isEnableTouchId.set(choice === true));
    const touchIdWords = this.events.subscribe('user:touchid', (word) => {
      // Any non-empty word switches the choice off, and 'hideToggle' also makes the device count
      // as one without the feature.
      if (word) this.isEnableTouchId.set(false);
      if (word === 'hideToggle') this.isTouchIdDevice.set(false);
    });
    // The events service can outlive this page, so without this the handler would go on setting
    // the signals of a destroyed page.
    inject(DestroyRef).onDestroy(() => touchIdWords.unsubscribe());
    whenEntered(() => this.arrive());
  }

  protected enableTouchAuth(isOn: boolean): void {
    this.isEnableTouchId.set(isOn);
    // Only switching off is stored here. Switching on stays in the signal and reaches the
    // completion service with the next sign-in.
    if (!isOn) void this.storage.setItem('user_touchid', false);
    const name = isOn ? 'Enabled' : 'Disabled';
    this.analytics.trackRequestEvent(`TouchID_Login_${name}`, { status: `TouchID ${name}` });
  }
  protected redirectForgotPassword(): void {
    void this.arrivals.open('/forgot-password');
  }
  protected openRegistration(): void {
    const inAppBrowserURL = environment.webAppRegUIRegistrationUrl;
    void this.arrivals.open('/supplier-register', { inAppBrowserURL }, 'root');
  }

  /** Called when the page opens, and also when a sign-out leads here while it is already open. */
  private arrive(): void {
    // Without data for this arrival both values are undefined, and the page goes straight on to
    // its preparation.
    const { errorCode, autoLogOut } = this.arrivals.take<{ errorCode: string; autoLogOut: boolean }>() ?? {};
    // Not awaited, so the message can appear while the page is still waiting for the app's start.
    if (errorCode) void this.showAutoLogoutErrorAlert(errorCode, autoLogOut);
    void this.prepare();
  }

  private async authenticateUser(): Promise<void> {
    const { emailAddress, password, loginAsProvider } = this.entered();
    // The canned address replaces the typed one only if MOCK is set and the user chose to sign in
    // as a provider. The analytics event below still reports the typed address.
    const username = encodeURIComponent(MOCK && loginAsProvider ? cannedStaff : emailAddress);
    this.analytics.trackRequestEvent('Login_Request', {
      login_username: encodeURIComponent(emailAddress),
      source: 'Mobile',
    });
    // The user id stays readable for the form and the stored data, while the name and the password
    // are encoded for the request.
    await this.signIn({ userId: emailAddress, username, password: encodeURIComponent(password) }, false);
  }

  private async prepare(): Promise<void> {
    // The check below is only meaningful once the start has finished, because until then it may
    // still open another page.
    await this.startUp.isOver;
    // The app's start has already taken the user to another page.
    if (!this.arrivals.url().startsWith('/login')) return;
    // Offers the last known user id as the address, or an empty field if there is none.
    this.enter((await this.storage.getItem<string>('user_id')) ?? '');
    // The read is started before the removal and awaited after it, so the entry is already gone
    // when its content is used.
    const handOff = this.storage.getItem<string>('autoLoginDetails');
    // It contains a password and is only needed once, so it is removed right after reading.
    await this.storage.checkAndClear('autoLoginDetails');
    const credentials = autoLoginCredentials((await handOff) ?? '');
    if (credentials) await this.validateAutoLogin(credentials);
    else this.showLoginForm.set(true);
  }

  private async validateAutoLogin(credentials: Credentials): Promise<void> {
    // The form may be visible from an earlier visit, as this also runs when a sign-out leads back
    // to the open page.
    this.showLoginForm.set(false);
    this.covers.showLoginStateLoading();
    // The intro page reads this flag later to choose the landing page for a new sign-up.
    void this.storage.setItem('isFromRegUI_IAB', true);
    // Puts the decoded address in the form, so that it is already there if this sign-in fails.
    this.enter(credentials.userId);
    this.analytics.trackRequestEvent('autoLoginRequest', {
      login_username: credentials.username,
      source: 'RegUI_IAB',
      loaderStartTime: Date.now(),
    });
    await this.signIn(credentials, true);
  }

  private async signIn(credentials: Credentials, fromSignUp: boolean): Promise<void> {
    const { userId } = credentials;
    try {
      const answer = await this.grant.request(credentials, !fromSignUp);
      // Awaited so that the error texts have loaded before the form comes back.
      if (answer.end === 'refused') await this.loginErrorCallBack(answer.failure as string, userId);
      // A refusal has been dealt with above, and any other end stops here without a message from
      // this page.
      if (answer.end !== 'answered') return;
      // Read after the answer has come, so these are the switches as they are now, not as they
      // were on submission. After a sign-up the form was hidden, and they keep their last values.
      const { forceIntro, forceUpdate } = this.entered();
      const signIn = { userId, fromSignUp, biometric: this.isEnableTouchId(), forceIntro, forceUpdate };
      await (await this.completion()).complete(signIn);
    } finally {
      // Whatever the result, the user needs the form when they come back here.
      this.covers.hideLoginStateLoading();
      // This also runs after a successful sign-in, because the page may still exist when the user
      // signs out later.
      this.showLoginForm.set(true);
    }
  }

  private async loginErrorCallBack(code: string, userId: string): Promise<void> {
    this.analytics.trackSuccessEvent('Login_Failure', {
      login_error_user_id: encodeURIComponent(userId),
      login_error_message: code,
    });
    // This code clears the password but keeps the address for another try. The next three leave
    // the form as it is and open a modal whose callback leads to the forgotten-password page. Any
    // other code is only reported to analytics.
    if (code === 'SSOP_001') {
      this.enter(userId);
      this.ui.showAlert((await this.errors()).handleError(code));
    } else if (['SSOP_002', 'SSOP_003', 'SSOP_004'].includes(code)) {
      this.ui.openModal(code as MessageCode, () => this.redirectForgotPassword());
    }
  }

  /** Tells the user why they were signed out. Modals that were open then may still cover this page. */
  private async showAutoLogoutErrorAlert(errorCode: string, autoLogOut = false): Promise<void> {
    // An automatic sign-out has a message of its own, so the error code is not looked up.
    if (autoLogOut) {
      void this.messages.openMessage('AUTO_LOGOUT');
      return;
    }
    const alert = {
      header: this.texts.getValue('common.alert'),
      message: (await this.errors()).handleError(errorCode) || this.texts.getValue('common.somethingWentWrong.message'),
    };
    // Closing the overlays waits for the OK, since the alert itself is one of them.
    this.ui.showBasicAlertWithReturnFn(alert, this.texts.getValue('common.OK'), () => void this.ui.closeTopOverlays());
  }

  private enter(emailAddress: string): void {
    // Clears the password each time, so an old one never stays beside a new address. The three
    // switches keep their values.
    this.entered.update((entered) => ({ ...entered, emailAddress, password: '' }));
  }
}

/** The address that signs in as hospital staff when the replies are canned. */
const cannedStaff = 'sam.whitaker@northfield.example';
