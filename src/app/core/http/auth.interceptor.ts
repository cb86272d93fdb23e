import { HttpErrorResponse, HttpEvent, HttpHandlerFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, filter, finalize, lastValueFrom, Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../analytics/analytics.service';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { Arrivals } from '../ui/arrivals';
import { LoginStateLoadingService } from '../ui/login-state-loading.service';
import { UiHelperService } from '../ui/ui-helper.service';
import { Answer, checkAutoLogoutErrorExist, isAccessTokenExpired, readAnswer } from './answers';
import { familyOf } from './families';
import { failedRequest } from './failure-events';
import { failureMessage, HttpFailure } from './failures';
import { HttpController } from './http-controller';
import { hasExpired, isTokenExpiredOrExpiringSoon, parseJwt } from './jwt';
import { HeaderTokenDetails, requestHeaders } from './request-headers';
import { SERVICE_CALL, ServiceCall, timeout } from './service-call';
import { XmlTransformService } from './xml-transform.service';

/** A failure is an `HttpFailure`, or a fault in reading the answer. */
type Outcome = { answer: Answer } | { answer?: undefined; failure: Error };

/** Gives requests their headers, renews the access token, and ends the session when the back ends say so. */
@Service()
export class AuthInterceptor {
  private readonly controller = inject(HttpController);
  private readonly xml = inject(XmlTransformService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly covers = inject(LoginStateLoadingService);

  private refreshing: { token: string; done: Promise<boolean> } | undefined;
  private isLeaving = false;

  /** Emits nothing when the request has ended here. */
  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const call = request.context.get(SERVICE_CALL);
    if (!call) return next(request);
    return defer(() => this.travel(request, call, next)).pipe(
      filter((answer) => !!answer),
      finalize(() => (call.isAbandoned = true)),
    );
  }

  /** Sends the request, at most once more with a new token, and deals with what comes back. */
  private async travel(
    request: HttpRequest<unknown>,
    call: ServiceCall,
    next: HttpHandlerFn,
  ): Promise<HttpResponse<unknown> | undefined> {
    const { entry } = call;
    const token = this.controller.headerTokenDetails?.access_token;

    const isExpiring = familyOf(entry).name !== 'sso' && !!token && isTokenExpiredOrExpiringSoon(parseJwt(token));
    if (isExpiring && !(await this.refresh(token, call, next))) return undefined;
    let outcome = await this.send(request, call, next);
    if (this.controller.isOver(call)) return undefined;

    if (token && !isExpiring && isTokenRefused(outcome, call)) {
      if (!(await this.refresh(token, call, next))) return undefined;
      outcome = await this.send(request, call, next);
      if (this.controller.isOver(call)) return undefined;
      if (entry.returnType === 'event') return asReceived(outcome);
    }

    if (outcome.answer) {
      const errorCode = checkAutoLogoutErrorExist(outcome.answer, entry);
      if (!errorCode) return new HttpResponse({ body: this.controller.parseResponse(outcome.answer, call) });
      this.systemAutoLogout(errorCode);
    } else if (entry.returnType !== 'event' || (outcome.failure as HttpFailure).status !== 403) {
      const refusal = await this.parseError(outcome.failure, request.method, call);
      if (refusal) throw refusal;
    }
    return undefined;
  }

  private async send(request: HttpRequest<unknown>, { entry }: ServiceCall, next: HttpHandlerFn): Promise<Outcome> {
    const setHeaders = requestHeaders(entry, this.controller.headerTokenDetails, this.ui.getUniqueDeviceId());
    try {
      const response = await lastValueFrom(next(request.clone({ setHeaders })));
      return { answer: readAnswer(response as HttpResponse<unknown>, entry, (text) => this.xml.convertToJson(text)) };
    } catch (error) {
      const isFailure = error instanceof HttpErrorResponse;
      return { failure: isFailure ? await HttpFailure.from(error, request.urlWithParams) : (error as Error) };
    }
  }

  /** Whether there is a newer token than the one that was used; all who need one wait for the same request. */
  private async refresh(used: string | undefined, call: ServiceCall, next: HttpHandlerFn): Promise<boolean> {
    const { access_token, refresh_token: token = '' } = this.controller.headerTokenDetails ?? {};
    if (access_token !== used) return true;
    if (this.refreshing?.token !== token) {
      const event = call.entry.returnType === 'event' ? 'getNewAccessToken' : 'handleAccessTokenExpired';
      this.analytics.trackRequestEvent(event, { serviceType: 'sso', grant_type: 'refresh_token' });
      const refreshing = { token, done: this.getNewAccessToken(token, next) };
      this.refreshing = refreshing;
      void refreshing.done.finally(() => {
        if (this.refreshing === refreshing) this.refreshing = undefined;
      });
    }
    return (await this.refreshing.done) && !this.controller.isOver(call);
  }

  private async getNewAccessToken(refreshToken: string, next: HttpHandlerFn): Promise<boolean> {
    const { idpServiceBaseUri, mobileSSOClientId, mobileSSOClientSecret } = environment;
    const call: ServiceCall = { entry: tokenEntry, signOuts: this.profiles.signOuts };
    const body =
      `refresh_token=${refreshToken}&grant_type=refresh_token` +
      `&client_id=${mobileSSOClientId}&client_secret=${mobileSSOClientSecret}`;
    const request = new HttpRequest('POST', `${idpServiceBaseUri}token`, body, { responseType: 'text', timeout });
    const outcome = await this.send(request, call, next);

    // Tokens that came from elsewhere meanwhile are newer, and a sign-out leaves nobody to renew them for.
    const held = this.controller.headerTokenDetails;
    if (this.controller.isOver(call)) return false;
    if (held && held.refresh_token !== refreshToken) return true;

    const received = (outcome.answer?.received ?? {}) as Partial<HeaderTokenDetails>;
    const { access_token, refresh_token = refreshToken } = received;
    if (!access_token) {
      const failure = outcome.answer ? new Error('There is no token in the answer') : outcome.failure;
      await this.parseError(failure, request.method, call);
      // Nobody asked for this request, so nobody else says that it was refused.
      if ((failure as HttpFailure).status === 400) this.ui.showAlert(failureMessage(failure));
      return false;
    }
    // In this order: the old refresh token may be spent, and the app may be killed in between.
    this.storage.setItems([
      { key: 'refresh_token', value: refresh_token },
      { key: 'user_access_token', value: access_token },
    ]);
    this.controller.headerTokenDetails = { subject: '', ...held, access_token, refresh_token };
    return true;
  }

  /** Deals with a refused refresh token; every other failure is the controller's. */
  private async parseError(failure: Error, method: string, call: ServiceCall): Promise<HttpFailure | undefined> {
    if (failure instanceof HttpFailure) {
      this.analytics.trackRequestEvent('authParseError', failedRequest(failure, method));
      const { error, error_description } = failure.problem;
      const isRefusal =
        error?.toLowerCase() === 'invalid_token' && error_description?.includes('Invalid refresh token: ');
      if (failure.status === 401 && isRefusal) {
        this.refreshTokenRefused();
        return undefined;
      }
    }
    return this.controller.parseError(failure, call);
  }

  private refreshTokenRefused(): void {
    const payload = parseJwt(this.controller.headerTokenDetails?.access_token ?? '');
    const { email, sub, exp } = payload;
    if (exp === undefined || hasExpired(payload, 300)) {
      this.systemAutoLogout('SSO_REF_TOK_EXP');
      return;
    }
    this.ui.hideLoading();
    this.analytics.trackRequestEvent('haveValidAccessToken', {
      email,
      subject: sub,
      exp,
      currentTime: Date.now(),
      accessTokenExpTime: exp * 1000,
    });
  }

  /** Signs the user out; the login page says why. */
  private systemAutoLogout(errorCode: string): void {
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.analytics.trackRequestEvent('systemAutoLogout', { errorCode });
    this.covers.hideLoginStateLoading();
    this.ui.showLoading({ message: 'Please Wait...', dismissOnPageChange: true });
    this.profiles.endSession();
    setTimeout(() => {
      this.isLeaving = false;
      this.ui.hideLoading();
      void this.arrivals.open('/login', { errorCode, autoLogOut: false }, 'root');
    }, 1000);
  }
}

function asReceived(outcome: Outcome): HttpResponse<unknown> {
  if (!outcome.answer) throw outcome.failure;
  return new HttpResponse({ body: outcome.answer.received });
}

const tokenEntry = { url: 'token', reqType: 'post', serviceType: 'sso', loadingMessage: '' } as const;

/** Whether a new token may help: the legacy back ends say so in their envelope, the others with a 403. */
function isTokenRefused(outcome: Outcome, { entry }: ServiceCall): boolean {
  if (outcome.answer) return isAccessTokenExpired(outcome.answer, entry);
  const { failure } = outcome;
  return (
    failure instanceof HttpFailure &&
    failure.status === 403 &&
    familyOf(entry).name !== 'sso' &&
    /ACCESS TOKEN EXPIRED|User is not authorized to access this resource with an explicit deny/.test(
      JSON.stringify(failure.error),
    )
  );
}
