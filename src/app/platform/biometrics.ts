import { inject, Service } from '@angular/core';
import { fromEvent } from 'rxjs';
import { AppLife } from './app-life';
import { onPhone, standInSetting } from './on-phone';

/** How often the question can come again, so that nobody is locked into it. */
const REPEATS = 5;

/** Verification by face or finger. A browser shows a plain question instead; "?biometry=none" makes it unavailable. */
@Service()
export class Biometrics {
  private readonly life = inject(AppLife);

  async isAvailable(): Promise<boolean> {
    const { BiometricAuth } = await loadPlugin();
    return (await BiometricAuth.checkBiometry()).isAvailable;
  }

  /**
   * Resolves with "lockedOut" after too many failed attempts. If the phone has taken its question away, because somebody
   * calls or the screen goes off, it is asked again once the app is open.
   */
  async verify(reason: string): Promise<'verified' | 'failed' | 'lockedOut'> {
    const { BiometricAuth, BiometryErrorType } = await loadPlugin();
    const { biometryLockout, notInteractive, systemCancel } = BiometryErrorType;
    for (let repeats = 0; ;) {
      let isInterrupted = false;
      const sight = fromEvent(document, 'visibilitychange').subscribe(() => (isInterrupted ||= document.hidden));
      try {
        await BiometricAuth.authenticate({ reason });
        return 'verified';
      } catch (error) {
        const { code } = error as { code?: string };
        if (code === biometryLockout) return 'lockedOut';
        // The phone may report the failure, even as the user's own "Cancel", before it hides the app. And an iPhone
        // doesn't show the question until the app is wholly in front.
        await new Promise((resolve) => setTimeout(resolve, 1000));
        isInterrupted ||= code === systemCancel;
        if (code !== notInteractive && (!isInterrupted || ++repeats > REPEATS)) return 'failed';
      } finally {
        sight.unsubscribe();
      }
      await this.life.opened();
    }
  }
}

async function loadPlugin() {
  const plugin = await import('@aparajita/capacitor-biometric-auth');
  if (!onPhone()) {
    const { faceId, none } = plugin.BiometryType;
    await plugin.BiometricAuth.setBiometryType(standInSetting('biometry') === 'none' ? none : faceId);
    await plugin.BiometricAuth.setBiometryIsEnrolled(true);
  }
  return plugin;
}
