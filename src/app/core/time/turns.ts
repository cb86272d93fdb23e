import { Signal, signal, untracked } from '@angular/core';

/** A queue: each step starts when the one before it is over, in the order of the calls, even if that one failed. */
export function turns(): <T>(step: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(step: () => Promise<T>) => {
    const turn = last.then(step);
    last = turn.catch(() => undefined);
    return turn;
  };
}

/** Runs one step at a time and ignores any other meanwhile, so that a second tap does nothing. */
export interface Gate {
  <T>(step: () => Promise<T>): Promise<T | undefined>;
  isBusy: Signal<boolean>;
}

export function singly(): Gate {
  const isBusy = signal(false);
  const enter = async <T>(step: () => Promise<T>) => {
    if (untracked(isBusy)) return undefined;
    isBusy.set(true);
    return step().finally(() => isBusy.set(false));
  };
  return Object.assign(enter, { isBusy: isBusy.asReadonly() });
}
