import { inject, injectAsync, Service } from '@angular/core';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { AppLife } from '../../platform/app-life';
import { Device } from '../../platform/device';
import { PaidUserRefreshService } from '../../session/paid-user-refresh.service';
import { PushRegistrationService } from '../../session/push-registration.service';
import { StepEnd } from '../../session/step-end';
import { landingRoute } from '../landing-route';
import { SessionFlow, SessionRun, SessionStep } from '../session-flow';
import { RefreshSteps } from './refresh-steps';

/** Pages in the menu of hospital staff where the user may be in the middle of something. */
const workplaces = [
  '/provider-menu/scan-rep',
  '/provider-menu/create-appointment',
  // The filters for appointments and for requests.
  '/provider-menu/search-appointment',
  // Android asks for the finger in a window of its own, so that the end of the question is a return.
  '/provider-menu/settings',
];
/** Pages for representatives who have not paid. */
const unpaidPages = ['/unpaid-supplier-welcome-page', '/unpaid-supplier-menu/'];

/** Refreshes the user's data when they come back to the app. */
@Service()
export class Returns {
  private readonly life = inject(AppLife);
  private readonly os = inject(Device).os;
  private readonly flow = inject(SessionFlow);
  private readonly refresh = inject(RefreshSteps);
  private readonly push = inject(PushRegistrationService);
  private readonly notifications = inject(NotificationProvider);
  private readonly paidUser = inject(PaidUserRefreshService);
  // Hospital staff have no accounts.
  private readonly accounts = injectAsync(() =>
    import('../../badging/accounts-provider').then((m) => m.AccountsProvider),
  );
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);

  /** If one of these is true, the user is in the middle of something and must not be interrupted. */
  private readonly guards = {
    isScannerOpened: false,
    isCardProfileIABOpened: false,
    isHyperlinkOpened: false,
    isDependantAppOpened: false,
    isRtcProgressbarPopupPresent: false,
  };
  private appPauseEventTriggered = false;
  private isPricingModelFlow = false;

  /** Called once. */
  listen(): void {
    const { events, guards } = this;
    events.subscribe('buyer:scanQrCode', (isOpen) => (guards.isScannerOpened = !!isOpen));
    events.subscribe('supplier:openedCardProfileIAB', (isOpen) => (guards.isCardProfileIABOpened = !!isOpen));
    events.subscribe('supplier:openHyperlink', (isOpen) => (guards.isHyperlinkOpened = !!isOpen));
    events.subscribe('user:dependantAppOpened', (isOpen) => (guards.isDependantAppOpened = !!isOpen));
    events.subscribe('rtc:progressbarPopupPresent', (isOpen) => (guards.isRtcProgressbarPopupPresent = !!isOpen));
    events.subscribe('ON_PAUSE_EVENT_TRIGGER', (isPaused) => (this.appPauseEventTriggered = !!isPaused));
    events.subscribe('supplier:isPricingModelFlow', (isOpen) => (this.isPricingModelFlow = !!isOpen));
    this.life.paused.subscribe(() => events.publish('ON_PAUSE_EVENT_TRIGGER', true));
    this.life.resumed.subscribe(() => this.handle());
  }

  private handle(): void {
    // Android also reports a return from something that only covered the app.
    if (this.os === 'android' && !this.appPauseEventTriggered) return;
    const { isScannerOpened, isCardProfileIABOpened } = this.guards;
    const isFecthingUserProfile = this.covers.isBusy;
    const { oid: userOid = 'NA' } = this.profiles.getLoginUserProfile();
    const event = { isScannerOpened, isCardProfileIABOpened, isFecthingUserProfile, userOid };
    this.analytics.trackRequestEvent('platform_resume_event', event);
    void this.notifications.invokeTriggerEventForNotifications();
    // It may be another day, with other visits.
    this.events.publish('user:geoLocationUpdate');
    if (isFecthingUserProfile || Object.values(this.guards).includes(true)) {
      this.guards.isDependantAppOpened = this.guards.isHyperlinkOpened = false;
      return;
    }
    void this.push.registerDeviceToken();
    void this.bringUpToDate();
    this.events.publish('ON_PAUSE_EVENT_TRIGGER', false);
  }

  private async bringUpToDate(): Promise<void> {
    const { userId, actorType } = this.profiles.getLoginUserProfile();
    // Without a signal, the user continues with the data on the phone. The next return refreshes it.
    if (!userId || !this.ui.isNetworkConnected()) return;
    const { flow, refresh } = this;
    const run: SessionRun = { from: 'resume', fromSignUp: false };
    const { profile, version, company, checkpoint } = refresh;
    const isHere = this.arrivals.stay();
    const remindOfPaying = () => this.remindOfPaying(isHere);
    const offerBuyout = () => this.offerBuyout(isHere);
    const end = await flow.walk(
      run,
      actorType === 'VREP'
        ? [profile, remindOfPaying, version, company, flow.terms, flow.backgroundCheck, flow.supervisor, offerBuyout]
        : // Hospital staff are moved first, because they may begin something before the last answer arrives.
          [flow.intro, this.landStaff, checkpoint, profile, version, flow.systemMessage],
    );
    // Comes last, because it may ask the user for the same things as the walk, and open the buyout page.
    if (end === 'next' && actorType === 'VREP' && isHere()) await (await this.accounts()).reloadOutdated();
  }

  /**
   * Only moves the user away from pages of the menu. On others, they may be looking at a code or a representative. And
   * the link that has brought the user back may be opening another page just now.
   */
  private readonly landStaff: SessionStep = async (run) => {
    const page = this.arrivals.url();
    const isAtWork = workplaces.some((place) => page.startsWith(place)) || this.modals.isAnythingAsked();
    const isFree = page.startsWith('/provider-menu/') && !isAtWork && !this.arrivals.isMoving();
    return isFree ? this.flow.land(run) : 'next';
  };

  /**
   * Leads a representative who has to pay to the page that says so, and away from such pages once they have paid. Needs
   * a refreshed profile, because they may have paid on the web meanwhile.
   */
  private async remindOfPaying(isHere: () => boolean): Promise<StepEnd> {
    const profile = this.profiles.getLoginUserProfile();
    const isIn = (page: string) => this.arrivals.url().startsWith(page);
    // The intro leads on by itself.
    const isMisplaced = profile.paidUser
      ? unpaidPages.some(isIn)
      : !isIn('/intro') && !(await this.storage.getItem('isUnpaidFlow'));
    const route = landingRoute(profile, false);
    if (route && isMisplaced && isHere() && !this.modals.isAnyOpen()) {
      await this.arrivals.open(route, undefined, 'root');
    }
    return 'next';
  }

  private async offerBuyout(isHere: () => boolean): Promise<StepEnd> {
    if (this.profiles.getLoginUserProfile().paidUser) {
      await this.paidUser.getEligiblePackages(isHere, this.isPricingModelFlow);
    }
    return 'next';
  }
}
