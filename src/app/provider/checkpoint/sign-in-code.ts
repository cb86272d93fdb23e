import { fromJson } from '../../core/http/from-json';

/** What a representative's QR code says: the PIN of a visit to sign in, or the number of a badge to sign out. */
interface CheckpointQrPayload {
  actionType?: string;
  details?: unknown;
}

/** The PIN in a code to sign in; nothing for any other code. */
export function signInPin(code: string): string | undefined {
  const { actionType, details } = (fromJson(code) ?? {}) as CheckpointQrPayload;
  const pin = typeof details === 'string' || typeof details === 'number' ? String(details) : '';
  // A PIN ends an address, where dots would lead elsewhere.
  return actionType === 'SIGNIN' && !['', '.', '..'].includes(pin) ? pin : undefined;
}
