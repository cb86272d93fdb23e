import { effect, inject, untracked } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Arrivals } from './arrivals';

/**
 * Calls back each time the page comes into view; what it was handed is there for `Arrivals.take` then. Ionic's own hook
 * tells a page in a menu nothing when a page above the menu closes.
 */
export function whenEntered(enter: () => void): void {
  const { url } = inject(Arrivals);
  const path = inject(ActivatedRoute).snapshot.pathFromRoot.flatMap(({ url }) => url.map(({ path }) => path));
  effect(() => {
    if (url().replace(/[?#].*/, '') === `/${path.join('/')}`) untracked(enter);
  });
}
