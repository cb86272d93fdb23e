/*
 * Posts the answers to one questionnaire and turns the server's verdict into shared state and
 * navigation. The verdict goes to the profile first, then to the two subjects in PricingService,
 * and only then does the next page open. That page is the start of the registration for some
 * traditional companies, and the registration with the selected health system otherwise. Once the
 * navigation has settled, the URL decides whether the coupon stays.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureMessage, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { withoutTags } from '../../core/localization/without-tags';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { PricingService } from '../../session/purchase/pricing.service';
import { QuestionnaireArrival } from '../../session/registration/coupon-config';

const { SAVE_NON_TRADITIONAL_DETERMINATION_ANSWERS } = ServiceCatalogue.SUPPLIER_APP_MULTI_SEARCH_CONFIG;

/** Sends a representative's answers, which decide whether their company gets a coupon, and opens the next page. */
@Service()
export class NonTraditionalAnswers {
  private readonly http = inject(HttpService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  /** Never rejects. After a failure, the user has been told, and can send the answers again. */
  async save(arrival: QuestionnaireArrival, answers: Readonly<Record<string, boolean>>): Promise<void> {
    // Taken before the first await, so that isHere() refers to the page from which the answers
    // were sent.
    const isHere = this.arrivals.stay();
    const { nonTraditionalConfiguration: config, isFrom } = arrival;
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    const { id: configId, providerOid, couponType } = config;
    // The question's text travels with its answer. An id missing from `answers` would give
    // undefined, so the caller has to make sure that each question is answered.
    const questions = (config.questions ?? []).map(({ questionId, question }) => {
      return { answer: answers[questionId], questionId, question };
    });
    // Numbers the keys so that the answers fit into one flat event: two questions give
    // questionId_0, answer_0, questionId_1 and answer_1.
    const told = questions.map(({ questionId, answer }, i) => ({
      [`questionId_${i}`]: questionId,
      [`answer_${i}`]: answer,
    }));
    const event = Object.assign({ userOid, configId, providerOid, couponType }, ...told) as object;
    this.analytics.trackRequestEvent(eventOf(SAVE_NON_TRADITIONAL_DETERMINATION_ANSWERS), event);
    const entry = fillPath(SAVE_NON_TRADITIONAL_DETERMINATION_ANSWERS, { userOid, configId });
    const answer = await this.http.call<{ userType?: string }>(entry, { providerOid, couponType, questions });
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('Save_Answers__Error', failureParams(answer.failure));
      // With `||`, an empty detail also falls back to the general message.
      this.pricing.handleErrorResponseAlert(failureDetail(answer.failure) || failureMessage(answer.failure));
    }
    if (answer.end !== 'answered') return;

    this.analytics.trackSuccessEvent('Save_Answers_Success', answer.value);
    // Any other type, or none, counts as traditional.
    const nonTraditionalUser = answer.value.userType === 'Non-Traditional';
    // The order matters: the profile takes the verdict even if the user has left, and leaving
    // during the update still stops the navigation below.
    if (!(await this.profiles.update({ nonTraditionalUser })) || !isHere()) return;
    // Null also clears a coupon left from an earlier verdict. Both subjects are set before the
    // next page opens, so it can already rely on them.
    this.pricing.nonTraditionalCouponId$.next(nonTraditionalUser ? config.couponId : null);
    this.pricing.isNonTraditionalUser$.next(nonTraditionalUser);
    const isFromStart = isFrom === 'unPaidWelcomePage' && this.pricing.fbaCategory === 'Unpaid_User_Flow';
    if (!nonTraditionalUser && isFromStart) {
      await this.arrivals.open('/unpaid-supplier-menu/registration', undefined, 'root');
    } else {
      await this.register(arrival);
    }
    // The pricing pages remove the coupon when they close. Without them, it would count for another registration.
    if (!this.arrivals.url().startsWith('/pricing-model')) this.pricing.endNonTraditional();
  }

  private async register({
    selectedAccount,
    nonTraditionalConfiguration,
    isFrom,
  }: QuestionnaireArrival): Promise<void> {
    const { oid, repOid = '' } = selectedAccount;
    const { vendorOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('NT_Get_Registration_Status', { selectedIdns: oid, repOid, vendorOid });
    // The name may carry markup: '<b>North</b>field' is sent as 'Northfield'.
    const companyName = withoutTags(nonTraditionalConfiguration.companyName);
    await this.pricing.getRegistrationStatus({ selectedIdns: [oid], repOid, companyName, origin: isFrom });
  }
}
