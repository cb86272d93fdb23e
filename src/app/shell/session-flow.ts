import { ErrorHandler, inject, Service } from '@angular/core';
import { defer, lastValueFrom, takeUntil } from 'rxjs';
import { RecentLocations, RecentSignInLocationsReply } from '../badging/places/recent-locations';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import type { Topics } from '../core/events/topics';
import { HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { Messages, SystemMessage } from '../core/messages/messages';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { UserProfile } from '../core/profile/user-profile';
import { StorageService } from '../core/storage/storage.service';
import { Arrivals } from '../core/ui/arrivals';
import { LoginStateLoadingService } from '../core/ui/login-state-loading.service';
import { Modals } from '../core/ui/overlays/modals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { CommonProvider } from '../session/common-provider';
import { PushRegistrationService } from '../session/push-registration.service';
import { afterCall, StepEnd } from '../session/step-end';
import { SupervisorService } from '../session/supervisor/supervisor.service';
import { landingRoute } from './landing-route';
import type { UnlockResult } from './unlock.service';

/** A user on the way to their first page. */
export interface SessionRun {
  from: 'login' | 'launch' | 'resume';
  /** Whether the user comes from the sign-up on the web. */
  fromSignUp: boolean;
  /** Set by the step `intro`. If it is undefined, the intro counts as not seen. */
  hasSeenIntro?: boolean;
}

export type SessionStep<R extends SessionRun = SessionRun> = (run: R) => Promise<StepEnd>;

/** Runs independent steps at the same time. Resolves when all are done, or as soon as one of them ends the walk. */
export function together<R extends SessionRun>(...steps: SessionStep<R>[]): SessionStep<R> {
  return (run) =>
    new Promise((resolve, reject) => {
      const ends = steps.map(async (step) => {
        const end = await step(run);
        if (end !== 'next') resolve(end);
      });
      Promise.all(ends).then(() => resolve('next'), reject);
    });
}

/**
 * Splits a step in two, so that it goes on while steps between them ask the user something: `begin` doesn't wait for it,
 * `end` does.
 */
export function split<R extends SessionRun>(step: SessionStep<R>): { begin: SessionStep<R>; end: SessionStep<R> } {
  let end: Promise<StepEnd>;
  return {
    begin: (run) => {
      end = step(run);
      // An error is reported by the walk, once it waits for the end.
      end.catch(() => undefined);
      return Promise.resolve('next');
    },
    end: () => end,
  };
}

const touchIdWords = { noBiometrics: 'hideToggle', biometricsFailed: 'disableToggle', passcodeFailed: '' } as const;

/** The steps that take a user to their first page. Sign-in, start and return to the app each have a list of them. */
@Service()
export class SessionFlow {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly common = inject(CommonProvider);
  private readonly supervisors = inject(SupervisorService);
  private readonly recent = inject(RecentLocations);
  private readonly messages = inject(Messages);
  private readonly modals = inject(Modals);
  private readonly storage = inject(StorageService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly push = inject(PushRegistrationService);
  private readonly errors = inject(ErrorHandler);

  /** The number of sign-outs when the current walk began, or undefined if there is none. */
  private walkingSince: number | undefined;

  /**
   * Takes one step after the other. Resolves with 'next' if all were taken. A sign-out ends the walk at once, but an
   * error in a step does not. If the caller covers the page, it must uncover it last, or the page below would show for a
   * moment.
   */
  async walk<R extends SessionRun>(run: R, steps: readonly SessionStep<R>[]): Promise<StepEnd> {
    const { signOuts } = this.profiles;
    // A step of the current walk may show a message or form, which must stay when the user comes back to the app.
    if (run.from === 'resume' && this.walkingSince === signOuts) return 'stop';
    this.walkingSince = signOuts;
    let end: StepEnd = 'next';
    for (const step of steps) {
      // The step may still wait for an answer when another request ends the session.
      const taken = defer(() => this.take(step, run)).pipe(takeUntil(this.profiles.sessionEnds));
      end = await lastValueFrom(taken, { defaultValue: 'stop' });
      if (signOuts !== this.profiles.signOuts) return 'stop';
      if (end !== 'next') break;
    }
    this.walkingSince = undefined;
    return end;
  }

  /** Returns whether the user has passed the locks. If not, signs them out and opens the sign-in page. */
  admits(result: UnlockResult): boolean {
    if (result === 'passed' || result === 'passedByPasscode') return true;
    this.goToLogin(touchIdWords[result]);
    // This comes after the sign-out, or an app killed in between would be signed in without a lock.
    if (result === 'noBiometrics') void this.storage.setItem('user_touchid', false);
    return false;
  }

  /** Signs the user out and opens the sign-in page. */
  goToLogin(touchId: Topics['user:touchid'] = ''): void {
    this.covers.hideLoginStateLoading();
    this.covers.hideTouchIdLoading();
    this.events.publish('user:touchid', touchId);
    this.profiles.removeAuthHeader();
    void this.arrivals.open('/login', undefined, 'root');
  }

  /** Stops a representative whose company is blocked. */
  readonly blocked: SessionStep = async () => {
    const { isSupplierBlocked, blockedMessage } = this.profile;
    if (isSupplierBlocked !== true) return 'next';
    await this.messages.openMessage('BLOCKED_REP', { blockedMessage });
    this.goToLogin();
    return 'stop';
  };

  readonly terms: SessionStep = async () =>
    this.profile.actorType === 'VREP' ? this.common.getUserTermsAndAgreementDetails() : 'next';

  /** Asks representatives for their supervisor: unpaid ones when they sign in, paid ones when they come back. */
  readonly supervisor: SessionStep = async ({ from }) => {
    const { actorType, enforceSupervisorInfo, oid, paidUser = false } = this.profile;
    const isAsked = actorType === 'VREP' && enforceSupervisorInfo && paidUser === (from === 'resume');
    return isAsked && oid ? this.supervisors.ensureSupervisorInfo(oid, paidUser ? 'paidFlow' : 'unPaidFlow') : 'next';
  };

  /** Shows the administrators' notice until the user hides it. */
  readonly systemMessage: SessionStep = async () => {
    const { oid: userOid, actorType, paidUser, isHideSysMessage } = this.profile;
    if (isHideSysMessage !== false || !(paidUser || actorType === 'BUYR')) return 'next';
    const userTypeCode = actorType === 'VREP' ? 'MVREP' : 'MBUYR';
    const { GET_SYSTEM_MESSAGES, SAVE_SYSTEM_MESSAGES } = ServiceCatalogue.AUTH_LOGIN_SERVICES_CONFIG;
    let notice: SystemMessage | undefined;
    const end = await this.http.invokeService<SystemMessage[] | null>(
      { ...GET_SYSTEM_MESSAGES, quiet: true },
      { platform: 'MOBILE' },
      (notices) => (notice = [notices ?? []].flat().find((message) => message.userTypeCode === userTypeCode)),
    );
    if (end !== 'answered') return afterCall(end);
    if (!notice?.message?.trim() || this.modals.isAnyOpen()) return 'next';
    const sysMessage = { ...notice, title: notice.title?.trim() ? notice.title : "What's New" };
    const result = await this.messages.openMessage('SYSTEM_MESSAGES', { sysMessage });
    if (result?.goto !== 'smessage' || !result.hideSysMessage) return 'next';
    return afterCall(
      await this.http.invokeService(SAVE_SYSTEM_MESSAGES, { HideSystemMessage: { userOid, userTypeCode } }),
    );
  };

  /** Finds out whether the user has seen the intro. A phone without a record of that shows it again. */
  readonly intro: SessionStep = async (run) => {
    if ((await this.storage.getItem('user_loginIntroStatus')) === null) {
      await this.storage.checkAndClear('user_loginIntro');
      void this.storage.setItem('user_loginIntroStatus', { introDone: true });
    }
    run.hasSeenIntro = (await this.storage.getItem('user_loginIntro')) !== null;
    return 'next';
  };

  /** Finds out whether the representative's background is monitored. */
  readonly backgroundCheck: SessionStep = async () => {
    const { actorType, oid = '' } = this.profile;
    if (actorType !== 'VREP') return 'next';
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_USER_COMPLIANCE_STATUS, oid);
    const answer = await this.http.call<{ nsorEnabled?: boolean } | null>({ ...entry, quiet: true }, '');
    // Without an answer, the last known value stays.
    if (answer.end === 'answered') this.common.setSupplierBackgroundCheck(!!answer.value?.nsorEnabled);
    return afterCall(answer.end);
  };

  /** Loads the places where the representative recently signed in, so that the phone notices when they return. */
  readonly recentLocations: SessionStep = async () => {
    const { actorType, userId: email } = this.profile;
    if (actorType !== 'VREP') return 'next';
    const entry = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG.GET_RECENT_SIGNIN_LOCATIONS;
    const answer = await this.http.call<RecentSignInLocationsReply>({ ...entry, quiet: true }, { email });
    if (answer.end === 'answered') void this.recent.setRecentSignInLocationsToDB(answer.value);
    return afterCall(answer.end);
  };

  /** Opens the first page, with the notification that was tapped before the user signed in. */
  readonly land: SessionStep = async ({ fromSignUp, hasSeenIntro }) => {
    const route = landingRoute(this.profile, fromSignUp);
    if (!route) return this.denyAccess();
    const url = hasSeenIntro ? route : '/intro';
    const notification = url === '/supplier-menu/accounts' && this.common.getNotification();
    if (notification) this.common.clearNotification();
    void this.push.registerDeviceToken();
    await this.arrivals.open(url, notification ? { notification } : undefined, 'root');
    return 'next';
  };

  private async take<R extends SessionRun>(step: SessionStep<R>, run: R): Promise<StepEnd> {
    try {
      return await step(run);
    } catch (fault) {
      // Errors after a sign-out are expected, because the user's data can no longer be stored.
      if (this.walkingSince === this.profiles.signOuts) this.errors.handleError(fault);
      return 'next';
    }
  }

  private get profile(): Partial<UserProfile> {
    return this.profiles.getLoginUserProfile();
  }

  private denyAccess(): StepEnd {
    this.ui.showConfirmAlert({
      header: this.texts.getValue('common.alert'),
      message: 'Access Denied',
      backdropDismiss: false,
      buttons: [{ text: this.texts.getValue('common.OK'), handler: () => this.goToLogin() }],
    });
    return 'stop';
  }
}
