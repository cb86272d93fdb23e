import { Service } from '@angular/core';

const overlays = ':is(ion-modal, ion-loading, ion-alert, ion-popover, ion-action-sheet):not(.overlay-hidden)';

/**
 * Under an overlay, Ionic hides the page from screen readers and keeps it from scrolling. When two overlays close at
 * the same moment it forgets to take that back, and an overlay under another it hides from nobody. So this does.
 */
@Service()
export class OverlayMarks {
  constructor() {
    document.addEventListener('didPresent', markUnderlying);
    document.addEventListener('didDismiss', () => setTimeout(markUnderlying));
  }
}

function markUnderlying(): void {
  const shown = [...document.querySelectorAll(overlays)];
  const top = shown.pop();
  for (const overlay of shown) overlay.setAttribute('aria-hidden', 'true');
  top?.removeAttribute('aria-hidden');
  if (top) return;
  document.querySelector('ion-app > ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}
