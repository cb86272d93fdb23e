import { inject, Service } from '@angular/core';
import { EventsService } from '../core/events/events.service';

/** Keeps a return to the app from opening anything else while the user is paying or entering a card. */
@Service()
export class Undisturbed {
  private readonly events = inject(EventsService);

  private readonly reasons = new Set<object>();

  get isHeld(): boolean {
    return !!this.reasons.size;
  }

  /** Holds until the returned function is called. */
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
