import { failureMessage, HttpFailure } from './failures';

/** Every failed request, as the event "authParseError" tells of it. */
export function failedRequest(failure: HttpFailure, method: string): object {
  return { ...requestFailure(failure), method };
}

/** Why a request has failed. */
export function requestFailure(failure: HttpFailure): object {
  const { status, name, statusText, message, url, problem } = failure;
  const { error, type, title, detail } = problem;
  const urlpathname = url.split('?')[0];
  // What follows is the token.
  const error_description = problem.error_description?.replace(/(Invalid refresh token: ).*/s, '$1');
  const request = { name, statusText, message, url, urlpathname };
  const body = { error, error_description, type, title, detail, errorMessage: problem.message };
  return { status, ...withoutGaps({ ...request, ...body }) };
}

/** What nobody else has dealt with, as the event "http_ctrl_parse_err" tells of it. */
export function unhandledFailure(failure: Error): object {
  const { name, message, stack } = failure;
  if (!(failure instanceof HttpFailure)) {
    return withoutGaps({ type: 'Error', errorMessage: failureMessage(failure), error: message, name, stack });
  }
  const { status, statusText, problem } = failure;
  const { title, detail, message: errorMessage } = problem;
  const type = 'error-unsuccessful-response';
  return { status, ...withoutGaps({ type, name, statusText, message, title, detail, errorMessage }) };
}

function withoutGaps(texts: Record<string, string | undefined>): object {
  return Object.fromEntries(Object.entries(texts).map(([name, text]) => [name, text || 'NA']));
}
