import { fromJson } from '../../core/http/from-json';
import { Credentials } from './password-grant';

/** Reads the credentials that a sign-up on the web leaves for the first sign-in. Returns undefined if invalid. */
export function autoLoginCredentials(text: string): Credentials | undefined {
  const { message, userName, key } = (fromJson(text) ?? {}) as Record<string, unknown>;
  if (message !== 'mobileAutoLogin' || typeof userName !== 'string' || typeof key !== 'string') return undefined;
  try {
    // Both are already encoded for the request.
    return { userId: decodeURIComponent(userName), username: userName, password: key };
  } catch {
    return undefined;
  }
}
