/*
 * Works out the HTTP headers of one request from its catalogue entry, the current tokens and the
 * device. The entry's family sets the defaults, and the return type can then overrule them. Values
 * that may be missing are first collected as they are, and withoutEmpty drops them at the end, so
 * the rules in between needn't check for them. The caller's headers go through the same filter and
 * are merged last. Nothing passed in is changed, and the result is a new object on each call.
 */
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { familyOf } from './families';

/** The tokens in use, and the login e-mail that they belong to. */
export interface HeaderTokenDetails {
  /**
   * Goes into the Authorization header after the word "Bearer", so it must be the bare token
   * without that prefix.
   */
  access_token: string;
  /**
   * Sent as SubjectIdentifier to the families that name the user, and for XML answers. If it is
   * empty, the header is left out.
   */
  subject: string;
  refresh_token: string;
}

/** The headers of the entry's family, then those that the caller added. */
export function requestHeaders(
  entry: HttpServiceConfig,
  tokens: HeaderTokenDetails | undefined,
  device: string,
): Record<string, string> {
  const { returnType } = entry;
  // The whole entry is passed, and an entry without a serviceType has to get a family too:
  // requestHeaders reads its members without a check.
  const family = familyOf(entry);
  // XML overrules the family in both directions: the user is named even where the family doesn't
  // do so, and the JSON content type is left out.
  const isXml = returnType === 'xml';
  // Blobs and plain text get neither the user's headers nor a JSON content type, whatever the
  // family says. Outside the sso family, that leaves the bearer token and what the caller adds.
  const isRaw = returnType === 'blob' || returnType === 'text';

  // Undefined is allowed here so that a missing token or subject can be assigned without a branch;
  // the return statement filters it out.
  const headers: Record<string, string | undefined> = {};
  // This family gets no bearer token, user or device, even if tokens are present, and its return
  // type makes no difference. Headers that the caller added still apply.
  if (family.name === 'sso') {
    headers['Content-Type'] = 'application/x-www-form-urlencoded; charset=UTF-8';
  } else {
    // Without the check for tokens, a call before the sign-in would send "Bearer undefined". With
    // it the value is undefined, and the header is dropped.
    headers['Authorization'] = tokens && `Bearer ${tokens.access_token}`;
    // Two examples: a document entry that returns XML passes through isXml although its family
    // doesn't name the user, while a compliance entry that returns text fails because isRaw
    // cancels namesUser.
    if (isXml || (family.namesUser && !isRaw)) {
      // The subject is undefined before the sign-in and then disappears, but the device below is
      // still sent. Such a request therefore carries event_correlation_id alone.
      headers['SubjectIdentifier'] = tokens?.subject;
      headers['event_correlation_id'] = device;
    }
    // Independent of the block above: messageCenter passes both conditions, whereas document
    // passes just this one. A document entry with returnType 'blob' gets no content type here.
    if (family.sendsJson && !isXml && !isRaw) headers['Content-Type'] = 'application/json';
  }
  // The caller's headers come second, so they win over those of the family when the names are
  // spelled the same, case included. Both sides are filtered before the merge. If the filter ran
  // afterwards, an empty Authorization from the caller would first replace the bearer token and
  // then be removed, and the request would go out without one.
  return { ...withoutEmpty(headers), ...withoutEmpty(entry.appendRequestHeaders ?? {}) };
}

/**
 * Drops members that are undefined or an empty string and returns a new record. A text such as '0'
 * isn't empty and is kept.
 */
function withoutEmpty(headers: Record<string, string | undefined>): Record<string, string> {
  // The type predicate tells the compiler that the remaining values are strings; a plain filter
  // would leave undefined in the type of the result.
  return Object.fromEntries(Object.entries(headers).filter((header): header is [string, string] => !!header[1]));
}
