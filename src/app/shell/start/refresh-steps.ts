/*
 * Supplies session steps that refresh stored user data and tell the walk that runs them how to go
 * on. They hold no state of their own: they read the profile when they run, so a step placed later
 * works with whatever is stored by then. Steps meant for one kind of user pass with 'next' for
 * others before they send a request.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { failureParams } from '../../core/http/failures';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { CommonProvider } from '../../session/common-provider';
import { MobileDetailsService } from '../../session/mobile-details.service';
import { companyChanges } from '../../session/purchase/enhanced-profile';
import { afterCall } from '../../session/step-end';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { SessionStep } from '../session-flow';

/** Steps that refresh the profile of a signed-in user when the app starts and when the user comes back to it. */
@Service()
export class RefreshSteps {
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly mobileDetails = inject(MobileDetailsService);
  private readonly common = inject(CommonProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * The profile is read inside the function, because one read at construction would miss a later
   * sign-in.
   */
  readonly version: SessionStep = () => this.mobileDetails.getMobileDetails(this.profiles.getLoginUserProfile());

  readonly profile: SessionStep = async () => {
    const { userId = '' } = this.profiles.getLoginUserProfile();
    const { end } = await this.refresher.refreshProfile(userId, { quiet: true });
    // A refusal and a sign-out both give 'stop', and any other end without an answer gives
    // 'offline'.
    if (end === 'refused') return 'stop';
    // If this request gets no answer, it is useless to wait for the others.
    if (end !== 'answered') return end === 'signedOut' ? 'stop' : 'offline';
    return 'next';
  };

  /** Refreshes what a representative's company has bought. */
  readonly company: SessionStep = async () => {
    const { actorType, userId = '' } = this.profiles.getLoginUserProfile();
    if (actorType !== 'VREP') return 'next';
    const about = { action: 'Get_EnhanceUserProfile', category: 'platform_resume_event' };
    this.analytics.trackRequestEvent('enhanceProfile_req', { userId: encodeURIComponent(userId), ...about });
    const answer = await this.refresher.requestEnhancedProfile(userId);
    if (answer.end === 'answered') {
      const company = answer.value ?? {};
      // The defaults replace undefined, not null. An answer without a value therefore reports 'NA'
      // three times, with 'Unexpected Response'.
      const { prepaidSupplier = 'NA', nonTraditionalUser = 'NA', srpEnabled = 'NA' } = company;
      const responseStatus = `${prepaidSupplier === 'NA' ? 'Unexpected' : 'Expected'} Response`;
      const told = { prepaidSupplier, nonTraditionalUser, srpEnabled, responseStatus };
      this.analytics.trackRequestEvent('enhanceProfile_success', { ...told, ...about });
      // Takes the changes from the answer itself, so that the 'NA' defaults stay in the tracking
      // event and out of the profile.
      await this.profiles.update(companyChanges(company));
    }
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('enhanceProfile_error', { ...failureParams(answer.failure), ...about });
    }
    return afterCall(answer.end);
  };

  /** Refreshes whether hospital staff check representatives at the door. */
  readonly checkpoint: SessionStep = async () => {
    const { actorType, customerOid, defaultLocationOid } = this.profiles.getLoginUserProfile();
    if (actorType !== 'BUYR' || !customerOid) return 'next';
    const status = await this.common.getCheckpointEnableStatus(false, false, customerOid, defaultLocationOid);
    // Without a status, the stored setting stays as it is and the walk goes on.
    if (!status) return 'next';
    const buyerCheckpointEnabled = status.checkpointEnabled;
    const isStored = await this.profiles.update({ buyerCheckpointEnabled });
    // Published after the update, so that a listener that reads the profile finds the new value,
    // and left out if update() doesn't confirm it.
    if (isStored) this.events.publish('buyer:checkpointMenuEnable', buyerCheckpointEnabled);
    return 'next';
  };
}
