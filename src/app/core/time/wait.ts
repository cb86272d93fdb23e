export const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

/** What the work gives, or something else when that takes too long. The work itself goes on. */
export function within<T, O>(milliseconds: number, work: Promise<T>, otherwise: O): Promise<T | O> {
  return Promise.race([work, wait(milliseconds).then(() => otherwise)]);
}
