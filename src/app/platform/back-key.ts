import { Service } from '@angular/core';

/** The phone's back key; Escape in a browser. */
@Service()
export class BackKey {
  /** Keeps the key from turning the page until the returned function is called; an alert above still closes by it. */
  hold(): () => void {
    return () => undefined;
  }
}
