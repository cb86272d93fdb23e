import { Service } from '@angular/core';

/** The phone's own mail app. */
@Service()
export class Mail {
  /** A new mail with its recipient filled in. */
  compose(to: string): void {
    location.href = `mailto:${to}`;
  }
}
