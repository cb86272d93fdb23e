import { inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';
import { whileInView } from '../core/ui/when-entered';

type Swiped = IonRouterOutlet | MenuController;

/** The number of pages in view without swipes. There are two for a moment when one replaces the other. */
const counts = new WeakMap<Swiped, number>();

/**
 * For a page that is swiped itself, such as to read something wider than the phone, or that the user must not leave by
 * accident. While it is in view and `isNeeded` returns true, no swipe opens the menu or leads back.
 */
export function withoutSwipes(isNeeded = () => true): void {
  const outlet = inject(IonRouterOutlet);
  const menus = inject(MenuController);
  const count = (change: 1 | -1) => {
    outlet.swipeGesture = canSwipe(outlet, change);
    void menus.swipeGesture(canSwipe(menus, change));
  };
  whileInView(() => {
    if (!isNeeded()) return undefined;
    count(1);
    return () => count(-1);
  });
}

function canSwipe(swiped: Swiped, change: 1 | -1): boolean {
  const count = (counts.get(swiped) ?? 0) + change;
  counts.set(swiped, count);
  return !count;
}
