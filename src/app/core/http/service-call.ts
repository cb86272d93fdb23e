import { HttpContextToken } from '@angular/common/http';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { CallFailure } from './failures';

/** One request with everything that its answer will need: no answer ever meets another request's callbacks. */
export interface ServiceCall {
  readonly entry: HttpServiceConfig;
  readonly invokeCallback?: (value: unknown) => void;
  readonly invokeErrorCallback?: (failure: CallFailure) => void;
  /** How many sign-outs there had been when it began: after another one its answer belongs to nobody. */
  readonly signOuts: number;
  /** Nobody waits for its answer any more. */
  isAbandoned?: boolean;
}

/** A request without a call passes the interceptor as it is. */
export const SERVICE_CALL = new HttpContextToken<ServiceCall | null>(() => null);

/**
 * How long an answer may take in a dead spot, in milliseconds. A question can soon be asked again. A change may have
 * arrived although its answer is lost: an entry that can be sent twice without harm has a shorter `timeout` of its own.
 */
export function patience({ timeout, returnType, reqType }: HttpServiceConfig): number {
  if (timeout) return timeout;
  if (returnType === 'blob') return 300_000;
  return reqType === 'get' ? 30_000 : 120_000;
}
