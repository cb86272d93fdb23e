import { CallEnd } from '../core/http/http.service';

/** How a step of the sign-in ended. No further step follows 'stop': a message is shown, or the user is signed out. */
export type StepEnd = 'next' | 'offline' | 'stop';

/** Only a missing signal or a sign-out prevents the next step. A failed request says nothing about the user. */
export function afterCall(end: CallEnd): StepEnd {
  if (end === 'signedOut') return 'stop';
  return end === 'offline' ? end : 'next';
}
