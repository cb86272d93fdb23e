import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { AnalyticsLog } from '../../platform/analytics-log';
import { LoginProfileService } from '../profile/login-profile.service';
import { UserProfile } from '../profile/user-profile';
import { eventName, eventParameters, truncateParamValue } from './event-shape';

/** Reports the user, screens, requests, results and taps, within the limits of the analytics service. */
@Service()
export class AnalyticsService {
  private readonly log = inject(AnalyticsLog);
  private readonly profiles = inject(LoginProfileService);
  private readonly enabled = !environment.isMock && environment.isFireBaseAnalytics;
  private secrets: readonly string[] = [];
  /** The user id and properties that were sent last. */
  private readonly known = new Map<string, string>();

  /** Sets the tokens in use. No value that contains one of them is ever sent. */
  keepOut(tokens: readonly string[]): void {
    this.secrets = tokens.filter(Boolean).flatMap((token) => [token, encodeURIComponent(token)]);
  }

  trackRequestEvent(name: string, parameters?: object): void {
    if (!this.enabled) return;
    this.identifyUser();
    this.log.logEvent(eventName(name), eventParameters(parameters ?? {}, this.secrets));
  }

  trackSuccessEvent(name: string, parameters?: object): void {
    this.trackRequestEvent(name, parameters);
  }

  trackPageView(screenName: string): void {
    if (this.enabled) this.log.setScreenName(screenName);
  }

  /** Sends one event for each element of a list. */
  insertArrayOfObjectForAnalytics(name: string, list: readonly object[]): void {
    for (const element of list) this.trackRequestEvent(name, element);
  }

  truncateParamValue<T>(value: T): T | string {
    return truncateParamValue(value);
  }

  /** Sends only what has changed: a list makes hundreds of events at once, and each call crosses the phone's bridge. */
  private identifyUser(): void {
    const profile = this.profiles.getLoginUserProfile();
    const userId = profile.userId || 'NA';
    if (this.isNew('userId', userId)) this.log.setUserId(userId);
    for (const [key, value] of Object.entries(userProperties(profile))) {
      if (value && this.isNew(key, value)) this.log.setUserProperty(key, value);
    }
  }

  private isNew(key: string, value: string): boolean {
    if (this.known.get(key) === value) return false;
    this.known.set(key, value);
    return true;
  }
}

/** Empty properties aren't sent, so they keep their last value. */
function userProperties(profile: Partial<UserProfile>): Record<string, string | undefined> {
  const { userId, oid, vendorOid, fein, actorType, buyerOid } = profile;
  const flag = (on: unknown) => (on ? JSON.stringify(on) : undefined);
  const properties = {
    repOID: oid,
    vendorOID: vendorOid,
    fein,
    enableProgramChange: flag(profile.enableProgramChange),
    prepaidSupplier: profile.prepaidSupplier && !profile.enableProgramChange ? 'NA' : flag(profile.prepaidSupplier),
    migratedUser: flag(profile.migratedUser),
    actorType,
    buyerOid,
  };
  return userId ? properties : Object.fromEntries(Object.keys(properties).map((key) => [key, 'NA']));
}
