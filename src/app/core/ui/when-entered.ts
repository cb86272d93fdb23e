import { effect, inject, untracked } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Arrivals } from './arrivals';

/**
 * Calls `enter` each time the page comes into view; `Arrivals.take` then returns the records that it was handed.
 * Ionic's own hook isn't called for a page in a menu when a page above the menu closes.
 */
export function whenEntered(enter: () => void): void {
  const { url } = inject(Arrivals);
  const path = inject(ActivatedRoute).snapshot.pathFromRoot.flatMap(({ url }) => url.map(({ path }) => path));
  effect(() => {
    if (url().replace(/[?#].*/, '') === `/${path.join('/')}`) untracked(enter);
  });
}
