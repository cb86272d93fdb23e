/*
 * Tests the path of an answer from its raw body to what a caller receives. `read` builds a
 * response and a catalogue entry and passes them through `readAnswer`; the tests then give the
 * result to `getResponseBody` or to the checks for error codes. The real XML converter is used, so
 * its failures on malformed text are covered as well.
 */
import { HttpHeaders, HttpResponse } from '@angular/common/http';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { checkAutoLogoutErrorExist, getResponseBody, isAccessTokenExpired, readAnswer } from './answers';
import { XmlTransformService } from './xml-transform.service';

/**
 * The base for each entry. With `apiParentNodeName` set, the reader looks for an envelope under
 * that name; a test overrides just the members it is about.
 */
const legacy = { url: '', reqType: 'get', loadingMessage: '', apiParentNodeName: 'CorvinResponse' } as const;
const xml = new XmlTransformService();

/**
 * Returns the entry along with the answer, because the functions that interpret an answer need the
 * same entry that it was read with.
 */
function read(body: unknown, changes: Partial<HttpServiceConfig> = {}, headers: Record<string, string> = {}) {
  const entry: HttpServiceConfig = { ...legacy, ...changes };
  const response = new HttpResponse({ body, headers: new HttpHeaders(headers) });
  return { entry, answer: readAnswer(response, entry, (text) => xml.convertToJson(text)) };
}

const envelope = (members: object) => JSON.stringify({ CorvinResponse: members });
/**
 * What an empty answer of a JSON service turns into; a receipt has the same members plus its text.
 */
const success = { Status: 'Ok', contentType: 'application/json' };

describe('an answer', () => {
  const bytes = new Blob(['<x/>'], { type: 'application/vnd.openxmlformats' });
  const errors = { Status: 'Error', ResponseErrors: { ResponseError: { errorCode: '1' } } };
  // Without an envelope name, the errors aren't looked up, so the caller gets the body with its
  // outer member still around them.
  const whole = { CorvinResponse: errors };

  // Each row holds a title, changes to the entry, the body, the expected value and optional
  // headers. The status is compared without regard to case, so `OK` gives the payload `[1]`. If
  // the payload is missing, the envelope itself comes back. `"KIOSK"` is JSON around a plain word:
  // it is neither JSON nor XML inside, so the word is kept.
  it.each<[string, Partial<HttpServiceConfig>, unknown, unknown, Record<string, string>?]>([
    ['its payload', { responseProperty: 'list' }, envelope({ Status: 'OK', list: [1] }), [1]],
    ['its envelope, without a payload', { responseProperty: 'list' }, envelope({ Status: 'Ok' }), { Status: 'Ok' }],
    ['its errors', {}, envelope(errors), errors],
    ['the whole body, when the entry names no envelope', { apiParentNodeName: undefined }, envelope(errors), whole],
    ['plain JSON', { serviceType: 'profile' }, '{"a":1}', { a: 1 }],
    ['a success, when empty', { serviceType: 'profile' }, '', success],
    ['a receipt', { serviceType: 'payment', returnType: 'text' }, '{"a":1}', { ...success, text: '{"a":1}' }],
    [
      'XML',
      {},
      '<CorvinResponse><Status>Ok</Status></CorvinResponse>',
      { Status: 'Ok' },
      { 'Content-Type': 'text/xml' },
    ],
    ['XML inside JSON', { serviceType: 'compliance', returnType: 'xml' }, '"<badge>1</badge>"', { badge: '1' }],
    ['JSON inside JSON', { serviceType: 'compliance' }, '"{\\"a\\":1}"', { a: 1 }],
    ['a word in JSON', { serviceType: 'compliance' }, '"KIOSK"', 'KIOSK'],
    ['bytes of any type', { serviceType: 'document', returnType: 'blob' }, bytes, bytes],
    [
      'the wanted headers that came',
      { serviceType: 'compliance', getResponseHeaders: ['correlation-id', 'other'] },
      '{"a":1}',
      { a: 1, 'correlation-id': '7' },
      { 'correlation-id': '7' },
    ],
    ['the whole answer of the identity service', { serviceType: 'sso' }, '{"access_token":"x"}', { access_token: 'x' }],
  ])('gives %s', (_, changes, body, value, headers) => {
    const { answer, entry } = read(body, changes, headers);
    expect(getResponseBody(answer, entry)).toEqual(value);
  });

  // The first two bodies count as empty, which a legacy back end may not send. The other two
  // aren't JSON, so they go to the XML converter, and its error is passed on because the text
  // didn't come out of a JSON string.
  it.each(['', 'null', 'Gateway error', '<a><b></a>'])('of a legacy back end cannot be "%s"', (body) => {
    expect(() => read(body)).toThrow();
  });

  // A gateway or a guest Wi-Fi may send its own page in the server's place, also a well-formed one.
  it.each<[string, Partial<HttpServiceConfig>]>([
    ['<html><body>Sign in</body></html>', {}],
    ['\n<!DOCTYPE html><html/>', { serviceType: 'profile' }],
    ['<?xml version="1.0"?>\n<!-- a --> <!-- b -->\n<HTML lang="en"/>', { serviceType: 'sso' }],
    ['<html/>', { serviceType: 'payment', returnType: 'text' }],
  ])('cannot be the web page %j', (body, changes) => {
    // The expected message proves that the page itself was recognized. With this content type, a
    // well-formed page would otherwise go to the XML converter and could pass as an answer.
    expect(() => read(body, changes, { 'Content-Type': 'application/xhtml+xml' })).toThrow('web page');
  });

  // Only the first error counts: with 8252 before 8280, the token isn't expired and the user is
  // signed out for 8252. The code 8280 alone asks for a new token and isn't a reason to sign out.
  // A status of `Ok` or an empty error list gives no code at all.
  it.each([
    [{ Status: 'ERROR', ResponseError: [{ errorCode: '8252' }, { errorCode: '8280' }] }, false, '8252'],
    [{ Status: 'error', ResponseError: [{ errorCode: '8280' }] }, true, undefined],
    [{ Status: 'Ok', ResponseError: [{ errorCode: '8280' }] }, false, undefined],
    [{ Status: 'Error', ResponseError: [] }, false, undefined],
  ])('with %j: token expired: %s, code to sign out for: %s', (members, isExpired, code) => {
    const { answer, entry } = read(envelope(members));
    expect(isAccessTokenExpired(answer, entry)).toBe(isExpired);
    expect(checkAutoLogoutErrorExist(answer, entry)).toBe(code);
  });
});
