import { environment } from '../../../environments/environment';

/** Whether a page belongs to the sign-up site. Only its pages open without an address bar and may sign users in. */
export function isSignUpAddress(url: string): boolean {
  if (!URL.canParse(url)) return false;
  const { protocol, hostname } = new URL(url);
  return protocol === 'https:' && environment.signUpHosts.includes(hostname);
}
