import { Service } from '@angular/core';

const overlays = ':is(ion-modal, ion-loading, ion-alert, ion-popover, ion-action-sheet):not(.overlay-hidden)';

/**
 * Under an overlay, Ionic hides the page from screen readers and keeps it from scrolling. When two overlays close at
 * the same moment it forgets to take that back, so this does.
 */
@Service()
export class OverlayMarks {
  constructor() {
    document.addEventListener('didDismiss', () => setTimeout(removeMarks));
  }
}

function removeMarks(): void {
  if (document.querySelector(overlays)) return;
  document.querySelector('ion-app > ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}
