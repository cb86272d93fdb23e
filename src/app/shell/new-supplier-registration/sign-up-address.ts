import { environment } from '../../../environments/environment';

/** Whether a page belongs to the sign-up site: only those open in a window without an address bar, and sign users in. */
export function isSignUpAddress(url: string): boolean {
  if (!URL.canParse(url)) return false;
  const { protocol, hostname } = new URL(url);
  return protocol === 'https:' && environment.signUpHosts.includes(hostname);
}
