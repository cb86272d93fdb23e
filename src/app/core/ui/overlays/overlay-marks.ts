import { Service } from '@angular/core';

const overlay = ':is(ion-modal, ion-loading, ion-alert, ion-popover, ion-action-sheet)';
/** Overlays that briefly take the focus from a page or a modal. */
const passing = ':is(ion-loading, ion-alert, ion-action-sheet)';

/**
 * Corrects Ionic's handling of several overlays at once. Under an overlay, Ionic hides the page from screen readers and
 * keeps it from scrolling. It forgets to undo that when two overlays close at the same moment, undoes it too early when
 * one closes under another, and never hides an overlay that is under another one.
 * Ionic also loses the focus when one overlay follows another, such as a sheet or a modal after a loader, and whenever
 * the user comes back to a page. This class brings it back.
 */
@Service()
export class OverlayMarks {
  /** The button used last. Fields don't count, because focusing one would open the keyboard. */
  private button: HTMLElement | undefined;
  /** The button that each modal was opened from, or that was used last on a page that the user has left. */
  private readonly openers = new WeakMap<EventTarget, HTMLElement | undefined>();

  /** The overlays that are open or opening, the topmost last. */
  private shown: Element[] = [];

  constructor() {
    document.addEventListener('focusin', (event) => this.remember(event));
    document.addEventListener('willPresent', ({ target }) => {
      this.openers.set(target!, this.button);
      if ((target as Element).matches(overlay)) this.shown.push(target as Element);
      this.mark();
    });
    document.addEventListener('didPresent', () => this.mark());
    document.addEventListener('didDismiss', ({ target }) => {
      this.shown = this.shown.filter((other) => other !== target);
      setTimeout(() => {
        this.mark();
        const isModal = (target as Element).matches('ion-modal');
        if (isModal) this.button = this.openers.get(target!);
        if (isModal || (target as Element).matches(passing)) this.returnFocus();
      });
    });
    // These events don't bubble, so they are captured.
    document.addEventListener('ionViewWillLeave', ({ target }) => this.openers.set(target!, this.button), true);
    document.addEventListener('ionViewDidEnter', ({ target }) => this.comeBack(target as Element), true);
  }

  private remember(focus: Event): void {
    const [element] = focus.composedPath() as HTMLElement[];
    // The list of a round button closes with the tap, so the round button itself counts as used last.
    if ((focus.target as Element).closest(`${passing}, ion-fab-list`)) return;
    this.button = element?.localName === 'button' ? element : undefined;
  }

  /** Returns the focus when the user comes back to a page. The page they leave still exists, and may have the focus. */
  private comeBack(page: Element): void {
    if (!this.openers.has(page)) return;
    this.button = this.openers.get(page);
    if (!this.shown.length && !page.contains(document.activeElement)) this.button?.focus({ preventScroll: true });
  }

  private returnFocus(): void {
    if (document.activeElement === document.body && !document.querySelector(`${passing}:not(.overlay-hidden)`)) {
      this.button?.focus({ preventScroll: true });
    }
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
