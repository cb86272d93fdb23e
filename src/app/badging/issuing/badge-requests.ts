import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallFailure, failureDetail, ResponseErrorItem } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CommonProvider } from '../../session/common-provider';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { badgeContent, DeclarationStatement, DigitalBadgeResponse, pinOf, readBadgeAnswer } from './badge-answer';
import { BadgeRequest, declarationParameters, Declarations, digitalPrintBadgeRequest } from './badge-form';

/** The PIN or badge, or the reason for a denial, which the user has read. Undefined if the request ended otherwise. */
export type BadgeResult = { answer: DigitalBadgeResponse } | { refusal: string } | undefined;

/** The records for the page with the statements. */
export interface DeclarationsArrival {
  declarationStatements: Record<string, DeclarationStatement[]>;
  digitalBadgeDetailId: string;
  /** Sends the declarations and requests the PIN or badge again. After a failure, the user can try once more. */
  declare(declarations: Declarations): Promise<void>;
  /** Ends the request, because the user leaves the page. */
  leave(): void;
}

/** Requests PINs and badges from the badging service. */
@Service()
export class BadgeRequests {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly common = inject(CommonProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Requests a PIN or badge. If the facility has statements to declare, the user does that first. */
  async getDigitalPrintBadgeService(request: BadgeRequest): Promise<BadgeResult> {
    const result = await this.requestBadge(request);
    if (!wantsDeclarations(result)) return result;
    return new Promise((end, fail) => {
      this.openStatements(request, result.answer, end).catch(fail);
    });
  }

  /** Opens the statements of one request. Its result goes to `end`, even if other requests run meanwhile. */
  private async openStatements(
    request: BadgeRequest,
    { questionDetails = {}, digitalBadgeDetailId = '' }: DigitalBadgeResponse,
    end: (result: BadgeResult) => void,
  ): Promise<void> {
    let isOver = Promise.resolve(false);
    const declare = async (declarations: Declarations): Promise<boolean> => {
      const result = await this.requestBadge(request, declarations);
      if (wantsDeclarations(result)) await this.openStatements(request, result.answer, end);
      else if (result) end(result);
      return !!result;
    };
    const isOpen = await this.arrivals.open('/statements', {
      declarationStatements: questionDetails,
      digitalBadgeDetailId,
      declare: async (declarations) => {
        // The page stays in view until the PIN or badge is stored. Another tap must not get a second one.
        isOver = isOver.catch(() => false).then((over) => over || declare(declarations));
        await isOver;
      },
      // Declarations that are already on the way may still bring the badge.
      leave: () => void isOver.catch(() => false).then((over) => over || end(undefined)),
    } satisfies DeclarationsArrival);
    if (!isOpen) end(undefined);
  }

  private async requestBadge(request: BadgeRequest, declarations?: Declarations): Promise<BadgeResult> {
    const { rtcTriggered, startedAt = Date.now() } = request.formValue;
    // The second request starts before this loader ends, so that the loader doesn't flicker.
    const sent = await this.ui.whileLoading(async () =>
      (await this.refresher.mayVisit()) ? { result: this.send(request, declarations) } : undefined,
    );
    if (!sent) return undefined;
    const result = await sent.result;
    const timing = { averageDuration: (Date.now() - startedAt) / 1000, rtcTriggered: !!rtcTriggered };
    if (result.end === 'refused') return this.refused(result.failure, timing);
    if (result.end !== 'answered') return undefined;

    const answer = readBadgeAnswer(result.value, request.isFrom);
    const { questionDetails, ...rest } = answer;
    this.analytics.trackSuccessEvent('Digital_Print_Service_Success', {
      ...rest,
      ...statementParameters(questionDetails),
      ...timing,
    });
    if (questionDetails) return { answer };
    if (!pinOf(answer) && !badgeContent(answer)) {
      this.ui.showAlert();
      return undefined;
    }
    await this.inAppMessageAlert(answer);
    return { answer };
  }

  private send(request: BadgeRequest, declarations?: Declarations): Promise<CallResult<unknown>> {
    const { rtcCorrelationId } = request.formValue;
    const { GET_COMPLIANCE_DIGITAL_PRINT_BADGE: badging } = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG;
    const body = digitalPrintBadgeRequest(request, this.profiles.getLoginUserProfile().oid, declarations);
    const isBadge = request.isFrom === 'badge';
    const kind = declarations ? 'Update_Answers' : 'Get_Questions';
    this.analytics.trackRequestEvent(`${badging.gaEvent?.category}_${kind}`, {
      ...body,
      answers: undefined,
      rtcCorrelationId,
      ...declarationParameters(declarations),
    });
    return this.http.call(
      {
        ...badging,
        returnType: isBadge ? 'xml' : 'json',
        // Give up on a PIN when the loader disappears, so that the next tap counts. A badge may take longer.
        timeout: isBadge ? undefined : 30_000,
        appendRequestHeaders: { 'correlation-id': rtcCorrelationId },
      },
      body,
    );
  }

  /** Shows the message in an answer, if it is meant for representatives to see. */
  async inAppMessageAlert({ Message = '' }: DigitalBadgeResponse): Promise<void> {
    const [, isToBeShown, text = ''] = Message.split('#:#');
    if (this.profiles.getLoginUserProfile().actorType !== 'VREP' || isToBeShown !== 'true') return;
    await this.common.showInAppMessage(text);
  }

  private refused(failure: CallFailure, timing: object): BadgeResult {
    const status = (failure as ResponseErrorItem).errorCode ?? failure;
    this.analytics.trackSuccessEvent('Digital_Print_Service_Failure', { status, ...timing });
    if (typeof failure === 'string') return { refusal: failure };
    this.ui.showAlert(failureDetail(failure));
    return undefined;
  }
}

/** Whether the user has to declare statements before the PIN or badge is issued. */
const wantsDeclarations = (result: BadgeResult): result is { answer: DigitalBadgeResponse } =>
  !!result && 'answer' in result && !!result.answer.questionDetails;

function statementParameters(sections: DigitalBadgeResponse['questionDetails'] = {}): object {
  const parameters = Object.entries(sections).flatMap(([section, statements]) =>
    statements.map(({ id, entityType, entityOid, client }, index) => [
      `${section}_${index}`,
      { id, entityType, entityOid, client },
    ]),
  );
  return Object.fromEntries(parameters) as object;
}
