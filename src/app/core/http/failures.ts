import { HttpErrorResponse } from '@angular/common/http';
import { fromJson } from './from-json';

/** An error in the envelope of a legacy back end. */
export interface ResponseErrorItem {
  errorCode: string;
  /** For the user. */
  longMessage: string;
  shortMessage: string;
}

/** The details that newer back ends send with a refusal. The identity service has members of its own. */
export interface ProblemDetails {
  status?: number;
  title?: string;
  /** For the user. */
  detail?: string;
  message?: string;
  type?: string;
  error?: string;
  /** Plain text, or JSON with a `code`. */
  error_description?: string;
}

/** A request that failed on its way, or was refused with a status. */
export class HttpFailure extends Error {
  override readonly name = 'HttpErrorResponse';

  constructor(
    /** 0 when no answer arrived. */
    readonly status: number,
    /** The reason phrase; often empty. */
    readonly statusText: string,
    readonly url: string,
    message: string,
    /** The body; a text when it is not JSON. */
    readonly error: ProblemDetails | string,
  ) {
    super(message);
  }

  /** For a request whose answer didn't come, or came too late. */
  static lost(address: string): HttpFailure {
    return new HttpFailure(0, '', withoutSecrets(address), 'No answer', {});
  }

  get problem(): ProblemDetails {
    return typeof this.error === 'string' ? { message: this.error } : this.error;
  }

  /** `address` is for an answer that breaks off, which has no URL of its own. */
  static async from(response: HttpErrorResponse, address: string): Promise<HttpFailure> {
    const { status, statusText, url, message } = response;
    // If the server sent no reason, Angular and iPhones put in texts of their own.
    const reason = /^(OK|Unknown Error|HTTP\/.*)$/.test(statusText) ? '' : statusText.trim();
    const body = await readBody(response.error);
    return new HttpFailure(status, reason, withoutSecrets(url ?? address), withoutSecrets(message), body);
  }
}

/** What an error callback gets: a legacy error, a refusal, or just the text or code that matters. */
export type CallFailure = ResponseErrorItem | HttpFailure | string;

/** Whether an error means that the user has to sign in again. */
export const isSessionOver = ({ errorCode }: ResponseErrorItem): boolean => ['5000', 'CM_5188'].includes(errorCode);

export const offlineMessage = 'You are offline. Try again later.';

/** Returns the message for the user if the server sent none. */
export function failureMessage(failure: unknown): string {
  return failure instanceof HttpFailure && failure.statusText
    ? `${failure.statusText}. Please try again later.`
    : 'Service Temporarily Unavailable.\nPlease Try again later.';
}

/** Returns the server's message for the user, or an empty text if there is none. */
export function failureDetail(failure: CallFailure): string {
  if (typeof failure === 'string') return failure;
  if (!(failure instanceof HttpFailure)) return failure.longMessage;
  const { error } = failure;
  if (typeof error !== 'string') return error.detail ?? '';
  return error.trimStart().startsWith('<') ? '' : error;
}

/** Returns the error code of a legacy back end, or an empty text for any other failure. */
export function failureCode(failure: CallFailure): string {
  return typeof failure === 'object' && 'errorCode' in failure ? failure.errorCode : '';
}

/** A failure as parameters of an analytics event. */
export function failureParams(failure: CallFailure): object {
  if (typeof failure === 'string') return { error_detail: failure };
  if (!(failure instanceof HttpFailure)) {
    return { error_detail: failure.longMessage, error_status: failure.errorCode };
  }
  const { problem, name, status, statusText } = failure;
  return { error_detail: problem.detail, error_status: problem.status, name, status, statusText };
}

async function readBody(body: unknown): Promise<ProblemDetails | string> {
  const text = body instanceof Blob ? await body.text() : body;
  if (typeof text !== 'string') return {};
  const value = fromJson(text);
  return value && typeof value === 'object' ? withTexts(value) : text;
}

/** Converts members to text, because some servers send other values there. */
function withTexts(problem: ProblemDetails): ProblemDetails {
  const members = ['title', 'detail', 'message', 'type', 'error', 'error_description'] as const;
  const kept = { ...problem };
  for (const name of members) {
    const value: unknown = problem[name] ?? undefined;
    kept[name] = typeof value === 'string' ? value : JSON.stringify(value);
  }
  return kept;
}

/** Removes the secrets in which some addresses end: a visit's PIN, a saved card, or the phone's push token. */
function withoutSecrets(text: string): string {
  return text.replace(/(badging\/details\/|\/cards\/|userDevice\/)[^/?#\s]+/gi, '$1NA');
}
