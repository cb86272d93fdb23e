import { inject, injectAsync, Service } from '@angular/core';
import type { AlertOptions, PopoverOptions, ToastOptions } from '@ionic/angular';
import { Platform } from '@ionic/angular/platform';
import { Device } from '../../platform/device';
import { Network } from '../../platform/network';
import { AnalyticsService } from '../analytics/analytics.service';
import { LocalizationService } from '../localization/localization.service';
import { MessageCode, Messages } from '../messages/messages';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { badgingDateAndTime, isoDay } from '../time/date-formats';
import { Arrivals } from './arrivals';
import { Loader } from './overlays/loader';
import { LazyPage, Modals } from './overlays/modals';
import { AuditDetails, registrationAudit } from './registration-audit';

/** Alerts, toasts, modals, popovers and the loader for screens and services, and a few small helpers. */
@Service()
export class UiHelperService {
  private readonly alerts = injectAsync(() => import('./overlays/alerts').then((m) => m.Alerts));
  private readonly loader = inject(Loader);
  private readonly modals = inject(Modals);
  private readonly messages = inject(Messages);
  private readonly popovers = injectAsync(() => import('./overlays/popovers').then((m) => m.Popovers));
  private readonly arrivals = inject(Arrivals);
  private readonly device = inject(Device);
  private readonly network = inject(Network);
  private readonly platform = inject(Platform);
  private readonly texts = inject(LocalizationService);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly analytics = inject(AnalyticsService);

  showBasicAlert(header: string, subHeader: string, buttonText: string): void {
    this.showConfirmAlert({ header, subHeader, buttons: [buttonText] });
  }
  /** The message may contain HTML; anything harmful is removed. */
  showConfirmAlert(options: AlertOptions): void {
    void this.alerts().then((alerts) => alerts.alert(options));
  }
  /**
   * Shows an alert headed "Alert" with one button, whose text has the key `button`. Without a message, as not every
   * refusal has one, it says that something went wrong.
   */
  showAlert(message = '', button = 'common.ok'): void {
    const options = { header: this.texts.getValue('common.alert'), buttons: [this.texts.getValue(button)] };
    const text = message || this.texts.getValue('common.somethingWentWrong.message');
    void this.alerts().then((alerts) => alerts.notice(text, options));
  }
  /** Shows an alert with one button. The callback gets the alert's values. */
  showBasicAlertWithReturnFn(options: AlertOptions, text: string, onTap?: (values: unknown) => void): void {
    this.showConfirmAlert({ ...options, buttons: [{ text, handler: (values: unknown) => void onTap?.(values) }] });
  }
  showToast(options: ToastOptions, onClosed?: () => void): void {
    void this.alerts().then((alerts) => alerts.toast(options, onClosed));
  }

  /** Shows for a few seconds that something is done. */
  showDone(message: string, duration = 3000): void {
    const buttons = [{ text: this.texts.getValue('common.ok'), role: 'cancel' }];
    this.showToast({ message, duration, position: 'top', color: 'dark', buttons });
  }

  /**
   * Keeps the loader open until the work is over or the session ends, also between requests. Don't ask the user
   * anything meanwhile: the loader blocks the back key.
   */
  async whileLoading<T>(work: () => Promise<T>, message = this.texts.getValue('common.loading')): Promise<T> {
    const leave = this.loader.join(message);
    try {
      return await work();
    } finally {
      leave();
    }
  }

  /** Opens a message that needs no parameters. The callback is called if the user wants a new password. */
  openModal(errorCode: MessageCode, onForgotPassword?: (errorCode: MessageCode) => void): void {
    void this.messages.openMessage(errorCode).then((result) => {
      if (errorCode === 'SSOP_004' && result?.goto === 'fp') onForgotPassword?.(errorCode);
    });
  }
  /** The callback is called only when the modal closes with a result. */
  openModalPages<R>(page: LazyPage, inputs: object = {}, onResult?: (result: R) => void, cssClass?: string): void {
    void this.modals.open<R>(page, inputs, cssClass).then((result) => result !== undefined && onResult?.(result));
  }
  /** The callback is called only when the popover closes with a result. */
  openPopover<R>(
    page: LazyPage,
    tap: Event,
    inputs: object = {},
    cssClass?: string,
    onResult?: (result: R) => void,
  ): void {
    void this.popovers()
      .then((popovers) => popovers.open<R>(page, tap, inputs, cssClass))
      .then((result) => result !== undefined && onResult?.(result));
  }
  showTooltipPopover(tap: Event, inputs: { tooltipData?: string } = {}, side: PopoverOptions['side'] = 'right'): void {
    void this.popovers().then((popovers) => popovers.openTooltip(tap, inputs, side));
  }

  isNetworkConnected(): boolean {
    return this.network.type() !== 'none';
  }
  getUniqueDeviceId(): string {
    return this.device.id ?? 'no-device';
  }
  getPhoneType(): string {
    return this.device.model;
  }
  getPhoneOSVersion(): string {
    return `${this.device.osName},${this.device.osVersion}`;
  }
  /** The width that pictures are scaled to when they become a PDF. */
  getDeviceWidth(): number {
    const width = this.platform.width();
    return this.device.os === 'ios' && width >= 612 ? 512 : width + 130;
  }

  /** Closes the topmost modal, then the topmost popover. */
  async closeTopOverlays(): Promise<void> {
    await this.modals.closeTop();
    await (await this.popovers()).closeTop();
  }

  /** Whether the text contains brackets, which the back end rejects. If it does, the user is told. */
  specialCharValidation(text: string): boolean {
    const found = /[{}[\]<>]/.test(text);
    if (found) this.showAlert('Special characters like {, }, [, ], &lt;, &gt; are not allowed.');
    return found;
  }

  badgingDateAndTimeFormat(stamp: string): string {
    return badgingDateAndTime(stamp);
  }
  formatPlanSubmissionDate(date: Date): string {
    return isoDay(date);
  }
  supportDateFormat(date: Date): string {
    return isoDay(date);
  }

  getDefaultAuditData(...details: AuditDetails) {
    return registrationAudit(this.profiles.getLoginUserProfile(), ...details);
  }

  /** Signs the user out after a service error. The login page then offers no e-mail address and shows no message. */
  autoLogout({ errorCode, longMessage }: { errorCode: string; longMessage: string }): void {
    this.analytics.trackSuccessEvent('autoLogout', { status: 'auto_logout', errorCode, reason: longMessage });
    this.storage.removeItems(['user_id']);
    this.profiles.endSession();
    void this.arrivals.open('/login', undefined, 'root');
  }
}
