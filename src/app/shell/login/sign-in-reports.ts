import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { GoogleAnalyticsService } from '../../core/analytics/google-analytics.service';
import { loadingDuration } from '../../core/analytics/loading-duration';
import { UserProfile } from '../../core/profile/user-profile';
import type { UnlockResult } from '../unlock.service';

const lockEvents: Partial<Record<UnlockResult, { event: string; status: string }>> = {
  passed: { event: 'TouchID_Login_success', status: 'TouchID Success' },
  noBiometrics: { event: 'TouchID_Login_Failure', status: 'TouchID Failure' },
  passedByPasscode: { event: 'Passcode_Login_Success', status: 'Login Success' },
  passcodeFailed: { event: 'Passcode_Login_Failure', status: 'Login Failure' },
};

/** Reports sign-ins to analytics. */
@Service()
export class SignInReports {
  private readonly analytics = inject(AnalyticsService);
  private readonly webAnalytics = inject(GoogleAnalyticsService);

  /** Only called if the user has turned a lock on. */
  unlocked(result: UnlockResult): void {
    const told = lockEvents[result];
    if (told) this.analytics.trackSuccessEvent(told.event, { status: told.status });
  }

  started(userId: string, loaderStartTime: number): void {
    this.analytics.trackRequestEvent('authSvUserProfile', {
      action: 'startInitialLoading',
      category: 'userLogin',
      loaderStartTime,
      userId,
      mobileVersionId: environment.appDisplayVersion,
    });
  }

  signedIn(profile: Partial<UserProfile>, loaderStartTime: number, fromSignUp: boolean): void {
    this.analytics.trackRequestEvent('initialLoadingDuration', loadingDuration('userLogin', loaderStartTime));
    const { actorType, oid, userId, vendorOid, fein, customerOid, buyerOid } = profile;
    if (actorType === 'VREP') {
      const { enableProgramChange, paidUser, migratedUser, prepaidSupplier } = profile;
      const flags = { enableProgramChange, paidUser, migratedUser, prepaidSupplier };
      this.analytics.trackSuccessEvent('Supplier_Login_Success', {
        rep_oid: oid,
        rep_userId: userId,
        rep_vendorOid: vendorOid,
        rep_fein: fein,
        ...Object.fromEntries(Object.entries(flags).map(([name, flag]) => [name, JSON.stringify(flag)])),
        newRegistrationFromMobile: JSON.stringify(fromSignUp),
        isAutoLogin_IAB: fromSignUp ? 1 : 0,
      });
    } else if (actorType === 'BUYR') {
      const buyer = { buyer_customerOid: customerOid, buyer_oid: oid, buyer_buyerOid: buyerOid, buyer_userId: userId };
      this.analytics.trackSuccessEvent('Provider_Login_Success', buyer);
    }
  }

  /** Reports that a user has come from the sign-up on the web to the app's first page. */
  landedAfterSignUp(profile: Partial<UserProfile>, category: string | null): void {
    const { oid, userId, fein, vendorOid, paidUser, prepaidSupplier } = profile;
    const user = { userId, repOid: oid, fein, vendorOid, userOid: oid, prepaidSupplier };
    const details = paidUser ? user : { NewReplanding: 1, ...user };
    const [event, eventAction] = paidUser
      ? ['Pricing_User_Welcome_Pp_Supplier_Flow', 'Pricing_User_Welcome_Prepaid_Supplier_Flow']
      : ['Pricing_User_Welcome_Page_Landing', 'Pricing_User_Welcome_Page_Landing'];
    this.analytics.trackSuccessEvent(event, { category, ...details });
    this.webAnalytics.trackEvent(
      {
        eventCategory: category ?? '',
        eventAction,
        eventLabel: this.webAnalytics.prepareGALabel(details),
        eventValue: 1,
      },
      { unpaidWelcomeLanding: !paidUser },
      'reguiGoogleAnalyticsTrackerId',
    );
  }
}
