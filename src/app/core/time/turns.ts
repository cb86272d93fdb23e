/** A queue: each step starts when the one before it is over, in the order of the calls. A failed step stops no other. */
export function turns(): <T>(step: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(step: () => Promise<T>) => {
    const turn = last.then(step);
    last = turn.catch(() => undefined);
    return turn;
  };
}

/** A gate: lets a step in only when the one before it is over, so that a second tap does nothing. */
export function singly(): <T>(step: () => Promise<T>) => Promise<T | undefined> {
  let isBusy = false;
  return async (step) => {
    if (isBusy) return undefined;
    isBusy = true;
    return step().finally(() => (isBusy = false));
  };
}
