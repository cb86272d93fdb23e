import { Service } from '@angular/core';

/** The phone's own dialer, which asks before it calls. */
@Service()
export class Dialer {
  open(number: string): void {
    // Numbers are written for people; an iPhone takes none with blanks.
    location.href = `tel:${number.replace(/\s/g, '')}`;
  }
}
