import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { PricingService } from './pricing.service';

/** Starts the purchase of an add-on or a course. */
@Service()
export class AddonPurchase {
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);

  private readonly once = singly();

  /**
   * `origin` decides where the user returns to after the purchase. `event` and `about` are for analytics. Resolves with
   * whether the user has gone to pay: the page should then drop its offer, or they may buy the same once more.
   */
  async begin(featureOid: string, origin: string, event: string, about: object = {}): Promise<boolean> {
    const hasLeft = await this.once(async () => {
      const { userId, oid: userOid } = this.profiles.getLoginUserProfile();
      const label = 'navigateTo_billing_info_page';
      this.pricing.track(event, { label, course_featureOid: featureOid, value: 1, userId, userOid, ...about });
      this.pricing.addOnSelectedId$.next(featureOid);
      return this.pricing.startPurchase(origin);
    });
    return !!hasLeft;
  }
}
