/*
 * Tests both ways of opening a page: through the plugin of a phone, replaced here by a plain event
 * target, and in a dialog with a frame on the page itself. Both go through one helper, which opens
 * a page and collects its events in a shared list for the tests to compare.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { BrowserEvents, BrowserHandle, InAppBrowser } from './in-app-browser';

describe('InAppBrowser', () => {
  const names: (keyof BrowserEvents)[] = ['loadstart', 'loadstop', 'loaderror', 'exit', 'message'];
  let told: object[];

  // Subscribes only after the page is open, so the list starts empty for each page and holds just
  // what is emitted later.
  const open = (options: string): BrowserHandle => {
    const page = TestBed.inject(InAppBrowser).open('https://x.example/start', '_blank', options);
    told = [];
    for (const name of names) page.on(name).subscribe((event) => told.push(event));
    return page;
  };

  describe('on a phone', () => {
    let page: EventTarget;
    // Reads `page` when it is called, so it returns the target that `beforeEach` has just made.
    const openPage = vi.fn(() => page);

    beforeEach(() => {
      page = new EventTarget();
      vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
      vi.stubGlobal('cordova', { InAppBrowser: { open: openPage } });
    });

    it('shows a close button on iPhones and on Android', () => {
      open('location=no,toolbar=yes');
      expect(openPage).toHaveBeenCalledWith('https://x.example/start', '_blank', 'location=no,toolbar=yes,footer=yes');
    });

    it('reports no load error when another page replaces the one that is loading', () => {
      open('');
      // Code -999 is among those an iPhone sends for a replaced page, so it is filtered out; -6 is
      // a real failure and must get through.
      for (const code of [-999, -6]) page.dispatchEvent(Object.assign(new Event('loaderror'), { code }));
      expect(told).toEqual([expect.objectContaining({ code: -6 })]);
    });
  });

  describe('in a browser', () => {
    const dialog = () => document.querySelector('dialog');
    const frame = () => document.querySelector('iframe')!;

    // These replacements only switch `open` and send no "close" event.
    beforeEach(() => {
      // jsdom has no dialogs.
      HTMLDialogElement.prototype.showModal = function () {
        this.open = true;
      };
      HTMLDialogElement.prototype.close = function () {
        this.open = false;
      };
    });
    // A test that leaves its page open would otherwise leave a dialog that the next test's
    // `querySelector` finds first.
    afterEach(() => dialog()?.remove());

    it('stays hidden until it is shown, with "hidden=yes"', () => {
      const page = open('hidden=yes');
      expect(dialog()?.open).toBe(false);
      page.show();
      expect(dialog()?.open).toBe(true);
    });

    it('passes on only JSON messages from its own page', () => {
      open('');
      const post = (data: string, source: Window | null) =>
        window.dispatchEvent(new MessageEvent('message', { data, source }));
      post('{"from":"page"}', frame().contentWindow);
      post('no JSON', frame().contentWindow);
      post('{"from":"elsewhere"}', window);
      expect(told).toEqual([{ type: 'message', data: { from: 'page' } }]);
    });

    it('emits "exit" once, after `close` has returned', async () => {
      const page = open('');
      // The click already closes the page, so the call after it finds the dialog detached and
      // returns early. The event waits for a timer, so the list is still empty here.
      document.querySelector('dialog button')?.dispatchEvent(new Event('click'));
      page.close();
      expect([dialog(), told]).toEqual([null, []]);
      await new Promise((resolve) => setTimeout(resolve));
      expect(told).toEqual([{ type: 'exit' }]);
    });
  });
});
