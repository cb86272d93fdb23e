import { HttpContextToken } from '@angular/common/http';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { CallFailure } from './failures';

/** One request with everything that its answer needs, so that answers can't reach another request's callbacks. */
export interface ServiceCall {
  readonly entry: HttpServiceConfig;
  readonly invokeCallback?: (value: unknown) => void;
  readonly invokeErrorCallback?: (failure: CallFailure) => void;
  /** The number of sign-outs when the request began. After another one, its answer is dropped. */
  readonly signOuts: number;
  /** No answer came to a request with a `lostMessage`, which may have worked all the same. */
  isLost?: boolean;
  /** The caller no longer waits for the answer. */
  isAbandoned?: boolean;
}

/** A request without a call passes the interceptor as it is. */
export const SERVICE_CALL = new HttpContextToken<ServiceCall | null>(() => null);

/**
 * How long to wait for an answer, in milliseconds. A GET gives up early, as it can be sent again. A change may have
 * arrived although its answer is lost, so it waits longer; an entry that can safely be sent twice sets a shorter
 * `timeout`.
 */
export function patience({ timeout, returnType, reqType }: HttpServiceConfig): number {
  if (timeout) return timeout;
  if (returnType === 'blob') return 300_000;
  return reqType === 'get' ? 30_000 : 120_000;
}
