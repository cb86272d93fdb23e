import { inject, Service, signal } from '@angular/core';
import {
  ChildrenOutletContexts,
  NavigationEnd,
  NavigationSkipped,
  NavigationSkippedCode,
  PRIMARY_OUTLET,
  Router,
} from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';

/** What one move brings along; empty once it was taken. */
interface Handed {
  records?: object;
}

/** Opens screens and hands records from one to the next. */
@Service()
export class Arrivals {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly outlets = inject(ChildrenOutletContexts);

  private readonly address = signal(this.router.url, { equal: () => false });
  readonly url = this.address.asReadonly();

  private latest: Handed = {};
  private entering: Handed | undefined;
  private readonly byPage = new WeakMap<EventTarget, Handed>();

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.arrive(event.urlAfterRedirects);
      if (event instanceof NavigationSkipped && event.code === NavigationSkippedCode.IgnoredSameUrlNavigation) {
        this.arriveAgain();
      }
    });
    // A page enters some frames after the move to it, and later still while another is on its way in.
    // The next move may be over by then, so each page has its records kept for it.
    document.addEventListener('ionViewWillEnter', ({ target }) => this.enter(target as Element), { capture: true });
  }

  /** The records arrive as they are, not as copies. 'root' empties the stack, 'back' returns to a page that is in it. */
  open(url: string, records?: object, how: 'forward' | 'root' | 'back' = 'forward'): Promise<boolean> {
    const opened = this.router.navigateByUrl(url, { info: records });
    // Over already: the page is in view, and was entered once more.
    if (!this.router.currentNavigation()) return Promise.resolve(true);
    // Not earlier: a move that this one cuts off resets the direction.
    this.nav.setDirection(how);
    return opened;
  }

  /** Returns to the page below; false when there is none. */
  back(): Promise<boolean> {
    return this.nav.pop();
  }

  /**
   * What was handed to the page that is being entered; once, and nothing on a way back.
   * For `ionViewWillEnter`. A page inside a menu has no such event when the page above the menu closes:
   * there it is time when `url` becomes the page's own.
   */
  take<T extends object>(): Partial<T> | undefined {
    const handed = this.entering ?? this.latest;
    const { records } = handed;
    handed.records = undefined;
    return records;
  }

  private arrive(url: string): void {
    this.latest = { records: this.router.currentNavigation()?.extras.info as object | undefined };
    const page = this.innermostPage();
    if (page) this.byPage.set(page, this.latest);
    this.address.set(url);
  }

  /** The page already in view is entered once more: it may have been handed something new. */
  private arriveAgain(): void {
    this.arrive(this.address());
    this.innermostPage()?.dispatchEvent(new CustomEvent('ionViewWillEnter'));
  }

  private enter(page: Element): void {
    this.entering = this.byPage.get(page);
    queueMicrotask(() => (this.entering = undefined));
  }

  private innermostPage(): Element | undefined {
    let page: Element | undefined;
    let context = this.outlets.getContext(PRIMARY_OUTLET);
    while (context?.outlet?.isActivated) {
      page = (context.outlet as unknown as IonRouterOutlet).activatedView?.element;
      context = context.children.getContext(PRIMARY_OUTLET);
    }
    return page;
  }
}
