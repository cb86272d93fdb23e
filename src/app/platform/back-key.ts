import { inject, Service } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import { onPhone } from './on-phone';

/** The phone's back key; Escape in a browser. */
@Service()
export class BackKey {
  private readonly platform = inject(Platform);

  constructor() {
    if (!onPhone()) document.addEventListener('keydown', escapeAsBackKey, { capture: true });
  }

  /**
   * Stops the back key from leaving the page until the returned function is called; `onPress` runs instead. The key
   * still closes an alert on top, unless the priority is over 100.
   */
  hold(priority = 99, onPress: () => void = () => undefined): () => void {
    const held = this.platform.backButton.subscribeWithPriority(priority, onPress);
    return () => held.unsubscribe();
  }
}

/** Ionic handles Escape by itself, too: without stopping that, one press would close two overlays. */
function escapeAsBackKey(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || event.isComposing) return;
  event.stopImmediatePropagation();
  if (!event.repeat) document.dispatchEvent(new Event('backbutton'));
}
