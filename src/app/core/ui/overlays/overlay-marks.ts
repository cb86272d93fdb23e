import { Service } from '@angular/core';
import { focusTitle } from '../focus-title';

const overlay = ':is(ion-modal, ion-loading, ion-alert, ion-popover, ion-action-sheet)';
/** Overlays that briefly take the focus from a page or a modal. */
const passing = ':is(ion-loading, ion-alert, ion-action-sheet)';
/** What can get the focus back. Fields are left out, because focusing one would open the keyboard. */
const controls = 'button, [role=switch], [role=checkbox], [role=radio], [type=checkbox], [type=radio]';

/**
 * Corrects Ionic's handling of several overlays at once. Under an overlay, Ionic hides the page from screen readers and
 * keeps it from scrolling. It forgets to undo that when two overlays close at the same moment, undoes it too early when
 * one closes under another, and never hides an overlay that is under another one.
 * Ionic also loses the focus when a page opens, when one overlay follows another, such as a sheet or a modal after a
 * loader, and when the control used last is a switch or has gone. This class gives it back to that control, or else to
 * the title.
 */
@Service()
export class OverlayMarks {
  /** The control used last, unless that was a field. */
  private control: HTMLElement | undefined;
  /** The control that each modal was opened from, or that was used last on a page that the user has left. */
  private readonly openers = new WeakMap<EventTarget, HTMLElement | undefined>();

  /** The page entered last. */
  private page: ParentNode = document;
  /** The page left last. Ionic hides it a moment later, and until then a closing loader can give it the focus back. */
  private left: Element | undefined;
  /** The overlays that are open or opening, the topmost last. */
  private shown: HTMLElement[] = [];

  constructor() {
    document.addEventListener('focusin', (event) => this.remember(event));
    document.addEventListener('willPresent', ({ target }) => {
      this.openers.set(target!, this.control);
      if ((target as Element).matches(overlay)) this.shown.push(target as HTMLElement);
      // A loader stays above a modal that opens after it.
      this.shown.sort((a, b) => Number(a.style.zIndex) - Number(b.style.zIndex));
      this.mark();
    });
    document.addEventListener('didPresent', () => this.mark());
    document.addEventListener('didDismiss', ({ target }) => {
      this.shown = this.shown.filter((other) => other !== target);
      setTimeout(() => {
        this.mark();
        const isModal = (target as Element).matches('ion-modal');
        if (isModal) this.control = this.openers.get(target!);
        if (isModal || (target as Element).matches(passing)) this.returnFocus();
      });
    });
    // Until a menu has closed, it keeps the focus in itself.
    document.addEventListener('ionDidClose', () => setTimeout(() => this.returnFocus()));
    // These events don't bubble, so they are captured.
    document.addEventListener('ionViewWillLeave', ({ target }) => this.openers.set(target!, this.control), true);
    document.addEventListener('ionViewDidEnter', ({ target }) => this.enter(target as Element), true);
    document.addEventListener('ionViewDidLeave', ({ target }) => (this.left = target as Element), true);
    document.addEventListener('ionViewWillEnter', () => (this.left = undefined), true);
  }

  private remember(focus: Event): void {
    const [element] = focus.composedPath() as HTMLElement[];
    // The list of a round button closes with the tap, so the round button itself counts as used last.
    if ((focus.target as Element).closest(`${passing}, ion-fab-list, ion-menu`)) return;
    this.control = element?.matches(controls) ? element : undefined;
  }

  private enter(page: Element): void {
    // The page of a modal enters, too. Ionic moves the focus to the modal itself.
    if (page.closest(overlay)) return;
    this.page = page;
    this.control = this.openers.get(page);
    if (this.shown.length || page.contains(document.activeElement)) return;
    // The page that the user leaves still exists, and may have the focus.
    (document.activeElement as HTMLElement | null)?.blur();
    this.returnFocus();
  }

  private returnFocus(): void {
    const hasFocus = () => document.activeElement !== document.body && !this.left?.contains(document.activeElement);
    if (hasFocus() || document.querySelector(`${passing}:not(.overlay-hidden), ion-menu.show-menu`)) return;
    this.control?.focus({ preventScroll: true });
    if (!hasFocus()) focusTitle(this.shown.at(-1) ?? this.page);
  }

  private mark(): void {
    const top = this.shown.at(-1);
    for (const other of this.shown) {
      if (other === top) other.removeAttribute('aria-hidden');
      else other.setAttribute('aria-hidden', 'true');
    }
    const page = document.querySelector('ion-app > ion-router-outlet');
    if (top) {
      page?.setAttribute('aria-hidden', 'true');
      return;
    }
    page?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  }
}
