import { Service } from '@angular/core';
import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core';
import { onPhone } from './on-phone';

/** The phone's bar with the clock and the battery. A browser has none. */
@Service()
export class StatusBar {
  /**
   * Shows white text and icons, because the app's header below is dark. @capacitor/status-bar also sets a style, now and
   * then: the one in `capacitor.config.json`. That plugin stays for the tap that scrolls a list to its top on iPhones.
   */
  async lightContent(): Promise<void> {
    if (onPhone()) await SystemBars.setStyle({ style: SystemBarsStyle.Dark, bar: SystemBarType.StatusBar });
  }
}
