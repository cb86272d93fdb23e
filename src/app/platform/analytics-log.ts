import { Service } from '@angular/core';
import { FirebaseAnalytics } from '@capacitor-firebase/analytics';
import { FirebaseCrashlytics } from '@capacitor-firebase/crashlytics';
import { onPhone } from './on-phone';

type Parameters = Record<string, string | number | boolean>;

/**
 * The phone's analytics and crash reports. Calls return at once, and their failures are ignored.
 * In a browser the console's "verbose" messages show what a phone would send.
 */
@Service()
export class AnalyticsLog {
  logEvent(name: string, params: Parameters): void {
    this.send(() => FirebaseAnalytics.logEvent({ name, params }), `event ${name}`, params);
  }

  /** Also names the user in crash reports. */
  setUserId(userId: string): void {
    this.send(() => FirebaseAnalytics.setUserId({ userId }), `user ${userId}`);
    this.send(() => FirebaseCrashlytics.setUserId({ userId }));
  }

  setUserProperty(key: string, value: string): void {
    this.send(() => FirebaseAnalytics.setUserProperty({ key, value }));
  }

  setScreenName(screenName: string): void {
    this.send(() => FirebaseAnalytics.setCurrentScreen({ screenName }), `screen ${screenName}`);
  }

  private send(call: () => Promise<void>, ...shown: unknown[]): void {
    if (onPhone()) void call().catch(() => undefined);
    else if (shown.length) console.debug('analytics:', ...shown);
  }
}
