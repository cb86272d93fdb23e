import { fromJson } from '../../core/http/from-json';

/** The content of a representative's QR code: the PIN to sign in for a visit, or the badge number to sign out. */
interface CheckpointQrPayload {
  actionType?: string;
  details?: unknown;
}

/** Returns the PIN in a code for signing in, and undefined for any other code. */
export function signInPin(code: string): string | undefined {
  const { actionType, details } = (fromJson(code) ?? {}) as CheckpointQrPayload;
  const pin = typeof details === 'string' || typeof details === 'number' ? String(details) : '';
  // The PIN is the last part of an address, where "." and ".." would lead to another one.
  return actionType === 'SIGNIN' && !['', '.', '..'].includes(pin) ? pin : undefined;
}
