/*
 * Checks that Arrivals hands records to the page they were meant for, once, through real Ionic
 * outlets and the Angular router. Pages log each entry in `entered` together with what `take` gave
 * them, and the tests wait for the log to reach a length before they go on. Where a test doesn't
 * wait, the next move is meant to overtake the one before.
 */
import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router, RouteReuseStrategy } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { NavController } from '@ionic/angular/nav-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { LoginProfileService } from '../profile/login-profile.service';
import { Arrivals } from './arrivals';
import { whenEntered } from './when-entered';

/**
 * Shared by the whole module because the router creates the pages, so a test can't pass them its
 * own list.
 */
let entered: [page: string, records: object | undefined][];

class Page {
  constructor() {
    const arrivals = inject(Arrivals);
    // `take` is called on each entry, not once in the constructor, as a page kept in the stack is
    // entered again without being created again. The name is shortened, so `APage` is logged as
    // "A".
    whenEntered(() => entered.push([this.constructor.name.replace(/\W|_|Page/g, ''), arrivals.take()]));
  }
}
@Component({ selector: 'app-a', template: '' })
class APage extends Page {}
@Component({ selector: 'app-b', template: '' })
class BPage extends Page {}
/**
 * Neither takes its records nor logs its entry, so `entries` can't be used to wait for it.
 */
@Component({ selector: 'app-careless', template: '' })
class CarelessPage {}

@Component({ selector: 'app-menu', imports: [IonRouterOutlet], template: '<ion-router-outlet />' })
class MenuPage {}
@Component({ selector: 'app-child', template: '' })
class ChildPage extends Page {}

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
})
class RootComponent {}

