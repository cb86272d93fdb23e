/*
 * Checks which headers a request gets, by calling requestHeaders with small catalogue entries and
 * comparing the whole result. The expected sets are built up from shared parts, so a row shows
 * which groups of headers belong together. The first test signs a user in through fixed tokens and
 * varies the service type, the return type and the caller's own headers. The second passes no
 * tokens at all. Since whole objects are compared, a header too many fails a case just as a
 * missing one does.
 */
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { requestHeaders } from './request-headers';

/**
 * The values differ from one another, so a header filled from the wrong token shows up in the
 * comparison. The refresh token is in none of the expected sets.
 */
const tokens = { access_token: 'access', subject: 'ann@a.example', refresh_token: 'refresh' };
const bearer = { Authorization: 'Bearer access' };
/**
 * Extends the bearer set, as the rows that name the user also expect the access token. 'phone-1'
 * is the device passed as the third argument.
 */
const named = { ...bearer, SubjectIdentifier: 'ann@a.example', event_correlation_id: 'phone-1' };
/**
 * Kept apart from the other sets because the content type doesn't depend on whether the user is
 * named: messageCenter expects both, document expects JSON without the user.
 */
const json = { 'Content-Type': 'application/json' };

describe('the headers of a request', () => {
  // A row holds the changes to a plain entry and the headers expected for it. The document rows
  // show how the return type overrules the family: JSON by default, the bearer token alone for a
  // blob, and the user without a content type for XML. In the last row, 'text' leaves out the
  // user's headers, '7' is added, and the empty Authorization is dropped before the merge, so the
  // bearer token stays.
  it.each<[Partial<HttpServiceConfig>, object]>([
    [{}, named],
    [{ serviceType: 'kiosk' }, named],
    [{ serviceType: 'compliance' }, named],
    [{ serviceType: 'messageCenter' }, { ...named, ...json }],
    [{ serviceType: 'document' }, { ...bearer, ...json }],
    [{ serviceType: 'document', returnType: 'blob' }, bearer],
    [{ serviceType: 'document', returnType: 'xml' }, named],
    [{ serviceType: 'compliance', returnType: 'text' }, bearer],
    [{ serviceType: 'sso' }, { 'Content-Type': 'application/x-www-form-urlencoded; charset=UTF-8' }],
    [
      { returnType: 'text', appendRequestHeaders: { 'correlation-id': '7', Authorization: '' } },
      { ...bearer, 'correlation-id': '7' },
    ],
  ])('for %j', (changes, headers) => {
    // The changes are spread last, so a row can replace a default. "as const" keeps 'get' a
    // literal type; as a plain string it wouldn't fit an entry's reqType.
    const entry = { url: '', reqType: 'get', loadingMessage: '', ...changes } as const;
    // toEqual ignores the order of the headers and treats a member that is undefined like one that
    // is absent.
    expect(requestHeaders(entry, tokens, 'phone-1')).toEqual(headers);
  });

  // Covers the calls made while there are no tokens. The entry has no service type, so with tokens
  // it would get the three headers of the first row above.
  it("don't name a user before the first sign-in", () => {
    const entry = { url: '', reqType: 'get', loadingMessage: '' } as const;
    // The device is known without a sign-in, so its header remains. Authorization and
    // SubjectIdentifier must be gone, not sent as the text "undefined".
    expect(requestHeaders(entry, undefined, 'phone-1')).toEqual({ event_correlation_id: 'phone-1' });
  });
});
