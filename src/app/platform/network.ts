/*
 * Keeps the phone's latest connection type in a signal, fed by a first query and by a listener for
 * changes.
 */
import { Service, signal } from '@angular/core';
import { ConnectionStatus, ConnectionType, Network as PhoneNetwork } from '@capacitor/network';

@Service()
export class Network {
  private readonly current = signal<ConnectionType>('unknown');

  /** Only "none" means offline. */
  readonly type = this.current.asReadonly();

  constructor() {
    const tell = ({ connectionType }: ConnectionStatus) => this.current.set(connectionType);
    void PhoneNetwork.addListener('networkStatusChange', tell);
    // If the query fails, the type stays "unknown" until a change is reported, which doesn't count
    // as offline.
    PhoneNetwork.getStatus().then(tell, (error: unknown) => console.error('The network type is unknown', error));
  }
}
