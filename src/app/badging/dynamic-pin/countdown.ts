import { PIN_SECONDS } from '../visit-time';

/** Returns a PIN's remaining time as a text, and the part of the hour that has passed, from 0 to 1. */
export function countdown(secondsRemaining: number) {
  const minutes = Math.floor((secondsRemaining % PIN_SECONDS) / 60);
  return {
    displayTime: `${String(minutes).padStart(2, '0')}m ${secondsRemaining % 60}s`,
    elapsed: Math.max(0, 1 - secondsRemaining / PIN_SECONDS),
    isShort: secondsRemaining <= 60,
  };
}
