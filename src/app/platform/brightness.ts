import { Service } from '@angular/core';
import { onPhone } from './on-phone';

/** How bright the screen is, from 0 to 1; below 0 on Android while it is as the user has set it. */
@Service()
export class Brightness {
  /** A browser leaves the screen alone and only keeps the number. */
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
