/*
 * Checks that `BackKey` turns a held Escape key into a single `backbutton` event, and that a later
 * `keydown` listener hears nothing.
 */
import { TestBed } from '@angular/core/testing';
import { BackKey } from './back-key';

describe('BackKey', () => {
  it('treats Escape as the back key in a browser, once per press, and hides it from other listeners', () => {
    TestBed.inject(BackKey);
    const steps = vi.fn();
    const others = vi.fn();
    document.addEventListener('backbutton', steps);
    document.addEventListener('keydown', others);

    // One long press: the first event is the press itself, the others are the keyboard's repeats.
    for (const repeat of [false, true, true]) {
      document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', repeat, bubbles: true }));
    }
    expect(steps).toHaveBeenCalledTimes(1);
    expect(others).not.toHaveBeenCalled();
  });
});
