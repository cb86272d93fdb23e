import { Capacitor } from '@capacitor/core';

/** False in a browser, where every feature of the phone has a stand-in. */
export const onPhone = (): boolean => Capacitor.isNativePlatform();

/** The query that the page was opened with. It is read at the start, because the first navigation replaces it. */
export const openedWith = new URLSearchParams(location.search);

/** A stand-in's setting from the address, such as "?os=android". The tab remembers it, so it survives a reload. */
export function standInSetting(name: string): string | null {
  const asked = openedWith.get(name);
  if (asked !== null) sessionStorage.setItem(name, asked);
  return asked ?? sessionStorage.getItem(name);
}
