import { CallEnd } from '../core/http/http.service';

/** How a step on the way into the app ended. After 'stop' the way ends here: a message shows, or the user is out. */
export type StepEnd = 'next' | 'offline' | 'stop';

/** Only a lost signal and a sign-out keep the user from the next step: a request that fails is no verdict on them. */
export function afterCall(end: CallEnd): StepEnd {
  if (end === 'signedOut') return 'stop';
  return end === 'offline' ? end : 'next';
}
