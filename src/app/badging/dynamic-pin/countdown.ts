/** A PIN opens doors for an hour. */
export const PIN_SECONDS = 3600;

/** What is left of a PIN's life, in words and as the part of the hour that is over. */
export function countdown(secondsRemaining: number) {
  const minutes = Math.floor((secondsRemaining % PIN_SECONDS) / 60);
  return {
    displayTime: `${String(minutes).padStart(2, '0')}m ${secondsRemaining % 60}s`,
    elapsed: Math.max(0, 1 - secondsRemaining / PIN_SECONDS),
    isShort: secondsRemaining <= 60,
  };
}
