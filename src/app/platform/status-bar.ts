import { Service } from '@angular/core';
import { StatusBar as PhoneStatusBar, Style } from '@capacitor/status-bar';
import { onPhone } from './on-phone';

/** The phone's bar with the clock and the battery. A browser has none. */
@Service()
export class StatusBar {
  /** Shows white text and icons, because the app's header below is dark. */
  async lightContent(): Promise<void> {
    if (onPhone()) await PhoneStatusBar.setStyle({ style: Style.Dark });
  }
}
