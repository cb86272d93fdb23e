import { Service } from '@angular/core';

/** The phone's own dialer, which asks before it calls. */
@Service()
export class Dialer {
  open(number: string): void {
    // Numbers contain blanks for readability, but an iPhone doesn't accept them.
    location.href = `tel:${number.replace(/\s/g, '')}`;
  }
}