describe('Arrivals', () => {
  let arrivals: Arrivals;
  let nav: NavController;

  /** Waits until that many pages have been entered. */
  const entries = (count: number) => vi.waitFor(() => expect(entered).toHaveLength(count));

  beforeEach(() => {
    entered = [];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
        provideRouter([
          { path: 'a', component: APage },
          { path: 'b', component: BPage },
          { path: 'careless', component: CarelessPage },
          { path: 'locked', component: BPage, canActivate: [() => false] },
          { path: 'menu', component: MenuPage, children: [{ path: 'child/:tab', component: ChildPage }] },
        ]),
      ],
    });
    const root = TestBed.createComponent(RootComponent);
    root.autoDetectChanges();
    // Ionic's custom elements start working only once they are connected to the document.
    document.body.append(root.nativeElement as HTMLElement);
    // Lets the router follow moves that start from the location, such as `nav.back()`.
    TestBed.inject(Router).setUpLocationChangeListener();
    arrivals = TestBed.inject(Arrivals);
    nav = TestBed.inject(NavController);
  });

  it('hands a page the records themselves, and nothing when the user comes back', async () => {
    const visit = { cancel: () => undefined };
    await arrivals.open('/a', visit);
    await entries(1);
    // `toBe` demands the same object: a copy made through JSON would lose the `cancel` function.
    expect(entered[0]![1]).toBe(visit);
    expect(arrivals.take()).toBeUndefined();

    await arrivals.open('/b');
    await entries(2);
    nav.back();
    await entries(3);
    expect(entered[2]).toEqual(['A', undefined]);
  });

  it('hands records to a page that was kept in the stack', async () => {
    await arrivals.open('/a');
    await entries(1);
    await arrivals.open('/b');
    await entries(2);
    await arrivals.open('/a', { refresh: true }, 'back');
    await entries(3);
    expect(entered[2]).toEqual(['A', { refresh: true }]);
  });

  it('enters the page in view again when it is opened again', async () => {
    await arrivals.open('/a', { id: 1 });
    await entries(1);
    // By default the router ignores a move to the URL it is already at, and the page would never
    // see the new records.
    expect(await arrivals.open('/a', { id: 2 }, 'root')).toBe(true);
    await entries(2);
    await arrivals.open('/menu/child/1', { id: 3 });
    await entries(3);
    await arrivals.open('/menu/child/1', { id: 4 });
    await entries(4);
    expect(entered).toEqual([
      ['A', { id: 1 }],
      ['A', { id: 2 }],
      ['Child', { id: 3 }],
      ['Child', { id: 4 }],
    ]);
  });

  it('keeps the way back when the page in view is opened again', async () => {
    await arrivals.open('/a');
    await entries(1);
    await arrivals.open('/a', {}, 'root');
    await entries(2);
    // This move goes past Arrivals. A root direction left over from the line before would empty
    // the stack here, and `pop` would then find no page to return to.
    await TestBed.inject(Router).navigateByUrl('/b');
    await entries(3);
    expect(await nav.pop()).toBe(true);
  });

  it("keeps a page's records if the next move ends before the page is in view", async () => {
    await arrivals.open('/a', { id: 1 });
    await arrivals.open('/b', { id: 2 });
    // Only B has been entered by now, as the second move overtook A's entry. A's records must wait
    // until the user goes back to it.
    await entries(1);
    nav.back();
    await entries(2);
    expect(entered).toEqual([
      ['B', { id: 2 }],
      ['A', { id: 1 }],
    ]);
  });

  it.each([
    ['a page did not take', () => arrivals.open('/careless', { id: 1 })],
    ['a guard refused', () => arrivals.open('/locked', { id: 1 })],
    ['a failed move carried', () => arrivals.open('/unknown', { id: 1 }).catch(() => undefined)],
    ['a cancelled move carried', () => void arrivals.open('/a', { id: 1 })],
  ])('never hands the next page records that %s', async (_, move) => {
    // The cancelled case returns nothing to wait for, so its move to A is still under way when B
    // is opened.
    await move();
    await arrivals.open('/b');
    await entries(1);
    expect(entered).toEqual([['B', undefined]]);
  });

  it('empties the stack for a root page, even if that cancels another move', async () => {
    await arrivals.open('/a');
    await entries(1);
    void arrivals.open('/careless');
    await arrivals.open('/b', undefined, 'root');
    await entries(2);
    // False means that nothing lies below B: neither A nor the page of the cancelled move.
    expect(await nav.pop()).toBe(false);
  });

  it('knows whether the user has stayed on a page', async () => {
    await arrivals.open('/a', { id: 1 });
    await entries(1);
    const firstStay = arrivals.stay();
    // Opening the same page without records enters it again but doesn't end the stay; the later
    // opening with records does.
    await arrivals.open('/a');
    await entries(2);
    expect(firstStay()).toBe(true);

    await arrivals.open('/a', { id: 2 });
    expect(firstStay()).toBe(false);
    const secondStay = arrivals.stay();
    await arrivals.open('/b');
    nav.back();
    // Waits for the URL rather than an entry, because B may be left before it is entered. The URL
    // is A's again, yet the earlier stay is over.
    await vi.waitFor(() => expect(arrivals.url()).toBe('/a'));
    expect(secondStay()).toBe(false);

    const thirdStay = arrivals.stay();
    expect(thirdStay()).toBe(true);
    // No move follows, so the stay ends through the sign-out alone.
    TestBed.inject(LoginProfileService).endSession();
    expect(thirdStay()).toBe(false);
  });

  it("hands records to a menu's page that comes back into view", async () => {
    await arrivals.open('/menu/child/1', { id: 1 });
    await entries(1);
    await arrivals.open('/a');
    await entries(2);
    // The child sits in the menu's own outlet, and both were kept while A was in view. The records
    // must reach the child, although it is the menu that the outer outlet brings back.
    await arrivals.open('/menu/child/1', { id: 2 }, 'back');
    await entries(3);
    expect(entered).toEqual([
      ['Child', { id: 1 }],
      ['A', undefined],
      ['Child', { id: 2 }],
    ]);
  });
});
