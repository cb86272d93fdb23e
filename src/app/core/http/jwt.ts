export interface TokenPayload {
  /** Seconds since the epoch. */
  exp?: number;
  email?: string;
  sub?: string;
}

/** What a token says; an empty record for a text that is none. */
export function parseJwt(token: string): TokenPayload {
  try {
    const part = token.split('.')[1]!.replace(/-/g, '+').replace(/_/g, '/');
    const bytes = Uint8Array.from(atob(part), (byte) => byte.charCodeAt(0));
    return JSON.parse(new TextDecoder().decode(bytes)) as TokenPayload;
  } catch {
    return {};
  }
}

export function isTokenExpiredOrExpiringSoon(payload: TokenPayload): boolean {
  return hasExpired(payload, 60);
}

/** Whether a token ends within so many seconds; never for one without an end. */
export function hasExpired({ exp }: TokenPayload, within: number): boolean {
  return typeof exp === 'number' && Date.now() >= (exp - within) * 1000;
}
