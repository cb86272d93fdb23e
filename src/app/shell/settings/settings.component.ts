/*
 * Draws the settings rows and carries out what the user picks there. The constructor takes a
 * snapshot of the profile and asks the phone and the storage for the lock settings, and the
 * signals take in the answers as they arrive. From then on, each row calls a handler that opens a
 * page, switches a lock, resets stored visits or ends the session. The two lock handlers receive
 * the toggle element itself, because its final position depends on an answer that comes after the
 * tap. Deleting the profile ends in the same sign-out as logging out.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { SqlService } from '../../badging/stored/sql.service';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { BiometricResult, TouchIdService } from '../../core/device/touch-id.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { userInView } from '../../core/profile/user-in-view';
import { StorageService } from '../../core/storage/storage.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { turn } from '../../kit/turn';
import { Kiosks } from '../../provider/kiosks/kiosks';
import { defaultLocation } from '../../provider/location-picker/badging-location';
import { LocationPicker } from '../../provider/location-picker/location-picker';
import { PushRegistrationService } from '../../session/push-registration.service';
import { SignOutService } from '../../session/sign-out.service';
import { PasscodeLock } from '../passcode/passcode-lock';
import { ProfileDeletion } from './profile-deletion';

/** The settings page of all users. Each kind of user sees only their own rows. */
@Component({
  selector: 'app-settings',
  imports: [IonButton, IonContent, IonIcon, IonItem, IonLabel, IonList, IonToggle, L10nPipe, ToolbarComponent],
  templateUrl: './settings.component.html',
  styleUrl: './settings.component.scss',
})
export class SettingsComponent {
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly touchId = inject(TouchIdService);
  private readonly passcode = inject(PasscodeLock);
  private readonly kiosks = inject(Kiosks);
  private readonly locations = inject(LocationPicker);
  private readonly deletion = inject(ProfileDeletion);
  private readonly sql = inject(SqlService);
  private readonly signOut = inject(SignOutService);
  private readonly push = inject(PushRegistrationService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** The profile when the page opened, so that the page doesn't change while the user signs out. */
  private readonly profile = this.profiles.getLoginUserProfile();
  protected readonly actorType = this.profile.actorType;
  protected readonly isPaidSupplier = !!this.profile.paidUser;
  protected readonly isMobileTestModeEnabled = !!this.profile.mobileTestModeEnabled;
  protected readonly isMock = environment.isMock;
  protected readonly isProd = environment.environmentCode === 'prod';
  /**
   * Every actor type other than BUYR counts as a supplier here, so VREP gives 'Supplier/Settings'.
   * The name is used for the page view and again in the status of the logout event.
   */
  private readonly page = this.actorType === 'BUYR' ? 'Provider/Settings' : 'Supplier/Settings';

  /**
   * These signals start as false, so the page can be drawn before the phone, the storage and the
   * kiosk service have answered.
   */
  protected readonly isTouchIdDevice = signal(false);
  protected readonly isEnableTouchId = signal(false);
  protected readonly isEnablePin = signal(false);
  protected readonly showmanageSentrovaKioskMenu = signal(false);
  /**
   * Unlike the snapshot above, this is read again whenever the user's data changes, so a newly
   * picked location reaches the page without a reload.
   */
  private readonly user = userInView();
  protected readonly selectedBadgingLocation = computed(() => defaultLocation(this.user()));

  /**
   * The location picker, the kiosk QR code and the profile deletion share this one instance. With
   * one for each, they could not take account of one another.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ refresh });
    this.analytics.trackPageView(this.page);
    this.touchId.check((isAvailable) => this.isTouchIdDevice.set(isAvailable));
    // Only a stored `true` switches this on. A missing value, or the text 'true', leaves it off.
    void this.storage.getItem('user_touchid').then((choice) => this.isEnableTouchId.set(choice === true));
    // Only whether there is a passcode is kept here, not the passcode itself.
    void this.storage.getItem('user_passcode').then((passcode) => this.isEnablePin.set(!!passcode));
    // For other users the kiosks aren't asked about at all, and the signal keeps its false.
    if (this.actorType === 'BUYR' && this.isMobileTestModeEnabled) void this.getConfiguredKioskList();
  }

  protected goToMyProfile(): void {
    void this.arrivals.open('/my-profile');
  }
  protected goToTierManagement(): void {
    void this.arrivals.open('/tier-management');
  }
  protected goToPackageManagement(): void {
    void this.arrivals.open('/package-management');
  }
  protected goToPaymentReceipts(): void {
    void this.arrivals.open('/payment-receipts');
  }
  protected goToSavedCards(): void {
    void this.arrivals.open('/saved-cards');
  }
  protected gotoManageSentrovaKiosk(): void {
    void this.arrivals.open('/manage-vendor-kiosk');
  }
  protected editFence(): void {
    void this.arrivals.open('/geo-cache');
  }

  /** The picker saves the choice in the profile, and the page shows it from there. */
  protected presentBadgingHistoryLocationFilterModal(): Promise<unknown> {
    return this.once(() => this.locations.pickDefault());
  }
  protected showReconfigureKioskQRCode(): Promise<void> {
    return this.once(() => this.kiosks.showReconfigureKioskQRCode());
  }

  /**
   * Handles both directions. When the toggle goes off, no question is asked, `result` stays
   * undefined and false is stored. When it goes on, only the answer `true` keeps it on; any other
   * answer stores false and puts the toggle back.
   */
  protected async enableTouchAuth(toggle: IonToggle): Promise<void> {
    let result: BiometricResult | undefined;
    // Turns the callback of `show` into a promise. The toggle already stands at on while the
    // question is open.
    if (toggle.checked) result = await new Promise((resolve) => this.touchId.show(resolve));
    const isOn = result === true;
    void this.storage.setItem('user_touchid', isOn);
    // The element is passed along with the signal because the tap has already moved it. After a
    // refusal the signal goes from false to false, which Angular doesn't treat as a change, so the
    // signal alone would not move the toggle back.
    turn(toggle, isOn, this.isEnableTouchId);
    // Only report the user's own answer. There is none if they turn the lock off, or if the phone can't ask.
    if (typeof result !== 'boolean') return;
    // A refusal counts as Disabled: the answer false sends 'TouchID_Settings_Disabled', and true
    // sends 'TouchID_Settings_Enabled'.
    const name = isOn ? 'Enabled' : 'Disabled';
    this.analytics.trackSuccessEvent(`TouchID_Settings_${name}`, { status: `TouchID ${name}` });
  }

  protected async openPasscodePage(toggle: IonToggle): Promise<void> {
    // `checked` already holds the new position here. Switching off is finished in this branch,
    // without opening the passcode page.
    if (!toggle.checked) {
      void this.storage.setItem('user_passcode', '');
      this.isEnablePin.set(false);
      this.analytics.trackSuccessEvent('Passcode_Settings_Disabled', { status: 'Passcode Disabled' });
      return;
    }
    // Any outcome other than 'Success' leaves the lock off and returns the toggle to off, and no
    // event is sent.
    const isOn = (await this.passcode.open()) === 'Success';
    turn(toggle, isOn, this.isEnablePin);
    if (isOn) this.analytics.trackSuccessEvent('Passcode_Settings_Enabled', { status: 'Passcode Enabled' });
  }

  /** Removes the planned visits from this phone. */
  protected async resetBadgingInfo(): Promise<void> {
    try {
      // Awaited, so that the message of success below appears only once the table has been
      // emptied. A failure shows the alert instead and leaves the method.
      await this.sql.truncateTableData('user_plan_visit');
    } catch (error) {
      console.error('The planned visits are still there', error);
      this.ui.showAlert();
      return;
    }
    this.ui.showDone('Your data has been reset successfully.');
  }

  protected deleteProfile(): Promise<void> {
    // The sign-out is inside the guarded task too, so the task isn't over until the user has left.
    return this.once(async () => {
      // Without a confirmed deletion, the user stays signed in and nothing on the phone is
      // removed.
      if (!(await this.deletion.deleteProfile())) return;
      // Otherwise, the sign-in page would offer the address of the deleted user.
      this.storage.removeItems(['user_id']);
      await this.goToLogin();
    });
  }

  protected async goToLogin(): Promise<void> {
    // Copied before the sign-out, to be compared afterwards. If it was 3 and is now 4, this call
    // has signed the user out and reports it. If it is still 3, nothing is reported.
    const { signOuts } = this.profiles;
    const loaderText = this.texts.getValue('common.loading');
    // The removal of the push token is handed over as a callback, so that the sign-out decides
    // when it runs.
    await this.signOut.signOut({ loaderText, beforeClear: () => this.push.deleteDevieToken() });
    // After a second tap, `signOut` returns at once, without a sign-out.
    if (signOuts === this.profiles.signOuts) return;
    this.analytics.trackSuccessEvent('Logout', { status: `${this.page}, logout` });
  }

  private async getConfiguredKioskList(): Promise<void> {
    this.showmanageSentrovaKioskMenu.set(await this.kiosks.areConfigured());
  }
}
