import { signal } from '@angular/core';

/**
 * What a page asks for whenever it comes into view. The last answer stays until the next one is there. Answers to an
 * older question are dropped.
 */
export class LastAnswer<T> {
  private readonly answer = signal<T | undefined>(undefined);
  private readonly isLost = signal(false);
  private questions = 0;

  readonly value = this.answer.asReadonly();
  /** There is nothing to show: `<app-not-loaded>` offers to ask again. */
  readonly isMissing = this.isLost.asReadonly();

  /** `ask` resolves with nothing when no answer has come. */
  constructor(private readonly ask: () => Promise<T | undefined>) {}

  async load(): Promise<void> {
    this.isLost.set(false);
    const question = ++this.questions;
    const answer = await this.ask();
    if (question !== this.questions) return;
    if (answer !== undefined) this.answer.set(answer);
    this.isLost.set(this.answer() === undefined);
  }

  /** It may not hold any more. */
  drop(): void {
    this.answer.set(undefined);
  }
}
