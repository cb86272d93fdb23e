import { inject, Service, signal } from '@angular/core';
import {
  ChildrenOutletContexts,
  NavigationEnd,
  NavigationSkipped,
  NavigationSkippedCode,
  PRIMARY_OUTLET,
  Router,
} from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { LoginProfileService } from '../profile/login-profile.service';

/** Opens screens and hands records from one to the next. */
@Service()
export class Arrivals {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly outlets = inject(ChildrenOutletContexts);
  private readonly profiles = inject(LoginProfileService);

  private readonly address = signal(this.router.url, { equal: () => false });
  readonly url = this.address.asReadonly();

  /** By page, until it takes them: it enters some frames after the move, and the next move may be over by then. */
  private readonly handed = new WeakMap<object, object>();
  /** Counts the pages opened so far, and what the page in view was handed anew. */
  private stays = 0;

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.arrive(event.urlAfterRedirects);
      // The page in view is entered once more: it may have been handed something new.
      if (event instanceof NavigationSkipped && event.code === NavigationSkippedCode.IgnoredSameUrlNavigation) {
        this.arrive(this.address());
      }
    });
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

  /** What was handed to the page that has been entered (`whenEntered`); once, and nothing on a way back. */
  take<T extends object>(): Partial<T> | undefined {
    const page = this.pageInView();
    const records = page ? this.handed.get(page) : undefined;
    if (page) this.handed.delete(page);
    return records;
  }

  /**
   * Whether the user is still where they are now: the check turns false once another page opens, the page in view is
   * handed something new, or the session ends. Take it when the user acts, and ask it before a late answer opens, closes
   * or reloads something. A constructor is too early, as its page is not open yet.
   */
  stay(): () => boolean {
    const { stays } = this;
    const { signOuts } = this.profiles;
    return () => stays === this.stays && signOuts === this.profiles.signOuts;
  }

  private arrive(url: string): void {
    const records = this.router.currentNavigation()?.extras.info as object | undefined;
    if (records || url !== this.address()) this.stays++;
    const page = this.pageInView();
    if (page && records) this.handed.set(page, records);
    this.address.set(url);
  }

  /** The innermost: a menu is a page around others. */
  private pageInView(): object | null {
    let page: object | null = null;
    let context = this.outlets.getContext(PRIMARY_OUTLET);
    while (context?.outlet?.isActivated) {
      page = context.outlet.component;
      context = context.children.getContext(PRIMARY_OUTLET);
    }
    return page;
  }
}
