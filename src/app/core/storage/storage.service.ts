import { Service } from '@angular/core';

/** The app's one persistent key-value store. */
@Service()
export class StorageService {
  async readyStorage(): Promise<void> {
    // to come
  }
  async getItem<T>(_key: string): Promise<T | null> {
    return null;
  }
  async setItem<T>(_key: string, value: T, _replace = false): Promise<T> {
    return value;
  }
  setItems(_items: readonly { key: string; value: unknown }[]): void {
    // to come
  }
  async checkAndClear(_key: string): Promise<void> {
    // to come
  }
  removeItems(_keys: readonly string[]): void {
    // to come
  }
  async clearAll(): Promise<void> {
    // to come
  }
}
