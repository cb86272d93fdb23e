/*
 * Checks that one failing fact doesn't keep Device from loading the others.
 */
import { TestBed } from '@angular/core/testing';
import { Device } from './device';

describe('Device', () => {
  it('loads the facts that the phone provides, and leaves out the ones that fail', async () => {
    const device = TestBed.inject(Device);
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(
      'Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15',
    );
    // In a browser the plugin keeps the ID in local storage, so getId() rejects while getInfo()
    // still reads the user agent.
    vi.spyOn(Storage.prototype, 'getItem').mockImplementation(() => {
      throw new Error('The phone says no');
    });
    await device.load();
    expect(device).toMatchObject({ id: undefined, model: 'iPhone', osVersion: '17.2' });
  });
});
