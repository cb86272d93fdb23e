import { signal } from '@angular/core';

/**
 * Data that a page loads whenever it comes into view. `<app-not-loaded>` offers to load it again while there is nothing
 * to show. The last answer stays until the next one arrives, and late answers to older requests are dropped.
 */
export class LastAnswer<T> {
  private readonly answer = signal<T | undefined>(undefined);
  private readonly isLost = signal(false);
  private questions = 0;

  readonly value = this.answer.asReadonly();
  /** Loading has failed, and there is no earlier answer. */
  readonly isMissing = this.isLost.asReadonly();

  /** `ask` resolves with undefined if there is no answer. An earlier answer is then kept, unless it is 'outdated'. */
  constructor(
    private readonly ask: (quiet: boolean) => Promise<T | undefined>,
    private readonly whenLost: 'keep' | 'outdated' = 'keep',
  ) {}

  /** `quiet` is for `ask`: the user doesn't wait for the answer, or needn't be told again that something has failed. */
  async load(quiet = false): Promise<void> {
    this.isLost.set(false);
    const question = ++this.questions;
    const answer = await this.ask(quiet);
    if (question !== this.questions) return;
    if (answer !== undefined || this.whenLost === 'outdated') this.answer.set(answer);
    this.isLost.set(this.answer() === undefined);
  }

  /** Applies a change that the user has just made. */
  edit(change: (answer: T) => T): void {
    this.answer.update((answer) => answer && change(answer));
  }

  /** Drops the answer, which may no longer be true. */
  drop(): void {
    this.answer.set(undefined);
  }
}
