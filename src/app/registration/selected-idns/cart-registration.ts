/*
 * Saves the cart and then takes the representative either to the status request or to a page of
 * questions that may bring a coupon. The profile and the session decide first whether questions
 * are possible, and the server is asked only if they are. Each lookup ends in data for the page,
 * in 'none', which goes on to the registration, or in 'unknown', which stops. Because the calls
 * take time, the flow checks that the user is still on the page before it moves on.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { fillPath } from '../../core/catalogue/fill-path';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallFailure, failureDetail, failureMessage, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/purchase/pricing.service';
import {
  CouponConfig,
  couponConfigParams,
  QuestionnaireArrival,
  UserCouponDetails,
} from '../../session/registration/coupon-config';
import { HealthSystemCart } from '../health-system-cart';
import { IdnEntry } from '../health-system-search';

const { GET_NON_TRADITIONAL_COUPON_CONFIG } = ServiceCatalogue.SUPPLIER_APP_MULTI_SEARCH_CONFIG;
const { GET_USER_COUPON_CONFIG_DETAILS } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** Begins the registration with all health systems in the cart. The user is told about any failure. */
@Service()
export class CartRegistration {
  private readonly http = inject(HttpService);
  private readonly cart = inject(HealthSystemCart);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  async begin(): Promise<void> {
    // Taken before the first wait, so that isHere() can tell later whether the user has left in
    // the meantime.
    const isHere = this.arrivals.stay();
    // Read once, so that the conditions, the questions and the registration work with the same
    // selection.
    const idns = this.cart.selectedIDNsList();
    if (!(await this.saveCart())) return;
    // Clears the discount mark that an earlier purchase may have left, before this registration
    // can set out on its own path.
    this.pricing.endNonTraditional();
    // The first entry exists here, because mayBeNonTraditional() accepts a list of exactly one.
    const questions = this.mayBeNonTraditional(idns) ? await this.findQuestions(idns[0]!) : 'none';
    if (questions === 'unknown' || !isHere()) return;
    if (questions === 'none') await this.register(idns);
    else await this.arrivals.open('/non-traditional-Questionnaires', questions);
  }

  private async saveCart(): Promise<boolean> {
    const answer = await this.cart.save();
    // Only a refusal has a failure to show. Other ends without an answer return false with no
    // further message.
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('Save_Update_Idns_Error', { status: failureParams(answer.failure) });
      this.pricing.handleSupportTicketCase(wordsOf(answer.failure));
    }
    return answer.end === 'answered';
  }

  /** Some companies answer questions about their first health system before their first payment, to get a coupon. */
  private mayBeNonTraditional(idns: readonly IdnEntry[]): boolean {
    const { nonTraditionalConfig, paidUser } = this.profiles.getLoginUserProfile();
    // The count must be exactly 0. One unpaid health system with a count of 0 passes; two systems,
    // or a count of 2, don't.
    const isFirst = !paidUser && idns.length === 1 && this.pricing.accountCount$.value === 0;
    const isFromStart = ['New_Registration_Flow', 'Unpaid_User_Flow'].includes(this.pricing.fbaCategory ?? '');
    return !!nonTraditionalConfig && isFirst && isFromStart;
  }

  /** Resolves with the data for the page of questions, 'none' if there are no questions, 'unknown' after a failure. */
  private async findQuestions(idn: IdnEntry): Promise<QuestionnaireArrival | 'none' | 'unknown'> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent(eventOf(GET_USER_COUPON_CONFIG_DETAILS), { userOid });
    const user = await this.http.call<UserCouponDetails>(forUser(GET_USER_COUPON_CONFIG_DETAILS, userOid), '');
    if (user.end === 'answered') this.analytics.trackSuccessEvent('Get_UserCouponDetails_Success', user.value);
    if (user.end === 'refused') {
      this.analytics.trackSuccessEvent('Get_UserCouponDetails_Error', failureParams(user.failure));
    }
    // Refused details don't block the registration, they only rule out the questions. With no
    // answer at all, the flow stops.
    if (user.end !== 'answered') return user.end === 'refused' ? 'none' : 'unknown';
    // The server's count overrides the session's: with 0 in the session and 2 here, there are no
    // questions. A missing count has the same effect.
    if (user.value.accountCount !== 0) return 'none';

    this.analytics.trackRequestEvent(eventOf(GET_NON_TRADITIONAL_COUPON_CONFIG), { providerOid: idn.oid });
    const entry = fillPath(GET_NON_TRADITIONAL_COUPON_CONFIG, { oid: idn.oid });
    const answer = await this.http.call<Partial<CouponConfig> & { Status?: 'Ok' }>(entry, '');
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('Get_Questionnaires_Error', failureParams(answer.failure));
      this.pricing.handleErrorResponseAlert(wordsOf(answer.failure));
    }
    if (answer.end !== 'answered') return 'unknown';
    // Takes the status out, so that it doesn't travel to the questions page with the
    // configuration.
    const { Status, ...config } = answer.value;
    this.analytics.trackSuccessEvent('Get_Questionnaires_Success', couponConfigParams(config));
    if (config.couponType === 'Non-Traditional') {
      const nonTraditionalConfiguration = { ...(config as CouponConfig), companyName: idn.companyName };
      return { nonTraditionalConfiguration, selectedAccount: idn, isFrom: 'selectedIDNSList' };
    }
    // An empty body arrives as `{ Status: 'Ok' }`: there are no questions.
    if (Status) return 'none';
    // The body is neither a set of questions nor the mark of an empty one, so the user gets the
    // general alert and nothing is registered.
    this.ui.showAlert();
    return 'unknown';
  }

  private async register(idns: readonly IdnEntry[]): Promise<void> {
    const { vendorOid = '' } = this.profiles.getLoginUserProfile();
    // The request gets the ids as an array, while analytics gets them as one string, such as
    // 'C1,C2'.
    const selectedIdns = idns.map(({ oid }) => oid);
    const event = { selectedIdns: selectedIdns.join(), repOid: '', vendorOid };
    this.analytics.trackRequestEvent('Get_Registration_Status', event);
    // A name is sent for a single health system; with several, no one name would fit.
    const companyName = idns.length === 1 ? idns[0]!.companyName : undefined;
    await this.pricing.getRegistrationStatus({ selectedIdns, companyName, origin: 'account-list' });
  }
}

/**
 * An empty detail also falls back to the general message, which `??` would not do.
 */
const wordsOf = (failure: CallFailure) => failureDetail(failure) || failureMessage(failure);
