import { Capacitor } from '@capacitor/core';

/** False in a browser, where every facility of the phone has a stand-in. */
export const onPhone = (): boolean => Capacitor.isNativePlatform();

/** The query of the address that the page was opened with; the first move through the app replaces it. */
export const openedWith = new URLSearchParams(location.search);

/** How the address sets up a stand-in, such as "?os=android". The tab remembers it, so a reload further in keeps it. */
export function standInSetting(name: string): string | null {
  const asked = openedWith.get(name);
  if (asked !== null) sessionStorage.setItem(name, asked);
  return asked ?? sessionStorage.getItem(name);
}
