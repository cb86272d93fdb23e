import { Service } from '@angular/core';
import { onPhone, standInSetting } from './on-phone';

/** Verification by face or finger. A browser shows a plain question instead; "?biometry=none" makes it unavailable. */
@Service()
export class Biometrics {
  async isAvailable(): Promise<boolean> {
    const { BiometricAuth } = await loadPlugin();
    return (await BiometricAuth.checkBiometry()).isAvailable;
  }

  /** Resolves with "lockedOut" after too many failed attempts. */
  async verify(reason: string): Promise<'verified' | 'failed' | 'lockedOut'> {
    const { BiometricAuth, BiometryErrorType } = await loadPlugin();
    try {
      await BiometricAuth.authenticate({ reason });
      return 'verified';
    } catch (error) {
      const { code } = error as { code?: string };
      return code === BiometryErrorType.biometryLockout ? 'lockedOut' : 'failed';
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
