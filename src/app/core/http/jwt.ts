import { decodeBase64 } from './decode-base64';

export interface TokenPayload {
  /** Seconds since the epoch. */
  exp?: number;
  email?: string;
  sub?: string;
}

/** Returns the content of a token, or an empty record if the text isn't one. */
export function parseJwt(token: string): TokenPayload {
  try {
    const part = token.split('.')[1]!.replace(/-/g, '+').replace(/_/g, '/');
    return JSON.parse(new TextDecoder().decode(decodeBase64(part))) as TokenPayload;
  } catch {
    return {};
  }
}

export function isTokenExpiredOrExpiringSoon(payload: TokenPayload): boolean {
  return hasExpired(payload, 60);
}

/** Whether a token expires within so many seconds. A token without `exp` never expires. */
export function hasExpired({ exp }: TokenPayload, within: number): boolean {
  return typeof exp === 'number' && Date.now() >= (exp - within) * 1000;
}
