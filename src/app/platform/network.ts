import { Service, signal, Signal } from '@angular/core';

@Service()
export class Network {
  /** "none" when the phone is offline. */
  readonly type: Signal<string> = signal('unknown');
}
