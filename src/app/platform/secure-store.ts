import { Service } from '@angular/core';
import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage';
import { Capacitor } from '@capacitor/core';

/** Texts by key, encrypted by the phone. A browser, used for development only, doesn't encrypt them. */
@Service()
export class SecureStore {
  /** An iPhone keeps the texts when the app is removed, and the app finds them when it is installed again. */
  readonly outlivesApp = Capacitor.getPlatform() === 'ios';

  /**
   * Readable while the phone is locked, since visits begin and end in a pocket, and never copied to another phone.
   * Every call waits for this: two calls at once would load the plugin twice, and only one copy would have the setting.
   */
  private readonly ready = SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly);

  async get(key: string): Promise<string | null> {
    return (await this.call(() => SecureStorage.getItem(key))) ?? null;
  }
  set(key: string, value: string): Promise<void> {
    return this.call(() => SecureStorage.setItem(key, value));
  }
  remove(key: string): Promise<void> {
    return this.call(() => SecureStorage.removeItem(key));
  }
  clear(): Promise<void> {
    return this.call(() => SecureStorage.clear());
  }

  /** Tries a failed call once more, because Android's key store sometimes fails for a moment. */
  private async call<T>(operation: () => Promise<T>): Promise<T> {
    await this.ready;
    try {
      return await operation();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 300));
      return operation();
    }
  }
}
