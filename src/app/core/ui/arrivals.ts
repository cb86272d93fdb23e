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

  /**
   * The records handed to each page until the page takes them. A page enters some frames after the move, when the next
   * move may already be over.
   */
  private readonly handed = new WeakMap<object, object>();
  /** Grows when a page opens, and when the page in view is handed new records. */
  private stays = 0;
  /** The number of the last move that empties the stack. */
  private rootMove = 0;

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.arrive(event.urlAfterRedirects);
      // A move to the page in view enters it again, because it may have been handed new records.
      if (event instanceof NavigationSkipped && event.code === NavigationSkippedCode.IgnoredSameUrlNavigation) {
        this.arrive(this.address());
      }
    });
  }

  /** Opens a page and hands it the records, not copies. 'root' empties the stack, 'back' returns to a page in it. */
  open(url: string, records?: object, how: 'forward' | 'root' | 'back' = 'forward'): Promise<boolean> {
    const opened = this.router.navigateByUrl(url, { info: records });
    const move = this.router.currentNavigation();
    // The page was in view already, and has been entered again.
    if (!move) return Promise.resolve(true);
    // Set only now, because a move that this one cancels resets the direction.
    this.nav.setDirection(how);
    if (how === 'root') this.rootMove = move.id;
    return opened;
  }

  /**
   * Called before the page in a menu changes. If a move leads from a page above the menu to another page in it, Ionic
   * empties only the outer stack, and "Back" would lead to the former page in the menu.
   */
  emptyInnerStack(): void {
    if (this.router.currentNavigation()?.id === this.rootMove) this.nav.setDirection('root');
  }

  /** Whether another page is about to open. */
  isMoving(): boolean {
    return !!this.router.currentNavigation();
  }

  /** Returns to the page below. Resolves with false if there is none. */
  back(): Promise<boolean> {
    return this.nav.pop();
  }

  /**
   * Returns the records handed to the page that has just been entered (see `whenEntered`). They can be taken once, and
   * are undefined if the user came back to the page.
   */
  take<T extends object>(): Partial<T> | undefined {
    const page = this.pageInView();
    const records = page ? this.handed.get(page) : undefined;
    if (page) this.handed.delete(page);
    return records;
  }

  /**
   * Returns a check whether the user has stayed on the page. It turns false once another page opens, the page in view
   * is handed new records, or the session ends. Call `stay` when the user acts, and the check before a late answer
   * opens, closes or reloads something. A constructor is too early, as its page is not open yet.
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

  /** Returns the innermost page, because a menu is a page around others. */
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
