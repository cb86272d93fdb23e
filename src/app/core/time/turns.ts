/** A queue: each step starts when the one before it is over, in the order of the calls. A failed step stops no other. */
export function turns(): <T>(step: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(step: () => Promise<T>) => {
    const turn = last.then(step);
    last = turn.catch(() => undefined);
    return turn;
  };
}
