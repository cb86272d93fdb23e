import { signal } from '@angular/core';

/**
 * What a page asks for whenever it comes into view; `<app-not-loaded>` offers to ask again while there is nothing to
 * show. The last answer stays until the next one is there, and the answer to an older question is dropped.
 */
export class LastAnswer<T> {
  private readonly answer = signal<T | undefined>(undefined);
  private readonly isLost = signal(false);
  private questions = 0;

  readonly value = this.answer.asReadonly();
  /** No answer has come, and there is none from before. */
  readonly isMissing = this.isLost.asReadonly();

  /**
   * `ask` resolves with undefined when no answer has come. The answer before it then still serves, unless it is said to be
   * outdated by then.
   */
  constructor(
    private readonly ask: () => Promise<T | undefined>,
    private readonly whenLost: 'keep' | 'outdated' = 'keep',
  ) {}

  async load(): Promise<void> {
    this.isLost.set(false);
    const question = ++this.questions;
    const answer = await this.ask();
    if (question !== this.questions) return;
    if (answer !== undefined || this.whenLost === 'outdated') this.answer.set(answer);
    this.isLost.set(this.answer() === undefined);
  }

  /** Takes over what the user has just changed. */
  edit(change: (answer: T) => T): void {
    this.answer.update((answer) => answer && change(answer));
  }

  /** It may not hold any more. */
  drop(): void {
    this.answer.set(undefined);
  }
}
