import {
  HttpClient,
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, filter, finalize, lastValueFrom, Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../analytics/analytics.service';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { wait, within } from '../time/wait';
import { Arrivals } from '../ui/arrivals';
import { LoginStateLoadingService } from '../ui/login-state-loading.service';
import { Loader } from '../ui/overlays/loader';
import { UiHelperService } from '../ui/ui-helper.service';
import { Answer, checkAutoLogoutErrorExist, getResponseBody, isAccessTokenExpired, readAnswer } from './answers';
import { failedRequest } from './failure-events';
import { HttpFailure } from './failures';
import { familyOf } from './families';
import { HttpController } from './http-controller';
import { isTokenExpiredOrExpiringSoon, parseJwt } from './jwt';
import { HeaderTokenDetails, requestHeaders } from './request-headers';
import { patience, SERVICE_CALL, ServiceCall } from './service-call';
import { XmlTransformService } from './xml-transform.service';

/**
 * A failure is an `HttpFailure`, or an error from reading the answer. With `isRefresh`, the token could not be renewed,
 * so the request wasn't sent.
 */
type Outcome = { answer: Answer } | { answer?: undefined; failure: Error; isRefresh?: boolean };

/** Gives requests their headers, renews the access token, and ends the session when the back ends say so. */
@Service()
export class AuthInterceptor {
  private readonly http = inject(HttpClient);
  private readonly controller = inject(HttpController);
  private readonly xml = inject(XmlTransformService);
  private readonly ui = inject(UiHelperService);
  private readonly loader = inject(Loader);
  private readonly analytics = inject(AnalyticsService);
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly covers = inject(LoginStateLoadingService);

  /** `done` resolves with the error if the refresh fails. */
  private refreshing: { token: string; done: Promise<Error | undefined> } | undefined;
  /** Ends once all refreshes so far have ended, including those that no request waits for any more. */
  private earlier: Promise<unknown> = Promise.resolve();
  private isLeaving = false;

  /** Completes without a value if the interceptor has dealt with the failure itself. */
  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    const call = request.context.get(SERVICE_CALL);
    if (!call) return next(request);
    return defer(() => this.travel(request, call, next)).pipe(
      filter((answer) => !!answer),
      finalize(() => (call.isAbandoned = true)),
    );
  }

  /**
   * Resolves with the access token, renewed if it has expired, for requests that add it themselves. Resolves with
   * undefined if there is none.
   */
  async accessToken(): Promise<string | undefined> {
    const token = this.controller.headerTokenDetails?.access_token;
    // An empty token means that the phone couldn't read the stored one, so it counts as expired.
    if (token === '' || (token && isTokenExpiredOrExpiringSoon(parseJwt(token)))) {
      const failure = await this.refresh(token, tokenEntry);
      if (failure) this.refreshFailed(failure, tokenEntry);
      if (failure) return undefined;
    }
    return this.controller.headerTokenDetails?.access_token;
  }

  private async travel(
    request: HttpRequest<unknown>,
    call: ServiceCall,
    next: HttpHandlerFn,
  ): Promise<HttpResponse<unknown> | undefined> {
    const { entry } = call;
    const leaveLoader = entry.isloading && !entry.quiet ? this.loader.join(entry.loadingMessage) : undefined;
    const outcome = await this.exchange(request, call, next);
    // Canned replies arrive too fast for the loader to be seen.
    if (environment.isMock) setTimeout(() => leaveLoader?.(), 2000);
    else leaveLoader?.();
    if (!outcome || this.controller.isOver(call)) return undefined;

    if (outcome.answer) {
      const errorCode = checkAutoLogoutErrorExist(outcome.answer, entry);
      if (!errorCode) return new HttpResponse({ body: getResponseBody(outcome.answer, entry) });
      this.systemAutoLogout(errorCode);
    } else if (outcome.isRefresh) {
      this.refreshFailed(outcome.failure, entry);
    } else if (entry.returnType !== 'event' || (outcome.failure as HttpFailure).status !== 403) {
      this.track(outcome.failure, request.method);
      const refusal = await this.controller.parseError(outcome.failure, call);
      if (refusal) throw refusal;
    }
    return undefined;
  }

  /** Sends the request, and once more if it needs a new token. All of that shares the request's time limit. */
  private async exchange(
    request: HttpRequest<unknown>,
    call: ServiceCall,
    next: HttpHandlerFn,
  ): Promise<Outcome | undefined> {
    const { entry } = call;
    const deadline = Date.now() + patience(entry);
    const token = this.controller.headerTokenDetails?.access_token;

    const isExpiring = familyOf(entry).name !== 'sso' && !!token && isTokenExpiredOrExpiringSoon(parseJwt(token));
    if (!isExpiring) {
      const outcome = await this.send(request, entry, next, deadline);
      // An empty token means that the phone couldn't read the stored one, so it counts as expired.
      if (token === undefined || !isTokenRefused(outcome, call) || this.controller.isOver(call)) return outcome;
    }
    const lost = HttpFailure.lost(request.urlWithParams);
    const failure = await within(deadline - Date.now(), this.refresh(token, entry), lost);
    if (failure) return { failure, isRefresh: true };
    if (this.controller.isOver(call)) return undefined;
    // If the phone has slept meanwhile, the request gets its full time again.
    const isOverdue = Date.now() >= deadline;
    return this.send(request, entry, next, isOverdue ? Date.now() + patience(entry) : deadline);
  }

  private async send(
    request: HttpRequest<unknown>,
    entry: HttpServiceConfig,
    next: HttpHandlerFn,
    deadline: number,
  ): Promise<Outcome> {
    const setHeaders = requestHeaders(entry, this.controller.headerTokenDetails, this.ui.getUniqueDeviceId());
    const timeout = Math.max(1, deadline - Date.now());
    try {
      const response = await lastValueFrom(next(request.clone({ setHeaders, timeout })));
      return { answer: readAnswer(response as HttpResponse<unknown>, entry, (text) => this.xml.convertToJson(text)) };
    } catch (error) {
      const isFailure = error instanceof HttpErrorResponse;
      return { failure: isFailure ? await HttpFailure.from(error, request.urlWithParams) : (error as Error) };
    }
  }

  /** Makes sure that there is a newer token than the one used. Requests that need one share a single refresh. */
  private refresh(used: string | undefined, entry: HttpServiceConfig): Promise<Error | undefined> {
    const { access_token, refresh_token: token = '' } = this.controller.headerTokenDetails ?? {};
    if (access_token !== used) return Promise.resolve(undefined);
    if (this.refreshing?.token !== token) {
      const event = entry.returnType === 'event' ? 'getNewAccessToken' : 'handleAccessTokenExpired';
      this.analytics.trackRequestEvent(event, { serviceType: 'sso', grant_type: 'refresh_token' });
      const renewal = this.getNewAccessToken(token, this.earlier);
      this.earlier = Promise.all([this.earlier, renewal]);
      const lost = HttpFailure.lost(tokenEntry.url);
      const refreshing = { token, done: within(REFRESH_PATIENCE, renewal, lost) };
      this.refreshing = refreshing;
      void refreshing.done.finally(() => {
        if (this.refreshing === refreshing) this.refreshing = undefined;
      });
    }
    return this.refreshing.done;
  }

  private async getNewAccessToken(refreshToken: string, earlier: Promise<unknown>): Promise<Error | undefined> {
    const { idpServiceBaseUri, mobileSSOClientId, mobileSSOClientSecret } = environment;
    const held = this.controller.headerTokenDetails;
    const body =
      `refresh_token=${refreshToken}&grant_type=refresh_token` +
      `&client_id=${mobileSSOClientId}&client_secret=${mobileSSOClientSecret}`;
    const request = new HttpRequest('POST', `${idpServiceBaseUri}token`, body, { responseType: 'text' });
    const next = (token: HttpRequest<unknown>) => this.http.request(token);
    const outcome = await this.send(request, tokenEntry, next, Date.now() + patience(tokenEntry));

    // A refresh token works once. An earlier refresh may have used it, and may still bring the new ones.
    if (!outcome.answer && isRefusedForGood(outcome.failure)) await earlier;
    // Don't store the new tokens after a sign-out, or if newer ones have come from elsewhere.
    if (this.controller.headerTokenDetails !== held) return undefined;

    const received = (outcome.answer?.received ?? {}) as Partial<HeaderTokenDetails>;
    const { access_token, refresh_token = refreshToken } = received;
    if (!access_token) {
      const failure = outcome.answer ? new Error('There is no token in the answer') : outcome.failure;
      this.track(failure, request.method);
      return failure;
    }
    // The refresh token is stored first: the old one may be used up, and the app may be killed in between.
    this.storage.setItems([
      { key: 'refresh_token', value: refresh_token },
      { key: 'user_access_token', value: access_token },
    ]);
    this.controller.headerTokenDetails = { subject: '', ...held, access_token, refresh_token };
    return undefined;
  }

  /** Signs the user out if the identity service refused the refresh token; otherwise the request counts as lost. */
  private refreshFailed(failure: Error, entry: HttpServiceConfig): void {
    if (isRefusedForGood(failure)) this.systemAutoLogout('SSO_REF_TOK_EXP');
    else this.controller.tell(failure, entry);
  }

  private track(failure: Error, method: string): void {
    if (failure instanceof HttpFailure) {
      this.analytics.trackRequestEvent('authParseError', failedRequest(failure, method));
    }
  }

  /** Signs the user out; the login page says why. */
  private systemAutoLogout(errorCode: string): void {
    if (this.isLeaving) return;
    this.isLeaving = true;
    this.analytics.trackRequestEvent('systemAutoLogout', { errorCode });
    this.covers.hideLoginStateLoading();
    this.profiles.endSession();
    void this.ui
      .whileLoading(() => wait(1000), 'Please Wait...')
      .then(() => {
        this.isLeaving = false;
        void this.arrivals.open('/login', { errorCode, autoLogOut: false }, 'root');
      });
  }
}

/** The user didn't ask for this request, so it shows neither a loader nor a message. */
const tokenEntry = {
  url: 'token',
  reqType: 'post',
  serviceType: 'sso',
  loadingMessage: '',
  quiet: true,
} as const;

/** How long requests wait for a new token, in milliseconds. Then the next request asks for one again. */
const REFRESH_PATIENCE = 30_000;

/** Whether the identity service has refused the refresh token itself. */
function isRefusedForGood(failure: Error): boolean {
  if (!(failure instanceof HttpFailure) || failure.status !== 401) return false;
  const { error, error_description } = failure.problem;
  return error?.toLowerCase() === 'invalid_token' && !!error_description?.includes('Invalid refresh token: ');
}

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
