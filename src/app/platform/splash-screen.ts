import { Service } from '@angular/core';
import { SplashScreen as PhoneSplashScreen } from '@capacitor/splash-screen';

/** The picture that the phone shows while the app starts. A browser has none. */
@Service()
export class SplashScreen {
  hide(): Promise<void> {
    return PhoneSplashScreen.hide();
  }
}
