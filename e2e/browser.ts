import { Page } from '@playwright/test';
import { BackEnd } from './back-end';

/**
 * Corrects Playwright's `setOffline`, which leaves routes answering, and after which Chromium still reports each newly
 * opened page as online.
 */
export function mendSignal(page: Page, backEnd: BackEnd): void {
  const tell = (isOffline: boolean) => {
    Object.defineProperty(navigator, 'onLine', { value: !isOffline, configurable: true });
    dispatchEvent(new Event(isOffline ? 'offline' : 'online'));
  };
  page.context().setOffline = async (isOffline) => {
    backEnd.isOutOfReach = isOffline;
    await page.addInitScript(tell, isOffline);
    await page.evaluate(tell, isOffline);
  };
}

/**
 * Corrects Playwright's `Date`, which returns a plain `Date` even for a class that extends it, so that times in other
 * zones would come out in the phone's own zone.
 */
export function mendClock(page: Page): void {
  const install = page.clock.install.bind(page.clock);
  page.clock.install = async (options) => {
    await install(options);
    await page.addInitScript(() => {
      window.Date = new Proxy(Date, {
        construct: (clock, given, type) =>
          Reflect.construct(clock.prototype.constructor, given.length ? given : [clock.now()], type) as Date,
      });
    });
  };
}

/** Swipes from the left edge, which goes back on iPhones. */
export async function swipeBack(page: Page): Promise<void> {
  await page.addStyleTag({ content: 'html { overscroll-behavior: none }' });
  const devTools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', { x: 5, y: 400 });
  for (let x = 25; x < 350; x += 25) await touch('touchMove', { x, y: 400 });
  await touch('touchEnd');
}

/** Speeds up animations, as tests would otherwise mostly wait for pages, modals and sheets to slide in. */
export async function hurryAnimations(page: Page, speed: number): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Animation.enable');
  await devTools.send('Animation.setPlaybackRate', { playbackRate: speed });
}

/**
 * Logs an error when a modal opens a second time above itself, as after a double tap. Ionic hides the lower one, so the
 * test would go on without noticing.
 */
export function watchModals(page: Page): void {
  const watch = () => {
    const search = new MutationObserver(() => {
      // Messages and covers may lie over each other.
      const pages = document.querySelectorAll('ion-modal > .ion-page:not(app-custom-modal)');
      const names = [...pages].map(({ localName }) => localName);
      const twice = names.find((name, i) => names.indexOf(name) < i);
      if (!twice) return;
      console.error(`${twice} is open twice`);
      search.disconnect();
    });
    search.observe(document, { childList: true, subtree: true });
  };
  // It fails if the page closes meanwhile.
  page.on('domcontentloaded', () => void page.evaluate(watch).catch(() => undefined));
}
