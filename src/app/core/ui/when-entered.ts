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
 * Keeps hold of something while the page is in view, such as the back key: `hold` returns what lets go of it, and is
 * called anew when a signal that it reads changes. To have a loader's hold on the back key count more than the page's,
 * call this before `whenEntered`.
 */
export function whileInView(hold: () => (() => void) | undefined): void {
  // Entered once more, the page keeps what it has.
  const isInView = computed(ownAddress());
  const holding = effect(
    (onCleanup) => {
      const release = isInView() ? hold() : undefined;
      if (release) onCleanup(release);
    },
    // Ionic stops drawing a page that another one covers, and the page's own effects would rest with it.
    { injector: inject(EnvironmentInjector) },
  );
  inject(DestroyRef).onDestroy(() => holding.destroy());
}

/** Whether the user is at the address of the page that is being created. */
function ownAddress(): () => boolean {
  const { url } = inject(Arrivals);
  const path = inject(ActivatedRoute).snapshot.pathFromRoot.flatMap(({ url }) => url.map(({ path }) => path));
  return () => url().replace(/[?#].*/, '') === `/${path.join('/')}`;
}
