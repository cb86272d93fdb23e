import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { ResponseErrorItem } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { CommonProvider } from '../../session/common-provider';
import { PricingService } from '../../session/purchase/pricing.service';
import type { TermsAnswer } from './terms-of-use/terms-of-use.component';

const termsPage: LazyPage = () => import('./terms-of-use/terms-of-use.component').then((m) => m.TermsOfUseComponent);

/** Loads the texts about the service packages: frequently asked questions, and the terms. */
@Service()
export class PackageTexts {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonProvider);
  private readonly modals = inject(Modals);
  private readonly pricing = inject(PricingService);
  private readonly analytics = inject(AnalyticsService);
  private readonly texts = inject(LocalizationService);

  /** Resolves with HTML, or with undefined if the server has none. Errors stay quiet: the app has its own FAQs. */
  async getPackageFAQs(event: `${'PF' | 'PBO'}_Get_Packages_faqs`): Promise<string | undefined> {
    this.analytics.trackRequestEvent(event, { userTypeCode: 'SRP' });
    const answer = await this.ask('SRP', true);
    this.trackEnd(answer, 'GetgetPackageFAQs_Success', 'GetgetPackageFAQs_Error');
    return textOf(answer);
  }

  /** Resolves with whether the user agrees to the terms. If the server refuses them, the app shows its own copy. */
  async areTermsAgreed(): Promise<boolean> {
    const answer = await this.ask('360T');
    this.trackEnd(answer, 'GetTermsOfUse_Success', 'GetTermsOfUser_Error');
    if (answer.end !== 'answered' && answer.end !== 'refused') return false;
    const htmlcontent = textOf(answer) ?? (await this.common.getTermsOfUseStaticContentFromJSON());
    const agreement = await this.modals.open<TermsAnswer>(termsPage, { htmlcontent }, 'custom-modal-class-sm');
    return !!agreement?.isAgreedTerms;
  }

  private ask(userTypeCode: 'SRP' | '360T', quiet = false): Promise<CallResult<unknown>> {
    const entry = ServiceCatalogue.AUTH_LOGIN_SERVICES_CONFIG.GET_SYSTEM_MESSAGES_BY_USERTYPECODE;
    const loadingMessage = this.texts.getValue('common.loading');
    return this.http.call({ ...entry, isloading: true, loadingMessage, quiet }, { userTypeCode });
  }

  private trackEnd(answer: CallResult<unknown>, success: string, failure: string): void {
    if (answer.end === 'answered') this.pricing.track(success, { status: 'success' });
    if (answer.end !== 'refused') return;
    const { errorCode: errorcode, shortMessage } = answer.failure as ResponseErrorItem;
    this.pricing.track(failure, { errorcode, shortMessage, status: 'error' });
  }
}

/** Returns undefined if the server has no text, so that the app uses its own. */
function textOf(answer: CallResult<unknown>): string | undefined {
  const text = answer.end === 'answered' ? answer.value : undefined;
  return typeof text === 'string' && text.trim() ? text : undefined;
}
