import { inject, Service } from '@angular/core';
import { Dialer } from '../../platform/dialer';
import { EventsService } from '../events/events.service';

@Service()
export class CallNumberService {
  private readonly dialer = inject(Dialer);
  private readonly events = inject(EventsService);

  /** Opens the phone's dialer. `_bypassAppChooser` has no effect, as the dialer never offers a choice of apps. */
  callAnyNumber(number: string, _bypassAppChooser = true, onOpened?: () => void): void {
    this.events.publish('user:dependantAppOpened', true);
    try {
      this.dialer.open(number);
    } catch (error) {
      console.error('Error launching dialer', error);
      return;
    }
    onOpened?.();
  }
}
