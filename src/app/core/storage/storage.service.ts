import { inject, Service } from '@angular/core';
import { AppLife } from '../../platform/app-life';
import { OrdinaryStore } from '../../platform/ordinary-store';
import { SecureStore } from '../../platform/secure-store';
import { turns } from '../time/turns';

/** Keys with credentials, which are kept in the phone's secure storage. */
const SECURE_KEYS = ['user_access_token', 'refresh_token', 'autoLoginDetails', 'user_details'];

/**
 * The app's one persistent key-value store. Operations run one after the other, in the order of the calls, so a removal
 * that isn't awaited still comes before a later write or read. Failures are logged, and the caller goes on.
 */
@Service()
export class StorageService {
  private readonly ordinary = inject(OrdinaryStore);
  private readonly secure = inject(SecureStore);
  private readonly life = inject(AppLife);
  private readonly turn = turns();

  constructor() {
    void this.inTurn('clear what an earlier installation left', () => this.clearLeftovers());
  }

  readyStorage(): Promise<void> {
    return this.turn(() => Promise.resolve());
  }

  /** Resolves with null if nothing is stored, or if it can't be read. */
  getItem<T>(key: string): Promise<T | null> {
    return this.inTurn(`read "${key}"`, async () => {
      const text = await this.storeOf(key).get(key);
      return text === null ? null : (parse(text) as T);
    });
  }

  /** Replaces in one step, also with `_replace`: removing first could lose a token if the app is killed in between. */
  async setItem<T>(key: string, value: T, _replace = false): Promise<T> {
    const text = JSON.stringify(value ?? null);
    await this.inTurn(`write "${key}"`, () => this.storeOf(key).set(key, text));
    return value;
  }

  setItems(items: readonly { key: string; value: unknown }[]): void {
    for (const { key, value } of items) void this.setItem(key, value);
  }

  async checkAndClear(key: string): Promise<void> {
    await this.inTurn(`remove "${key}"`, () => this.storeOf(key).remove(key));
  }

  removeItems(keys: readonly string[]): void {
    for (const key of keys) void this.checkAndClear(key);
  }

  async clearAll(): Promise<void> {
    void this.inTurn('clear the ordinary store', () => this.ordinary.clear());
    await this.inTurn('clear the secure store', () => this.secure.clear());
  }

  private storeOf(key: string): OrdinaryStore | SecureStore {
    return SECURE_KEYS.includes(key) ? this.secure : this.ordinary;
  }

  private inTurn<T>(what: string, operation: () => Promise<T>): Promise<T | null> {
    return this.turn(operation).catch((error: unknown) => {
      console.error(`Could not ${what}`, error);
      return null;
    });
  }

  /**
   * Removes secrets that outlived the app, so that they can't sign anybody in after a new installation. In a new
   * installation, the key that every start writes is missing. A start in the background proves nothing: until a phone
   * is first unlocked, its ordinary store looks empty, and may do so for as long as the app runs. The first start of a
   * new installation is never in the background.
   */
  private async clearLeftovers(): Promise<void> {
    if (!this.secure.outlivesApp || this.life.startedInBackground) return;
    if ((await this.ordinary.get('appInitCompleted')) !== null) return;
    await this.secure.clear();
    // Written at once: if the app were killed before its start-up writes it, a new sign-in would count as a leftover.
    await this.ordinary.set('appInitCompleted', 'false');
  }
}

/** The parser's own error quotes the text, which may be a secret. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new Error('The stored text is damaged');
  }
}
