import { DestroyRef, effect, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';
import { Arrivals } from '../core/ui/arrivals';
import { whenEntered } from '../core/ui/when-entered';

/**
 * For a page that is swiped itself, such as to read what is wider than the phone: while it is in view, no swipe opens
 * the menu or leads back.
 */
export function withoutSwipes(): void {
  const outlet = inject(IonRouterOutlet);
  const menus = inject(MenuController);
  const { url } = inject(Arrivals);
  let place: string | undefined;

  const allow = (canSwipe: boolean) => {
    place = canSwipe ? undefined : url();
    outlet.swipeGesture = canSwipe;
    void menus.swipeGesture(canSwipe);
  };
  whenEntered(() => allow(false));
  // Ionic tells a page in a menu nothing when a page above the menu opens.
  effect(() => {
    const isHere = url() === place;
    if (place !== undefined && !isHere) allow(true);
  });
  inject(DestroyRef).onDestroy(() => place !== undefined && allow(true));
}
