import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';
import { Arrivals } from '../core/ui/arrivals';
import { withoutSwipes } from './without-swipes';

@Component({ template: '' })
class WidePage {
  constructor() {
    withoutSwipes();
  }
}

it('a page without swipes gives them back when another one comes into view, or nothing is left of it', () => {
  const url = signal('/menu/list');
  const outlet = { swipeGesture: true };
  const menu = { swipeGesture: (canSwipe: boolean) => (isMenuSwiped = canSwipe) };
  let isMenuSwiped = true;
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [{ path: 'menu/wide' }] }] } } },
      { provide: Arrivals, useValue: { url } },
      { provide: IonRouterOutlet, useValue: outlet },
      { provide: MenuController, useValue: menu },
    ],
  });
  const page = TestBed.createComponent(WidePage);
  const canSwipeAt = (place: string) => {
    url.set(place);
    page.detectChanges();
    return [outlet.swipeGesture, isMenuSwiped];
  };
  expect(canSwipeAt('/menu/list')).toEqual([true, true]);
  expect(canSwipeAt('/menu/wide')).toEqual([false, false]);
  expect(canSwipeAt('/above')).toEqual([true, true]);
  expect(canSwipeAt('/menu/wide')).toEqual([false, false]);
  page.destroy();
  expect([outlet.swipeGesture, isMenuSwiped]).toEqual([true, true]);
});
