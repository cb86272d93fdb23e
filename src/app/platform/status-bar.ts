import { Service } from '@angular/core';
import { StatusBar as PhoneStatusBar, Style } from '@capacitor/status-bar';
import { onPhone } from './on-phone';

/** The phone's bar with the clock and the battery; a browser has none. */
@Service()
export class StatusBar {
  /** White text and icons, for the dark header under them. */
  async lightContent(): Promise<void> {
    if (onPhone()) await PhoneStatusBar.setStyle({ style: Style.Dark });
  }
}
