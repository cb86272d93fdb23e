import { TestBed } from '@angular/core/testing';
import { Device } from './device';

vi.mock('@capacitor/device', () => ({
  Device: {
    getId: () => Promise.reject(new Error('The phone says no')),
    getInfo: () => Promise.resolve({ model: 'iPhone15,2', osVersion: '17.2' }),
  },
}));

describe('Device', () => {
  it('loads what the phone tells, and lets the app start without the rest', async () => {
    const device = TestBed.inject(Device);
    await device.load();
    expect(device).toMatchObject({ id: undefined, model: 'iPhone15,2', osVersion: '17.2' });
  });
});
