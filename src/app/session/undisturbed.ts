import { inject, Service } from '@angular/core';
import { EventsService } from '../core/events/events.service';

/** For whoever is in the middle of a payment or a card: a return to the app must open nothing else then. */
@Service()
export class Undisturbed {
  private readonly events = inject(EventsService);

  private readonly reasons = new Set<object>();

  get isHeld(): boolean {
    return !!this.reasons.size;
  }

  /** Until the returned function is called. */
  hold(): () => void {
    const reason = {};
    this.reasons.add(reason);
    this.events.publish('supplier:openedCardProfileIAB', true);
    return () => {
      this.reasons.delete(reason);
      if (!this.reasons.size) this.events.publish('supplier:openedCardProfileIAB', false);
    };
  }
}
