import { inject, Service } from '@angular/core';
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
    let repeats = 0;
    for (;;) {
      const outcome = await this.ask(reason);
      if (outcome !== 'interrupted' && outcome !== 'notShown') return outcome;
      if (outcome === 'interrupted' && ++repeats > REPEATS) return 'failed';
      await this.life.opened();
    }
  }

  private async ask(reason: string): Promise<'verified' | 'failed' | 'lockedOut' | 'interrupted' | 'notShown'> {
    const { BiometricAuth, BiometryErrorType } = await loadPlugin();
    let wasHidden = false;
    const sight = this.life.hidden.subscribe((isHidden) => (wasHidden ||= isHidden));
    try {
      await BiometricAuth.authenticate({ reason });
      return 'verified';
    } catch (error) {
      const { code } = error as { code?: string };
      if (code === BiometryErrorType.biometryLockout) return 'lockedOut';
      // The phone may report the failure, even as the user's own "Cancel", before it hides the app.
      await new Promise((resolve) => setTimeout(resolve, 1000));
      // An iPhone shows no question until the app is wholly in front.
      if (code === BiometryErrorType.notInteractive) return 'notShown';
      return wasHidden || code === BiometryErrorType.systemCancel ? 'interrupted' : 'failed';
    } finally {
      sight.unsubscribe();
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
