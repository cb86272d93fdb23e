import { Service } from '@angular/core';

/** The phone's own mail app. */
@Service()
export class Mail {
  /** Opens a new mail with its recipient and subject filled in. */
  compose(to: string, subject = ''): void {
    location.href = `mailto:${to}` + (subject && `?subject=${encodeURIComponent(subject)}`);
  }
}
