import { HttpHeaders, HttpResponse } from '@angular/common/http';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { ResponseErrorItem } from './failures';
import { familyOf } from './families';
import { fromJson } from './from-json';

/** The body of an answer. */
export interface Answer {
  /** The body as it came: its JSON value, or else its text or bytes. */
  received: unknown;
  /** The same as a record, also if the back end sent XML. */
  body: unknown;
}

type ConvertXml = (text: string) => unknown;

/** Throws when the body is neither JSON nor XML, or when it is a web page. */
export function readAnswer(answer: HttpResponse<unknown>, entry: HttpServiceConfig, convertXml: ConvertXml): Answer {
  const { returnType } = entry;
  const { name, isJson } = familyOf(entry);
  if (returnType === 'blob') return { received: answer.body, body: answer.body };

  const text = (answer.body ?? '') as string;
  if (webPage.test(text)) throw new Error('A web page came in place of the answer');
  const received = returnType === 'xml' || returnType === 'text' ? text : fromJson(text);
  const read = (body: unknown): Answer => ({ received, body: withHeaders(body, answer.headers, entry) });
  if (name === 'sso') return read(received);
  if (received === '' || received === null) {
    if (isJson) return read(success);
    throw new Error('The answer is empty');
  }
  if (name === 'payment' && returnType === 'text') return read({ ...success, text });
  if (answer.headers.get('Content-Type')?.includes('xml')) return read(convertXml(text));
  return read(typeof received === 'string' ? structured(received, received !== text, convertXml) : received);
}

/** A gateway or a guest Wi-Fi may answer in the server's place. Its page may be proper XML. */
const webPage = /^\s*(?:<\?[^>]*>\s*|<!--(?:(?!-->)[^])*-->\s*)*<(?:!doctype\s+)?html\b/i;

function withHeaders(body: unknown, headers: HttpHeaders, { getResponseHeaders = [] }: HttpServiceConfig): unknown {
  const wanted = getResponseHeaders.filter((name) => headers.get(name));
  if (!wanted.length) return body;
  return { ...(body as object), ...Object.fromEntries(wanted.map((name) => [name, headers.get(name)])) };
}

const success = { Status: 'Ok', contentType: 'application/json' };

/** Parses a text. Badges come as XML inside a JSON text, but a JSON text may also contain just words. */
function structured(text: string, isFromJson: boolean, convertXml: ConvertXml): unknown {
  const value = fromJson(text);
  if (value !== text) return typeof value === 'string' ? structured(value, true, convertXml) : value;
  try {
    return convertXml(text);
  } catch (fault) {
    if (isFromJson) return text;
    throw fault;
  }
}

/** The envelope of a legacy answer. Newer answers have some of its members. */
interface Envelope {
  Status?: string;
  /** A list, or a single error if it comes from XML. */
  ResponseError?: ResponseErrorItem | ResponseErrorItem[];
  ResponseErrors?: { ResponseError?: ResponseErrorItem | ResponseErrorItem[] };
}

const hasStatus = (envelope: Envelope, status: string) => String(envelope.Status).toLowerCase() === status;

/** Returns what the caller gets: the payload, an error envelope, or the whole body if there is no envelope. */
export function getResponseBody({ received, body }: Answer, entry: HttpServiceConfig): unknown {
  const envelope = envelopeOf(body, entry);
  if (!envelope) return familyOf(entry).isJson ? body : received;
  if (hasStatus(envelope, 'ok')) return (envelope as Record<string, unknown>)[entry.responseProperty ?? ''] || envelope;
  return envelope.ResponseError || envelope.ResponseErrors ? envelope : received;
}

/** Returns the rows of an answer. For an empty list, a legacy back end's whole envelope arrives instead. */
export function listOf<T>(answer: unknown): T[] {
  return Array.isArray(answer) ? (answer as T[]) : [];
}

export function isAccessTokenExpired(answer: Answer, entry: HttpServiceConfig): boolean {
  return errorCode(answer, entry) === '8280';
}

/** Returns the error code for which the user has to be signed out, if the answer contains one. */
export function checkAutoLogoutErrorExist(answer: Answer, entry: HttpServiceConfig): string | undefined {
  const code = errorCode(answer, entry);
  return code && autoLogoutErrorCodes.includes(code) ? code : undefined;
}

const autoLogoutErrorCodes = ['2309', '5070', '8252', '8260', '8270', '8278', '8282', '8283', '15513', '10010'];

function errorCode({ body }: Answer, entry: HttpServiceConfig): string | undefined {
  const envelope = envelopeOf(body, entry);
  return envelope && hasStatus(envelope, 'error') ? [envelope.ResponseError].flat()[0]?.errorCode : undefined;
}

/** Returns undefined unless the answer is an error envelope. `item` is its first error, which may be missing. */
export function responseError(value: unknown): { item?: ResponseErrorItem } | undefined {
  const envelope = value as Envelope | null | undefined;
  if (typeof envelope !== 'object' || !envelope || !hasStatus(envelope, 'error')) return undefined;
  return { item: [envelope.ResponseError ?? envelope.ResponseErrors?.ResponseError].flat()[0] };
}

function envelopeOf(body: unknown, { apiParentNodeName }: HttpServiceConfig): Envelope | undefined {
  if (!apiParentNodeName || typeof body !== 'object') return undefined;
  return (body as Record<string, Envelope> | null)?.[apiParentNodeName];
}
