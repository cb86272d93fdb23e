import { HttpServiceConfig } from '../catalogue/http-service-config';
import { familyOf } from './families';

/** Returns the full address of a request, or undefined if `appendPathVar` would lead out of the path. */
export function requestAddress(entry: HttpServiceConfig, request: object | string): string | undefined {
  const { url, reqType, reqWrapper, appendPathVar } = entry;
  let address = familyOf(entry).base + url;
  if (appendPathVar && reqType !== 'post') {
    // The value may come from a push message. Browsers resolve dots even when they are encoded.
    if (['.', '..'].includes(appendPathVar)) return undefined;
    address += `/${encodeURIComponent(appendPathVar)}`;
  }
  if (reqType === 'get' && request !== '') {
    const tail = populateRequest(entry, request);
    address += (reqWrapper === 'url_params' ? '/' : '?') + (tail as string);
  }
  return address;
}

/** Returns the body of a request, or null if it has none. */
export function requestBody(entry: HttpServiceConfig, request: object | string): object | string | null {
  return ['get', 'delete'].includes(entry.reqType) || request === '' ? null : populateRequest(entry, request);
}

function populateRequest({ reqType, reqWrapper }: HttpServiceConfig, request: object | string): object | string {
  if (reqWrapper) return request;
  const { returnContentType } = request as { returnContentType?: string };
  const record = { ...(request as object), returnContentType: returnContentType || 'json' };
  const json = JSON.stringify({ CorvinRequest: record });
  return `corvinRequest=${reqType === 'get' ? encodeURIComponent(json) : json}`;
}
