import { inject, Service } from '@angular/core';
import { Device } from '../../platform/device';
import { Keyboard } from '../../platform/keyboard';
import { SplashScreen } from '../../platform/splash-screen';
import { StatusBar } from '../../platform/status-bar';

/** Without this delay, Android shows a half-drawn page. */
const splash_screen_hide_delay_ms = 1000;

/** Sets up what the phone shows around the app: status bar, splash screen and keyboard. */
@Service()
export class PhoneFrame {
  private readonly os = inject(Device).os;
  private readonly splash = inject(SplashScreen);
  private readonly statusBar = inject(StatusBar);
  private readonly keyboard = inject(Keyboard);

  /** Also hides the splash screen. Called once. */
  setUp(): void {
    void this.statusBar.lightContent();
    setTimeout(() => void this.splash.hide(), this.os === 'android' ? splash_screen_hide_delay_ms : 0);

    void this.keyboard.setUp();
    const setHeight = (height: string) => () => (document.documentElement.style.height = height);
    this.keyboard.shown.subscribe(setHeight('auto'));
    // Slightly higher than the screen, because some phones leave a gap where the keyboard was.
    this.keyboard.hidden.subscribe(setHeight('101vh'));
  }
}
