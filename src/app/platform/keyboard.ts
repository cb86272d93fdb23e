import { Service } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Keyboard as PhoneKeyboard } from '@capacitor/keyboard';
import { fromEvent } from 'rxjs';

/** The on-screen keyboard. A phone reports it through events on the window; a browser has none. */
@Service()
export class Keyboard {
  readonly shown = fromEvent(window, 'keyboardDidShow');
  readonly hidden = fromEvent(window, 'keyboardDidHide');

  /** On iPhones, shows the bar with "Done" above the keyboard and stops the page from scrolling when it opens. */
  async setUp(): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    await PhoneKeyboard.setAccessoryBarVisible({ isVisible: true });
    await PhoneKeyboard.setScroll({ isDisabled: true });
  }
}
