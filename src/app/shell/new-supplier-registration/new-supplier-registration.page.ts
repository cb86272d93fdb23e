import { Component, DestroyRef, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { EventsService } from '../../core/events/events.service';
import { escapeHtml } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { StorageService } from '../../core/storage/storage.service';
import { eventStamp } from '../../core/time/date-formats';
import { Arrivals } from '../../core/ui/arrivals';
import { BrandHeaderComponent } from '../../core/ui/brand-header/brand-header.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { HostedPageOpener, HostedPageService } from '../../kit/hosted-page.service';
import { sayWhenOffline } from '../../kit/say-when-offline';
import { Device } from '../../platform/device';
import type { BrowserEvents } from '../../platform/in-app-browser';
import { AccountChange } from './account-change';
import { isSignUpAddress } from './sign-up-address';

const LOOK = 'hidenavigationbuttons=yes,zoom=no,disallowoverscroll=yes,enableViewportScale=no';

/** Tells the site that it runs inside the app. */
const SIGNAL = `window.postMessage('{"isFromIAB":true}', '*')`;

/** Opens the sign-up site over the app. After a sign-up, the sign-in page signs in the new user. */
@Component({
  selector: 'app-new-supplier-registration',
  imports: [BrandHeaderComponent, IonContent],
  // Visible for a moment before the site opens and after it closes.
  template: '<app-brand-header /><ion-content />',
})
export class NewSupplierRegistrationPage implements HostedPageOpener {
  private readonly site = inject(HostedPageService);
  private readonly iabWk = inject(InAppBrowserService);
  private readonly os = inject(Device).os;
  private readonly arrivals = inject(Arrivals);
  private readonly storage = inject(StorageService);
  private readonly accountChange = inject(AccountChange);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Parts of the addresses of the site's error page, and of the pages that follow a registration. */
  readonly endings = ['mobileError', 'vdb', ...(this.os === 'android' ? [environment.webLoginAddress] : [])];

  private inAppBrowserURL = '';
  private browserLaunchStartTime = '';
  /** The address that the window shows or is loading. */
  private address = '';
  private signal: ReturnType<typeof setInterval> | undefined;
  private hasHandOff = false;
  /** Another account, which the user is offered to switch to once the window no longer covers the app. */
  private offer = '';

  constructor() {
    this.analytics.trackPageView('NewSupplierRegistration');
    sayWhenOffline(() => this.site.close());
    const links = inject(EventsService).subscribe('register:goToAccountSetup', (url) => {
      if (url) void this.openNetworkRegistrationInIAB(url);
    });
    inject(DestroyRef).onDestroy(() => links.unsubscribe());
    whenEntered(() => this.enter());
  }

  onEnding(ending: string, url: string): void {
    if (ending !== 'mobileError') return;
    const error = this.iabWk.getParameterFromUrl(url, 'errorMessage');
    const alert = { header: this.texts.getValue('common.alert'), message: escapeHtml(error) };
    this.ui.showBasicAlertWithReturnFn(alert, this.texts.getValue('common.OK'));
    const startTime = this.browserLaunchStartTime;
    this.analytics.trackSuccessEvent('New_Registration_Error', { startTime, endTime: eventStamp(), error });
  }

  loadOnStartCallBack({ url }: BrowserEvents['loadstart']): void {
    this.address = url;
    this.executeScriptToSendMsg(url);
  }

  loadOnStopCallBack({ url }: BrowserEvents['loadstop']): void {
    this.executeScriptToSendMsg(url);
  }

  loadOnErrorCallBack({ url }: BrowserEvents['loaderror']): void {
    this.analytics.trackSuccessEvent('New_Registration_Failure', { url: pathOf(url) });
  }

  onMessage(said: Readonly<Record<string, unknown>>): void {
    const { url, message } = said;
    if (typeof url === 'string' && url) this.iabWk.launchBrowser(url, '_system');
    else if (message === 'redirect_to_app') this.site.close();
    // Only from the sign-up site: any other page could sign the user in as somebody else.
    else if (message === 'mobileAutoLogin' && isSignUpAddress(this.address)) void this.handOver(said);
  }

  loadOnExitCallBack(isReplaced: boolean): void {
    clearInterval(this.signal);
    this.signal = undefined;
    const { offer } = this;
    this.offer = '';
    if (isReplaced) return;
    if (this.hasHandOff) void this.arrivals.open('/login', undefined, 'root');
    // The app's start may have opened another page below the window.
    else if (this.arrivals.url() === '/supplier-register') void this.goBack();
    if (offer) void this.accountChange.offer(offer);
  }

  private enter(): void {
    const { inAppBrowserURL } = this.arrivals.take<{ inAppBrowserURL: string }>() ?? {};
    if (inAppBrowserURL) void this.openNetworkRegistrationInIAB(inAppBrowserURL);
    else if (!this.inAppBrowserURL) void this.goBack();
  }

  /** A link that opens the app while this page is in view calls this twice, but gets only one window. */
  private async openNetworkRegistrationInIAB(url: string): Promise<void> {
    this.inAppBrowserURL = url;
    if (!(await this.site.open(url, this, LOOK))) return;
    this.browserLaunchStartTime = eventStamp();
    this.analytics.trackRequestEvent('New_Registration_IAB', { url: pathOf(url) });
  }

  private executeScriptToSendMsg(url: string): void {
    if (url.includes('/registration/')) this.signal ??= setInterval(() => this.site.executeScript(SIGNAL), 1000);
  }

  /** Stores the new user's e-mail address and password for the sign-in page, which uses them once. */
  private async handOver(said: Readonly<Record<string, unknown>>): Promise<void> {
    const { message, userName } = said;
    this.analytics.trackSuccessEvent('New_Registration_Success', { message, userName });
    const handOff = JSON.stringify(said);
    if (this.accountChange.isOne(handOff)) {
      this.offer = handOff;
      this.site.close();
      return;
    }
    this.hasHandOff = true;
    await this.storage.setItem('autoLoginDetails', handOff);
    this.hasHandOff = (await this.storage.getItem('autoLoginDetails')) === handOff;
    if (this.hasHandOff) this.site.close();
  }

  private async goBack(): Promise<void> {
    if (!(await this.arrivals.back())) await this.arrivals.open('/login', undefined, 'root');
  }
}

/** Returns the path of an address without its query, which may hold a token. */
const pathOf = (url: string): string => (URL.canParse(url) ? new URL(url).pathname : '');
