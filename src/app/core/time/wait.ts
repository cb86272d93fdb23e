export const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** Resolves with the work's result, or with `otherwise` if it takes too long. The work itself goes on. */
export function within<T, O>(milliseconds: number, work: Promise<T>, otherwise: O): Promise<T | O> {
  return Promise.race([work, wait(milliseconds).then(() => otherwise)]);
}
