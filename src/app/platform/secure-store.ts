import { Service } from '@angular/core';
import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { Capacitor } from '@capacitor/core';

/** Texts by key that the phone encrypts; a browser, used for development only, doesn't. */
@Service()
export class SecureStore {
  /** An iPhone keeps them when the app is removed, and hands them to the app when it is installed again. */
  readonly outlivesApp = Capacitor.getPlatform() === 'ios';

  /**
   * Readable in a locked phone, since visits begin and end in a pocket, and never copied to another phone.
   * Everything waits for this: asked twice at once, the plugin loads twice, and only one of the two would know.
   */
  private readonly ready = SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);

  async get(key: string): Promise<string | null> {
    await this.ready;
    return (await SecureStorage.getItem(key)) ?? null;
  }
  async set(key: string, value: string): Promise<void> {
    await this.ready;
    await SecureStorage.setItem(key, value);
  }
  async remove(key: string): Promise<void> {
    await this.ready;
    await SecureStorage.removeItem(key);
  }
  async clear(): Promise<void> {
    await this.ready;
    await SecureStorage.clear();
  }
}
