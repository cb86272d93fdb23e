import { inject, Service } from '@angular/core';
import { Device } from '../../platform/device';
import { Keyboard } from '../../platform/keyboard';
import { SplashScreen } from '../../platform/splash-screen';
import { StatusBar } from '../../platform/status-bar';

/** Until then Android shows the page half drawn. */
const splash_screen_hide_delay_ms = 1000;

/** What the phone puts around the app. */
@Service()
export class PhoneFrame {
  private readonly os = inject(Device).os;
  private readonly splash = inject(SplashScreen);
  private readonly statusBar = inject(StatusBar);
  private readonly keyboard = inject(Keyboard);

  /** Takes the splash screen away, too. To be called once. */
  setUp(): void {
    void this.statusBar.lightContent();
    setTimeout(() => void this.splash.hide(), this.os === 'android' ? splash_screen_hide_delay_ms : 0);

    void this.keyboard.setUp();
    const setHeight = (height: string) => () => (document.documentElement.style.height = height);
    this.keyboard.shown.subscribe(setHeight('auto'));
    // A little more than the screen, or some phones leave a gap where the keys were.
    this.keyboard.hidden.subscribe(setHeight('101vh'));
  }
}
