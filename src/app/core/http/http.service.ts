import { HttpClient, HttpContext, HttpRequest, HttpResponse } from '@angular/common/http';
import { ErrorHandler, inject, Service } from '@angular/core';
import { defer, filter, lastValueFrom, map, Observable } from 'rxjs';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { LoginProfileService } from '../profile/login-profile.service';
import { UiHelperService } from '../ui/ui-helper.service';
import { responseError } from './answers';
import { requestAddress, requestBody } from './envelopes';
import {
  CallFailure,
  failureDetail,
  failureMessage,
  HttpFailure,
  isSessionOver,
  offlineMessage,
  ProblemDetails,
} from './failures';
import { familyOf } from './families';
import { SERVICE_CALL, ServiceCall } from './service-call';

/**
 * How a request ended. 'reported' means that it failed without a callback, whether or not the user was shown something.
 * 'lost' means that the user was shown the `lostMessage` of the entry, because the request may have worked all the same.
 */
export type CallEnd = 'answered' | 'refused' | 'reported' | 'lost' | 'offline' | 'signedOut';

export type CallResult<T> =
  | { end: 'answered'; value: T }
  | { end: 'refused'; failure: CallFailure }
  | { end: 'reported' | 'lost' | 'offline' | 'signedOut' };

/** Sends all requests to the back ends. */
@Service()
export class HttpService {
  private readonly http = inject(HttpClient);
  private readonly ui = inject(UiHelperService);
  private readonly profiles = inject(LoginProfileService);
  private readonly errors = inject(ErrorHandler);

  /**
   * Sends a request from the catalogue, or a changed copy of one. Some requests end without a callback, so await the
   * promise for whatever has to happen in any case: it always resolves, after the callbacks.
   */
  async invokeService<T>(
    entry: HttpServiceConfig,
    request: object | string,
    onSuccess?: (value: T) => void,
    onError?: (failure: CallFailure) => void,
  ): Promise<CallEnd> {
    let end: CallEnd = 'reported';
    const tell =
      <V>(how: CallEnd, callback?: (value: V) => void) =>
      (value: unknown) => {
        end = how;
        try {
          callback?.(value as V);
        } catch (fault) {
          this.errors.handleError(fault);
        }
      };
    const call: ServiceCall = {
      entry: { ...entry },
      invokeCallback: tell('answered', onSuccess),
      invokeErrorCallback: onError && tell('refused', onError),
      signOuts: this.profiles.signOuts,
    };
    if (!this.ui.isNetworkConnected()) {
      if (!entry.quiet) this.ui.showAlert(offlineMessage);
      return 'offline';
    }
    const address = requestAddress(entry, request);
    if (address === undefined) return end;

    const sent = this.send(entry.reqType.toUpperCase(), address, requestBody(entry, request), call);
    const answer = await lastValueFrom(sent, { defaultValue: undefined }).catch((fault: unknown) => {
      if (!(fault instanceof HttpFailure)) this.errors.handleError(fault);
      // The refusal was meant for a callback that this call doesn't have.
      else if (!entry.quiet) this.ui.showAlert(failureDetail(fault));
    });
    const isCurrent = () => call.signOuts === this.profiles.signOuts;
    if (answer && isCurrent()) this.populateResponse(answer.body, call);
    if (end !== 'reported') return end;
    if (!isCurrent()) return 'signedOut';
    return call.isLost ? 'lost' : end;
  }

  /** Like `invokeService`, but resolves with the answer or failure instead of calling back. */
  async call<T>(entry: HttpServiceConfig, request: object | string): Promise<CallResult<T>> {
    let result: CallResult<T> | undefined;
    const end = await this.invokeService<T>(
      entry,
      request,
      (value) => (result = { end: 'answered', value }),
      (failure) => (result = { end: 'refused', failure }),
    );
    return result ?? ({ end } as CallResult<T>);
  }

  /**
   * Like `call`, for callers that only need the answer. The user sees a refusal in the server's words, and is signed
   * out if the session is over; `call` leaves both to its caller. Resolves with undefined if there is no answer.
   */
  async answerTo<T>(entry: HttpServiceConfig, request: object | string): Promise<T | undefined> {
    let answer: T | undefined;
    await this.invokeService<T>(entry, request, (value) => (answer = value));
    return answer;
  }

  // Requests outside the catalogue, to a full address. They emit the answer, fail with an `HttpFailure` if the server
  // refuses, and complete without a value if any other failure has been dealt with.

  getCall<T>(address: string, how?: Quietness): Observable<T> {
    return this.sendDirectly('get', address, null, how);
  }
  postCall<T>(address: string, body: object, how?: Quietness): Observable<T> {
    return this.sendDirectly('post', address, body, how);
  }
  putCall<T>(address: string, body: object, how?: Quietness): Observable<T> {
    return this.sendDirectly('put', address, body, how);
  }
  patchCall<T>(address: string, body?: object): Observable<T> {
    return this.sendDirectly('patch', address, body);
  }
  deleteCall<T>(address: string, how?: Quietness): Observable<T> {
    return this.sendDirectly('delete', address, null, how);
  }

  private sendDirectly<T>(
    reqType: HttpServiceConfig['reqType'],
    address: string,
    body: object | null = null,
    how?: Quietness,
  ): Observable<T> {
    return defer(() => {
      const call: ServiceCall = { entry: { ...directEntry, reqType, ...how }, signOuts: this.profiles.signOuts };
      return this.send(reqType.toUpperCase(), address, body, call).pipe(map((answer) => answer.body as T));
    });
  }

  private send(
    method: string,
    address: string,
    body: object | string | null,
    call: ServiceCall,
  ): Observable<HttpResponse<unknown>> {
    const context = new HttpContext().set(SERVICE_CALL, call);
    // `readAnswer` parses texts, because Angular would treat an answer in XML as a failure.
    const responseType = call.entry.returnType === 'blob' ? 'blob' : 'text';
    const request = new HttpRequest<unknown>(method, address, body, { context, responseType });
    return this.http.request(request).pipe(filter((event) => event instanceof HttpResponse));
  }

  private populateResponse(value: unknown, { entry, invokeCallback, invokeErrorCallback }: ServiceCall): void {
    const error = responseError(value);
    const problem = value as ProblemDetails | null;
    if (error) {
      const { item } = error;
      if (!item) this.ui.showAlert(failureMessage(value));
      else if (invokeErrorCallback) invokeErrorCallback(item);
      else if (isSessionOver(item)) this.ui.autoLogout(item);
      else this.ui.showAlert(item.longMessage);
    } else if (problem?.status === 400) {
      const failure = new HttpFailure(400, '', entry.url, problem.message ?? '', problem);
      if (invokeErrorCallback && familyOf(entry).name === 'messagecenter') invokeErrorCallback(failure);
      else this.ui.showAlert(problem.detail || problem.message || failureMessage(failure));
    } else {
      invokeCallback?.(value);
    }
  }
}

type Quietness = Pick<HttpServiceConfig, 'quiet'>;

const directEntry = {
  url: '',
  serviceType: 'profile',
  returnType: 'event',
  loadingMessage: '',
} as const;
