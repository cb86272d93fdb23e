import { scryptAsync } from '@noble/hashes/scrypt.js';

/** Converts a passcode to the text that is stored: a new salt and the hash made with it. */
export function storedPasscode(digits: string): Promise<string> {
  return hash(digits, base64(crypto.getRandomValues(new Uint8Array(16))));
}

/** Earlier versions of the app stored the four digits as plain text. */
export async function isPasscode(digits: string, stored: string): Promise<boolean> {
  if (/^\d{4}$/.test(stored)) return digits === stored;
  const [salt = ''] = stored.split('.');
  return (await hash(digits, salt)) === stored;
}

/** Takes a slow phone 0.2 seconds, without blocking the screen. Four digits would not be safer with a slower hash. */
async function hash(digits: string, salt: string): Promise<string> {
  return `${salt}.${base64(await scryptAsync(digits, salt, { N: 2 ** 12, r: 8, p: 1 }))}`;
}

const base64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes));
