import { Service } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Keyboard as PhoneKeyboard } from '@capacitor/keyboard';
import { fromEvent } from 'rxjs';

/** The keyboard on the screen. The phone tells the window of it; a browser has none. */
@Service()
export class Keyboard {
  readonly shown = fromEvent(window, 'keyboardDidShow');
  readonly hidden = fromEvent(window, 'keyboardDidHide');

  /** Keeps the bar with "Done" above the keys, and the page from scrolling when they open. Only iPhones have either. */
  async setUp(): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    await PhoneKeyboard.setAccessoryBarVisible({ isVisible: true });
    await PhoneKeyboard.setScroll({ isDisabled: true });
  }
}
