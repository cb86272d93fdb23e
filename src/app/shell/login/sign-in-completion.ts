import { inject, Service } from '@angular/core';
import { EventsService } from '../../core/events/events.service';
import { offlineMessage, ResponseErrorItem } from '../../core/http/failures';
import { featureTexts } from '../../core/localization/en-us-features';
import { LocalizationService } from '../../core/localization/localization.service';
import { ErrorConstants } from '../../core/messages/error-constants';
import { Messages } from '../../core/messages/messages';
import { initials } from '../../core/profile/initials';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { MobileDetailsService } from '../../session/mobile-details.service';
import { companyAtSignIn } from '../../session/purchase/enhanced-profile';
import { PricingService } from '../../session/purchase/pricing.service';
import { afterCall, StepEnd } from '../../session/step-end';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { SessionFlow, SessionRun, SessionStep, split, together } from '../session-flow';
import { UnlockService } from '../unlock.service';
import { SignInReports } from './sign-in-reports';

/** A sign-in that already has its tokens. */
export interface SignIn {
  /** The login e-mail. */
  userId: string;
  fromSignUp: boolean;
  /** Whether the user wants to unlock the app by face or fingerprint. */
  biometric: boolean;
  /** Only for test builds: these show the intro, and the message that the app is too old. */
  forceIntro: boolean;
  forceUpdate: boolean;
}

interface SignInRun extends SessionRun, SignIn {
  startedAt: number;
  /** Only stored after the server has accepted this version of the app. */
  profile?: UserProfile;
}

type SignInStep = SessionStep<SignInRun>;

/** Takes a user who has just signed in through all requests to their first page. */
@Service()
export class SignInCompletion {
  private readonly flow = inject(SessionFlow);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly mobileDetails = inject(MobileDetailsService);
  private readonly locks = inject(UnlockService);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly badgePhotos = inject(BadgePhotoService);
  private readonly pricing = inject(PricingService);
  private readonly messages = inject(Messages);
  private readonly storage = inject(StorageService);
  private readonly events = inject(EventsService);
  private readonly errors = inject(ErrorConstants);
  private readonly texts = inject(LocalizationService);
  private readonly reports = inject(SignInReports);
  private readonly ui = inject(UiHelperService);

  /** Resolves with 'next' if the user has reached their first page. */
  async complete(signIn: SignIn): Promise<StepEnd> {
    // `Launch` adds these texts too, but a quick user may sign in before that.
    this.texts.extendLocales({ enUS: featureTexts });
    // The lock is not one of the steps, because an error in a step doesn't stop the others.
    if (!(await this.unlock(signIn))) return 'stop';
    const { flow } = this;
    const run: SignInRun = { from: 'login', startedAt: Date.now(), ...signIn };
    const data = split(together(flow.backgroundCheck, flow.recentLocations, this.loadBadgePhoto));
    const end = await flow.walk(run, [
      this.loadProfile,
      together(this.loadEnhancedProfile, this.checkVersion),
      this.storeProfile,
      flow.blocked,
      data.begin,
      flow.terms,
      flow.supervisor,
      flow.systemMessage,
      this.checkIntro,
      this.welcome,
      data.end,
      this.land,
    ]);
    if (end !== 'offline') return end;
    // With a stored profile, the user is signed in, and continues as after a start without a signal.
    if (this.profiles.getLoginUserProfile().userId) return flow.walk(run, [flow.blocked, this.checkIntro, this.land]);
    this.ui.showAlert(offlineMessage);
    return end;
  }

  private async unlock({ biometric }: SignIn): Promise<boolean> {
    const passcode = !!(await this.storage.getItem('user_passcode'));
    // Before the question for face or finger, whose answer may take a moment. The form must not be used meanwhile.
    this.covers.showLoginStateLoading();
    const result = await this.locks.unlock({ biometric, passcode });
    if (biometric || passcode) this.reports.unlocked(result);
    if (!this.flow.admits(result)) return false;
    if (biometric && result === 'passed') void this.storage.setItem('user_touchid', true);
    return true;
  }

  private readonly loadProfile: SignInStep = async (run) => {
    const { userId, startedAt } = run;
    this.reports.started(userId, startedAt);
    const end = await this.refresher.requestProfile(
      userId,
      {},
      (profile) => (run.profile = profile),
      (failure) => {
        const { errorCode, longMessage } = failure as ResponseErrorItem;
        this.ui.showAlert(this.errors.handleError(errorCode) || longMessage);
      },
    );
    return end === 'answered' ? 'next' : 'stop';
  };

  private readonly loadEnhancedProfile: SignInStep = async (run) => {
    const { actorType, userId = '' } = run.profile!;
    if (actorType !== 'VREP') return 'next';
    const answer = await this.refresher.requestEnhancedProfile(userId);
    if (answer.end === 'answered') run.profile = { ...run.profile!, ...companyAtSignIn(answer.value ?? {}) };
    return afterCall(answer.end);
  };

  private readonly checkVersion: SignInStep = async ({ forceUpdate, profile }) => {
    if (!forceUpdate) return this.mobileDetails.getMobileDetails(profile!);
    void this.messages.openMessage('FORCE_UPDATE');
    return 'stop';
  };

  private readonly storeProfile: SignInStep = async ({ profile }) => {
    this.events.publish('INAPP_CLOSE');
    try {
      await this.profiles.setUserProfileStorage(profile!);
      return 'next';
    } catch {
      // The profile has no userId, so the app can't use it.
      this.ui.showAlert();
      return 'stop';
    }
  };

  private readonly checkIntro: SignInStep = async (run) => (run.forceIntro ? 'next' : this.flow.intro(run));

  private readonly welcome: SignInStep = ({ startedAt, fromSignUp }) => {
    const profile = this.profiles.getLoginUserProfile();
    if (fromSignUp && profile.actorType === 'VREP') this.pricing.fbaCategory$.next('New_Registration_Flow');
    this.reports.signedIn(profile, startedAt, fromSignUp);
    return Promise.resolve('next');
  };

  private readonly loadBadgePhoto: SignInStep = async () => {
    const profile = this.profiles.getLoginUserProfile();
    if (profile.actorType !== 'VREP') return 'next';
    return afterCall(await this.badgePhotos.getUserBadgePhoto(profile.oid, initials(profile), 'Login'));
  };

  /** Opens the first page and ends the sign-up. If the intro comes first, it ends the sign-up instead. */
  private readonly land: SignInStep = (run) => {
    const endsSignUp = run.fromSignUp && run.hasSeenIntro;
    if (endsSignUp) {
      void this.storage.setItem('isFromRegUI_IAB', false);
      this.reports.landedAfterSignUp(this.profiles.getLoginUserProfile(), this.pricing.fbaCategory);
    }
    return this.flow.land(run);
  };
}
