/*
 * Checks how a catalogue entry and a request together give an address and a body. Each row of the
 * first table changes a few settings of `legacy`, so one request is tested for its address and its
 * body at once. The second table checks which base address a family gets.
 */
import { environment } from '../../../environments/environment';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { requestAddress, requestBody } from './envelopes';

const legacy = { url: 'ask', reqType: 'get', loadingMessage: '' } as const;
const record = { userId: 'ann', note: 'é&' };
/**
 * The order of members counts, because the texts are compared exactly: `returnContentType` comes
 * after the request's own members.
 */
const json = '{"CorvinRequest":{"userId":"ann","note":"é&","returnContentType":"json"}}';

describe('a request', () => {
  it.each<[string, Partial<HttpServiceConfig>, object | string, string | undefined, unknown]>([
    ['has a path tail', { reqWrapper: 'url_params', appendPathVar: 'abc' }, '12?a=b', 'ask/abc/12?a=b', null],
    ['has a query', { reqWrapper: 'plain' }, 'a=1&b=2', 'ask?a=1&b=2', null],
    ['has a plain address', { appendPathVar: '' }, '', 'ask', null],
    ['has a legacy query', {}, record, `ask?corvinRequest=${encodeURIComponent(json)}`, null],
    ['has a legacy body', { reqType: 'post', appendPathVar: 'x' }, record, 'ask', `corvinRequest=${json}`],
    [
      'may ask for another content type',
      { reqType: 'put' },
      { returnContentType: 'xml' },
      'ask',
      'corvinRequest={"CorvinRequest":{"returnContentType":"xml"}}',
    ],
    ['has a plain body', { reqType: 'patch', reqWrapper: 'plain', appendPathVar: '7' }, record, 'ask/7', record],
    ['has no body for a DELETE', { reqType: 'delete', reqWrapper: 'plain' }, record, 'ask', null],
    ['encodes a path variable as one segment', { appendPathVar: '../a?b' }, '', 'ask/..%2Fa%3Fb', null],
    ['has no address if a path variable leads out of the path', { appendPathVar: '..' }, '', undefined, null],
  ])('%s', (_, changes, request, address, body) => {
    const entry = { ...legacy, ...changes };
    // The `+` binds first, so a row with `undefined` expects `undefined`, and any other row
    // expects the base address followed by its text.
    expect(requestAddress(entry, request)).toBe(address && environment.baseUri + address);
    expect(requestBody(entry, request)).toEqual(body);
  });

  // "PROFILE" shows that upper and lower case don't matter; an unknown name falls back to the
  // legacy address.
  it.each([
    ['messageCenter', environment.messageCenterBaseUri],
    ['PROFILE', environment.profileApiBaseUri],
    ['unheard of', environment.baseUri],
  ])('to the family "%s" goes to its own address', (serviceType, base) => {
    const entry = { ...legacy, serviceType } as HttpServiceConfig;
    expect(requestAddress(entry, '')).toBe(`${base}ask`);
  });
});
