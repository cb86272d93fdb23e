import { Service } from '@angular/core';
import { Preferences } from '@capacitor/preferences';

/** Texts by key. They are deleted when the app is removed from the phone. */
@Service()
export class OrdinaryStore {
  async get(key: string): Promise<string | null> {
    return (await Preferences.get({ key })).value;
  }
  set(key: string, value: string): Promise<void> {
    return Preferences.set({ key, value });
  }
  remove(key: string): Promise<void> {
    return Preferences.remove({ key });
  }
  clear(): Promise<void> {
    return Preferences.clear();
  }
}
