import { failureMessage, HttpFailure } from './failures';

/** The parameters of the event "authParseError", which reports every failed request. */
export function failedRequest(failure: HttpFailure, method: string): object {
  return { ...requestFailure(failure), method };
}

/** The reason for a failed request, as event parameters. */
export function requestFailure(failure: HttpFailure): object {
  const { status, name, statusText, message, url, problem } = failure;
  const { error, type, title, detail } = problem;
  const urlpathname = url.split('?')[0];
  // The rest of the text is the token itself.
  const error_description = problem.error_description?.replace(/(Invalid refresh token: ).*/s, '$1');
  const request = { name, statusText, message, url, urlpathname };
  const body = { error, error_description, type, title, detail, errorMessage: problem.message };
  return { status, ...withoutGaps({ ...request, ...body }) };
}

/** The parameters of the event "http_ctrl_parse_err", which reports failures that nothing has handled yet. */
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
