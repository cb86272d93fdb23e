/*
 * Puts the menu frame into a small Ionic app with a real router, because highlighting, the page
 * stack and the disabling of the menu all depend on real navigation. `Arrivals` moves between two
 * pages inside the menu and one above it, and the tests read the result from the document. Every
 * test starts at "Visits".
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Arrivals } from '../../core/ui/arrivals';
import { MenuEntry, MenuFrameComponent } from './menu-frame.component';

@Component({ selector: 'app-menu', imports: [MenuFrameComponent], template: '<app-menu-frame [entries]="entries" />' })
class MenuPage {
  protected readonly entries: MenuEntry[] = [
    { title: 'Visits', url: '/menu/visits', ionIcon: 'chevron-down-circle' },
    { title: 'More', children: [{ title: 'Help', url: '/menu/help', ionIcon: 'chevron-down-circle' }] },
  ];
}
@Component({ selector: 'app-page', template: '' })
class PlainPage {}

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
})
class RootComponent {}

const children = [
  { path: 'visits', component: PlainPage },
  { path: 'help', component: PlainPage },
];

describe('MenuFrameComponent', () => {
  let arrivals: Arrivals;
  // Gives undefined if there is no such button. The click then throws, and `vi.waitFor` tries
  // again.
  const button = (title: string) =>
    [...document.querySelectorAll('button')].find((entry) => entry.textContent.trim() === title)!;
  const current = () => [...document.querySelectorAll('[aria-current]')].map((entry) => entry.textContent.trim());

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
        provideRouter([
          { path: 'menu', component: MenuPage, children },
          { path: 'above', component: PlainPage },
        ]),
      ],
    });
    const root = TestBed.createComponent(RootComponent);
    root.autoDetectChanges();
    document.body.append(root.nativeElement as HTMLElement);
    arrivals = TestBed.inject(Arrivals);
    // The query has to be ignored when the address is compared with the entries:
    // "/menu/visits?day=1" still belongs to "Visits".
    await arrivals.open('/menu/visits?day=1');
  });

  it('opens pages, and highlights the open one, or its group if that is closed', async () => {
    // The spy still navigates. It is set up after the first page was opened, so it counts only
    // what the menu does.
    const open = vi.spyOn(arrivals, 'open');
    await vi.waitFor(() => expect(current()).toEqual(['Visits']));

    button('More').click();
    await vi.waitFor(() => button('Help').click());
    expect(open).toHaveBeenCalledExactlyOnceWith('/menu/help', undefined, 'root');
    await vi.waitFor(() => expect(current()).toEqual(['Help']));

    // Closes the group again. "Help" is then out of sight, so the mark moves to the group that
    // contains it.
    button('More').click();
    await vi.waitFor(() => expect(current()).toEqual(['More']));
  });

  it('keeps no former page after a move from above the menu that empties the stack', async () => {
    // Counts only pages inside the frame; the page at "/above" has the same selector but lies
    // outside it.
    const pagesInMenu = () => document.querySelectorAll('app-menu-frame app-page').length;
    await vi.waitFor(() => expect(pagesInMenu()).toBe(1));
    await arrivals.open('/above');
    await arrivals.open('/menu/help', undefined, 'root');
    await vi.waitFor(() => expect(pagesInMenu()).toBe(1));
    // False means that there was no page to return to, so the move has emptied the stack.
    expect(await arrivals.back()).toBe(false);
  });

  it('disables the menu while another page is above it', async () => {
    const menu = document.querySelector('ion-menu')!;
    // The frame listens to Ionic's view events on its parent element, here `app-menu`. Leaving
    // that page disables the menu, and entering it again enables it.
    await arrivals.open('/above');
    await vi.waitFor(() => expect(menu.disabled).toBe(true));
    await arrivals.open('/menu/visits', undefined, 'back');
    await vi.waitFor(() => expect(menu.disabled).toBe(false));
  });
});
