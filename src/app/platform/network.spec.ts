/*
 * Checks that the network type follows the window's connection events.
 */
import { TestBed } from '@angular/core/testing';
import { Network } from './network';

describe('Network', () => {
  it('follows the connection when it is lost and comes back', async () => {
    const network = TestBed.inject(Network);
    // The service's listener is added asynchronously, so the event is repeated until it has an
    // effect.
    await vi.waitFor(() => {
      window.dispatchEvent(new Event('offline'));
      expect(network.type()).toBe('none');
    });
    window.dispatchEvent(new Event('online'));
    expect(network.type()).not.toBe('none');
  });
});
