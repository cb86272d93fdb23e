import { Service } from '@angular/core';
import { onPhone } from './on-phone';

/** The screen's brightness from 0 to 1. On Android it is below 0 while the user's own setting applies. */
@Service()
export class Brightness {
  /** A browser can't change the screen, so it only remembers the number. */
  private inBrowser = 0.5;

  async get(): Promise<number> {
    if (!onPhone()) return this.inBrowser;
    const { ScreenBrightness } = await import('@capacitor-community/screen-brightness');
    return (await ScreenBrightness.getBrightness()).brightness;
  }

  async set(brightness: number): Promise<void> {
    if (!onPhone()) {
      this.inBrowser = brightness;
      return;
    }
    const { ScreenBrightness } = await import('@capacitor-community/screen-brightness');
    await ScreenBrightness.setBrightness({ brightness });
  }
}
