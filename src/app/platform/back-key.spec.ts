import { TestBed } from '@angular/core/testing';
import { BackKey } from './back-key';

describe('BackKey', () => {
  it('is Escape in a browser: one press, one step back, and nobody else answers to it', () => {
    TestBed.inject(BackKey);
    const steps = vi.fn();
    const others = vi.fn();
    document.addEventListener('backbutton', steps);
    document.addEventListener('keydown', others);

    for (const repeat of [false, true, true]) {
      document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', repeat, bubbles: true }));
    }
    expect(steps).toHaveBeenCalledTimes(1);
    expect(others).not.toHaveBeenCalled();
  });
});
