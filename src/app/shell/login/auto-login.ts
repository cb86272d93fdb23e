import { fromJson } from '../../core/http/from-json';
import { Credentials } from './password-grant';

/** Reads what the sign-up on the web has left behind for the first sign-in; nothing when it is of no use. */
export function autoLoginCredentials(text: string): Credentials | undefined {
  const { message, userName, key } = (fromJson(text) ?? {}) as Record<string, unknown>;
  if (message !== 'mobileAutoLogin' || typeof userName !== 'string' || typeof key !== 'string') return undefined;
  try {
    // Both come encoded as they go into the request.
    return { userId: decodeURIComponent(userName), username: userName, password: key };
  } catch {
    return undefined;
  }
}
