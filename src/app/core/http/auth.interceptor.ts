import { HttpErrorResponse, HttpEvent, HttpHandlerFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, EMPTY, lastValueFrom, mergeMap, Observable, of } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../analytics/analytics.service';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { Arrivals } from '../ui/arrivals';
import { UiHelperService } from '../ui/ui-helper.service';
import { Answer, checkAutoLogoutErrorExist, isAccessTokenExpired, readAnswer } from './answers';
import { familyOf } from './families';
import { failureMessage, HttpFailure } from './failures';
import { HttpController } from './http-controller';
import { hasExpired, isTokenExpiredOrExpiringSoon, parseJwt } from './jwt';
import { HeaderTokenDetails, requestHeaders } from './request-headers';
import { SERVICE_CALL, ServiceCall, timeout } from './service-call';
import { XmlTransformService } from './xml-transform.service';

/** One of the two; a failure may also be a fault in reading the answer. */
interface Outcome {
  answer?: Answer;
  failure?: unknown;
}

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

  private refreshing: { token?: string; done: Promise<boolean> } | undefined;

  /** Emits nothing when the request has ended here. */
  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const call = request.context.get(SERVICE_CALL);
    if (!call) return next(request);
    return defer(() => this.travel(request, call, next)).pipe(mergeMap((answer) => (answer ? of(answer) : EMPTY)));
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

    if (!isExpiring && isTokenRefused(outcome, call)) {
      if (!(await this.refresh(token, call, next))) return undefined;
      outcome = await this.send(request, call, next);
      if (this.controller.isOver(call)) return undefined;
      if (entry.returnType === 'event') return asReceived(outcome);
    }

    const { answer, failure } = outcome;
    if (!answer) {
      if (entry.returnType === 'event' && (failure as HttpFailure).status === 403) return undefined;
      const refusal = await this.parseError(failure, request.method, call);
      if (refusal) throw refusal;
      return undefined;
    }
    const errorCode = checkAutoLogoutErrorExist(answer, entry);
    if (errorCode) {
      this.systemAutoLogout(errorCode);
      return undefined;
    }
    return new HttpResponse({ body: this.controller.parseResponse(answer, call) });
  }

  private async send(request: HttpRequest<unknown>, { entry }: ServiceCall, next: HttpHandlerFn): Promise<Outcome> {
    const setHeaders = requestHeaders(entry, this.controller.headerTokenDetails, this.ui.getUniqueDeviceId());
    try {
      const response = await lastValueFrom(next(request.clone({ setHeaders })));
      return { answer: readAnswer(response as HttpResponse<unknown>, entry, (text) => this.xml.convertToJson(text)) };
    } catch (error) {
      return { failure: error instanceof HttpErrorResponse ? await HttpFailure.from(error) : error };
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
    const call: ServiceCall = { entry: tokenEntry, request: '', signOuts: this.profiles.signOuts };
    const body =
      `refresh_token=${refreshToken}&grant_type=refresh_token` +
      `&client_id=${mobileSSOClientId}&client_secret=${mobileSSOClientSecret}`;
    const request = new HttpRequest('POST', `${idpServiceBaseUri}token`, body, { responseType: 'text', timeout });
    const { answer, failure = new Error('There is no token in the answer') } = await this.send(request, call, next);

    // Tokens that came from elsewhere meanwhile are newer, and a sign-out leaves nobody to renew them for.
    const held = this.controller.headerTokenDetails;
    if (this.controller.isOver(call)) return false;
    if (held && held.refresh_token !== refreshToken) return true;

    const { access_token, refresh_token = refreshToken } = (answer?.received ?? {}) as Partial<HeaderTokenDetails>;
    if (!access_token) {
      await this.parseError(failure, request.method, call);
      // Nobody asked for this request, so nobody else says that it was refused.
      if ((failure as HttpFailure).status === 400) this.ui.showAlert(failureMessage(failure));
      return false;
    }
    this.storage.setItems([
      { key: 'user_access_token', value: access_token },
      { key: 'refresh_token', value: refresh_token },
    ]);
    this.controller.headerTokenDetails = { subject: '', ...held, access_token, refresh_token };
    return true;
  }

  /** Deals with a refused refresh token; every other failure is the controller's. */
  private async parseError(failure: unknown, method: string, call: ServiceCall): Promise<HttpFailure | undefined> {
    if (failure instanceof HttpFailure) {
      this.report(failure, method);
      const isRefusal = failure.problem.error?.toLowerCase() === 'invalid_token' && refusedToken.test(reason(failure));
      if (failure.status === 401 && isRefusal) {
        this.refreshTokenRefused();
        return undefined;
      }
    }
    return this.controller.parseError(failure, call);
  }

  private refreshTokenRefused(): void {
    const payload = parseJwt(this.controller.headerTokenDetails?.access_token ?? '');
    const { email, sub: subject, exp } = payload;
    if (exp === undefined || hasExpired(payload, 300)) {
      this.systemAutoLogout('SSO_REF_TOK_EXP');
      return;
    }
    this.ui.hideLoading();
    this.analytics.trackRequestEvent('haveValidAccessToken', {
      ...{ email, subject, exp, currentTime: Date.now(), accessTokenExpTime: exp * 1000 },
    });
  }

  /** Signs the user out; the login page says why. */
  private systemAutoLogout(errorCode: string): void {
    this.analytics.trackRequestEvent('systemAutoLogout', { errorCode });
    this.ui.showLoading({ message: 'Please Wait...', dismissOnPageChange: true });
    this.profiles.endSession();
    setTimeout(() => {
      this.ui.hideLoading();
      void this.arrivals.open('/login', { errorCode, autoLogOut: false }, 'root');
    }, 1000);
  }

  private report(failure: HttpFailure, method: string): void {
    const { status, name, statusText, message, url, problem } = failure;
    const { error, type, title, detail, message: errorMessage } = problem;
    const details = {
      ...{ status, name, statusText, message, url, urlpathname: url.split('?')[0], method, error },
      error_description: reason(failure).replace(refusedToken, '$1'),
      ...{ type, title, detail, errorMessage },
    };
    const whole = Object.entries(details).map(([key, value]) => [key, value || 'NA'] as const);
    this.analytics.trackRequestEvent('authParseError', Object.fromEntries(whole));
  }
}

function asReceived({ answer, failure }: Outcome): HttpResponse<unknown> {
  if (!answer) throw failure as Error;
  return new HttpResponse({ body: answer.received });
}

/** Ends in the token itself. */
const refusedToken = /(Invalid refresh token: ).*/s;
function reason({ problem: { error_description: description = '' } }: HttpFailure): string {
  return typeof description === 'string' ? description : JSON.stringify(description);
}

const tokenEntry = { url: 'token', reqType: 'post', serviceType: 'sso', loadingMessage: '' } as const;

/** Whether a new token may help: the legacy back ends say so in their envelope, the others with a 403. */
function isTokenRefused({ answer, failure }: Outcome, { entry }: ServiceCall): boolean {
  if (answer) return isAccessTokenExpired(answer, entry);
  return (
    failure instanceof HttpFailure &&
    failure.status === 403 &&
    familyOf(entry).name !== 'sso' &&
    /ACCESS TOKEN EXPIRED|User is not authorized to access this resource with an explicit deny/.test(
      JSON.stringify(failure.error),
    )
  );
}
