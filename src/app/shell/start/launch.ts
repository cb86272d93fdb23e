import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpController } from '../../core/http/http-controller';
import { featureTexts } from '../../core/localization/en-us-features';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { within } from '../../core/time/wait';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentCapture } from '../../documents/document-capture';
import { DocumentProvider } from '../../documents/document-provider';
import { AppLife } from '../../platform/app-life';
import { SessionFlow, SessionRun, SessionStep, split, together } from '../session-flow';
import { Locks, UnlockService } from '../unlock.service';
import { DeepLinks } from './deep-links';
import { Maintenance } from './maintenance';
import { ReceivedMessages } from './received-messages';
import { RefreshSteps } from './refresh-steps';
import { Returns } from './returns';

/** How long to wait for an answer, in milliseconds. It may take minutes on a weak signal, and the app works without. */
const PATIENCE = 15_000;

/** The app's start, which runs once. If the user is signed in, it opens their first page. */
@Service()
export class Launch {
  private readonly life = inject(AppLife);
  private readonly maintenance = inject(Maintenance);
  private readonly links = inject(DeepLinks);
  private readonly pushMessages = inject(ReceivedMessages);
  private readonly returns = inject(Returns);
  private readonly notifications = inject(NotificationProvider);
  private readonly fences = inject(GeofenceProvider);
  private readonly documents = inject(DocumentProvider);
  private readonly capture = inject(DocumentCapture);
  private readonly locks = inject(UnlockService);
  private readonly flow = inject(SessionFlow);
  private readonly refresh = inject(RefreshSteps);
  private readonly profiles = inject(LoginProfileService);
  private readonly controller = inject(HttpController);
  private readonly storage = inject(StorageService);
  private readonly analytics = inject(AnalyticsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  async run(isSignedIn: boolean, locks: Locks): Promise<void> {
    this.texts.extendLocales({ enUS: featureTexts });
    this.profiles.sessionEnds.subscribe(() => void this.documents.forgetOpened());
    if (isSignedIn) await this.restoreSession();
    // If a tap on a notification has started the app, the first subscriber receives it.
    this.notifications.eventCapture();
    if (this.life.startedInBackground) this.watchFences();
    await this.life.opened();
    await this.maintenance.listen();
    this.links.listen();
    this.returns.listen();
    const isAdmitted = await this.unlock(locks);
    // This may ask for a permission, and that question would close the one for face or fingerprint.
    void this.pushMessages.listen();
    if (isAdmitted && isSignedIn) await this.enter();
    void this.capture.tellLostPicture();
  }

  private async restoreSession(): Promise<void> {
    const { userId = '', oid: userOid = 'NA' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('initializeApp', {
      action: 'startInitialLoading',
      category: 'initializeApp',
      loaderStartTime: Date.now(),
      userOid,
      mobileVersionId: environment.appDisplayVersion,
    });
    const [access_token, refresh_token] = await Promise.all([
      this.storage.getItem<string>('user_access_token'),
      this.storage.getItem<string>('refresh_token'),
    ]);
    this.controller.headerTokenDetails = {
      access_token: access_token ?? '',
      subject: userId,
      refresh_token: refresh_token ?? '',
    };
  }

  /** The phone starts the app in the background when a representative arrives at a hospital or leaves it. */
  private watchFences(): void {
    if (this.profiles.getLoginUserProfile().actorType === 'VREP') void this.fences.startLocationTracking();
  }

  private async unlock(locks: Locks): Promise<boolean> {
    const result = await this.locks.unlock(locks);
    if (locks.biometric && result === 'passed') {
      this.analytics.trackRequestEvent('TouchID', { relaunch: 'TouchID Success' });
    }
    return this.flow.admits(result);
  }

  private async enter(): Promise<void> {
    const { flow, refresh } = this;
    const run: SessionRun = { from: 'launch', fromSignUp: false };
    const data = split(together(refresh.company, flow.backgroundCheck, flow.recentLocations));
    const end = this.ui.isNetworkConnected()
      ? await flow.walk(run, [
          together(refresh.version, soon(refresh.profile)),
          flow.blocked,
          data.begin,
          flow.terms,
          flow.systemMessage,
          soon(data.end),
          flow.intro,
          flow.land,
        ])
      : 'offline';
    // Visits, PINs and badges on the phone need no signal. A representative who was blocked before stays blocked.
    if (end === 'offline') await flow.walk(run, [flow.blocked, flow.intro, flow.land]);
  }
}

const soon =
  (step: SessionStep): SessionStep =>
  (run) =>
    within(PATIENCE, step(run), 'offline');
