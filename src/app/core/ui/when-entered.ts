import { computed, DestroyRef, effect, EnvironmentInjector, inject, untracked } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Arrivals } from './arrivals';

/**
 * Calls `enter` each time the page comes into view; `Arrivals.take` then returns the records that it was handed.
 * Ionic's own hook isn't called for a page in a menu when a page above the menu closes.
 */
export function whenEntered(enter: () => void): void {
  const isInView = ownAddress();
  effect(() => {
    if (isInView()) untracked(enter);
  });
}

/**
 * Holds something while the page is in view, such as the back key. `hold` returns the function that releases it, and is
 * called again when a signal that it reads changes.
 */
export function whileInView(hold: () => (() => void) | undefined): void {
  // A `computed`, so that the page keeps its hold when it is entered again.
  const isInView = computed(ownAddress());
  const holding = effect(
    (onCleanup) => {
      const release = isInView() ? hold() : undefined;
      if (release) onCleanup(release);
    },
    // Ionic stops updating a page that another one covers, which would also stop the page's own effects.
    { injector: inject(EnvironmentInjector) },
  );
  inject(DestroyRef).onDestroy(() => holding.destroy());
}

/** Returns a check whether the user is at the address of the page that is being created. */
function ownAddress(): () => boolean {
  const { url } = inject(Arrivals);
  const path = inject(ActivatedRoute).snapshot.pathFromRoot.flatMap(({ url }) => url.map(({ path }) => path));
  return () => url().replace(/[?#].*/, '') === `/${path.join('/')}`;
}
