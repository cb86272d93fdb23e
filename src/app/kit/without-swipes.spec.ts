/*
 * Opens pages that call `withoutSwipes` and checks whether the router outlet and the menu allow
 * swipes. `open` creates a page without going to it. `canSwipeAt` then changes the fake `url`,
 * lets the effects run and returns both switches, so a test reads as a walk from place to place.
 */
import { Component, inject, Injector, signal, ViewContainerRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';
import { pageAt } from '../../testing/fakes';
import { Arrivals } from '../core/ui/arrivals';
import { withoutSwipes } from './without-swipes';

@Component({ template: '' })
class StackComponent {
  readonly pages = inject(ViewContainerRef);
}

@Component({ template: '' })
class WidePage {
  constructor() {
    withoutSwipes();
  }
}

describe('a page without swipes', () => {
  const url = signal('');
  let stack: StackComponent;
  let outlet: { swipeGesture: boolean };
  let isMenuSwiped: boolean;

  beforeEach(() => {
    url.set('/menu/list');
    // New objects for each test, because `withoutSwipes` keeps its counts per outlet and menu. A
    // reused object would bring along the count of the test before.
    outlet = { swipeGesture: true };
    isMenuSwiped = true;
    // The outlet has a property to set, but the menu has a method, so the fake stores its last
    // argument.
    const menu = { swipeGesture: (canSwipe: boolean) => (isMenuSwiped = canSwipe) };
    TestBed.configureTestingModule({
      providers: [
        { provide: Arrivals, useValue: { url } },
        { provide: IonRouterOutlet, useValue: outlet },
        { provide: MenuController, useValue: menu },
      ],
    });
    const fixture = TestBed.createComponent(StackComponent);
    fixture.autoDetectChanges();
    stack = fixture.componentInstance;
  });

  /** Opens a page above the others. */
  function open(path: string) {
    // Gives the page a path of its own, while the outlet and the menu still come from the parent
    // injector.
    const injector = Injector.create({ providers: [pageAt(path)], parent: stack.pages.injector });
    return stack.pages.createComponent(WidePage, { injector });
  }
  const canSwipeAt = (place: string) => {
    url.set(place);
    TestBed.tick();
    return [outlet.swipeGesture, isMenuSwiped];
  };

  it('allows swipes again when another page covers it, or when it is destroyed', () => {
    const page = open('/menu/wide');
    // The page exists but isn't in view yet, so creating it must not stop the swipes.
    expect(canSwipeAt('/menu/list')).toEqual([true, true]);
    expect(canSwipeAt('/menu/wide')).toEqual([false, false]);
    // Ionic no longer updates a covered page.
    page.changeDetectorRef.detach();
    expect(canSwipeAt('/above')).toEqual([true, true]);
    expect(canSwipeAt('/menu/wide')).toEqual([false, false]);
    // Destroyed while in view, without a tick afterwards: the destruction itself has to lower the
    // count to 0.
    page.destroy();
    expect([outlet.swipeGesture, isMenuSwiped]).toEqual([true, true]);
  });

  it('can be covered by another page without swipes', () => {
    open('/below');
    open('/above');
    const places = ['/below', '/above', '/below', '/elsewhere'];
    // From "/below" to "/above" one page is subtracted and the other added, which leaves a count
    // of 1 and no swipes. At "/elsewhere" the count is 0.
    expect(places.map((place) => canSwipeAt(place)[0])).toEqual([false, false, false, true]);
  });
});
