import { inject, Service } from '@angular/core';
import { filter, fromEvent, Observable, Subject } from 'rxjs';
import { BackKey } from './back-key';
import { onPhone } from './on-phone';

interface LoadEvent {
  type: string;
  url: string;
}

/** The events of an open page, by name. */
export interface BrowserEvents {
  loadstart: LoadEvent;
  loadstop: LoadEvent;
  loaderror: LoadEvent & { code: number; message: string };
  exit: { type: string };
  /** The page posted a JSON text to the app; `data` is its value. */
  message: { type: string; data: unknown };
}

/** A page open in the in-app browser. */
export interface BrowserHandle {
  /** Shows a page that was opened with "hidden=yes". */
  show(): void;
  close(): void;
  /** Runs the script in the page that is loaded now. */
  executeScript(script: { code: string }): void;
  on<E extends keyof BrowserEvents>(event: E): Observable<BrowserEvents[E]>;
}

/** "_system" opens the page in the system browser, which sends no events. */
export type BrowserTarget = '_blank' | '_system';

/** A browser window inside the app; in a browser, a frame over the page. */
@Service()
export class InAppBrowser {
  private readonly backKey = inject(BackKey);

  /** The options are the plugin's: "name=yes" or "name=no", joined by commas. */
  open(url: string, target: BrowserTarget, options: string): BrowserHandle {
    if (onPhone()) return new PhonePage(url, target, options);
    const page = new FramedPage(this.backKey);
    if (target === '_system') window.open(url, '_blank', 'noopener');
    else page.load(url, options);
    return page;
  }
}

/**
 * Error codes that an iPhone sends although the page didn't fail: another page replaced it while it was loading, as
 * after a double tap on a link, or another app opened it, as with "mailto:".
 */
const givenUp = [-999, 102];

interface PluginPage {
  show(): void;
  close(): void;
  executeScript(script: { code: string }): void;
  addEventListener(event: string, handler: (event: unknown) => void): void;
  removeEventListener(event: string, handler: (event: unknown) => void): void;
}

class PhonePage implements BrowserHandle {
  private readonly page: PluginPage;

  constructor(url: string, target: BrowserTarget, options: string) {
    const { cordova } = window as unknown as {
      cordova: { InAppBrowser: { open(url: string, target: string, options: string): PluginPage } };
    };
    // Only iPhones know "toolbar"; Android's bar with the close button is the footer.
    const both = options.replace('toolbar=yes', 'toolbar=yes,footer=yes');
    this.page = cordova.InAppBrowser.open(url, target, both);
  }

  show(): void {
    this.page.show();
  }

  close(): void {
    this.page.close();
  }

  executeScript(script: { code: string }): void {
    this.page.executeScript(script);
  }

  on<E extends keyof BrowserEvents>(event: E): Observable<BrowserEvents[E]> {
    const events = fromEvent(this.page, event) as Observable<BrowserEvents[E]>;
    return events.pipe(filter((told) => !('code' in told && givenUp.includes(told.code))));
  }
}

/**
 * The frame that stands in for a phone's in-app browser. It reports less: "loadstart" comes only when loading has
 * ended. If the page is of another origin, its later addresses stay unknown, and a script is posted to it as a message
 * instead of being run. Such a page can send JSON to the app with `parent.postMessage(json, '*')`, and report an
 * address by moving on to one of the app's own origin.
 */
class FramedPage implements BrowserHandle {
  private readonly events = new Subject<BrowserEvents[keyof BrowserEvents]>();
  private readonly cover = document.createElement('dialog');
  private readonly frame = document.createElement('iframe');
  private releaseBackKey?: () => void;

  constructor(private readonly backKey: BackKey) {}

  load(url: string, options: string): void {
    const bar = document.createElement('div');
    const close = document.createElement('button');
    this.cover.style.cssText =
      'width: 100%; height: 100%; max-width: none; max-height: none; padding: 0; border: 0; overflow: hidden';
    bar.style.cssText = 'height: 48px; background: #00467f';
    close.style.cssText = 'height: 100%; padding: 0 16px; background: none; color: #fff; font: 600 17px sans-serif';
    this.frame.style.cssText = 'width: 100%; height: calc(100% - 48px); border: 0';
    close.textContent = 'Close';
    this.frame.title = 'Web page';
    this.frame.src = url;
    bar.append(close);
    this.cover.append(bar, this.frame);

    close.addEventListener('click', () => this.close());
    this.cover.addEventListener('close', () => this.close());
    this.frame.addEventListener('load', () => this.tellLoad(this.frame.contentDocument?.URL ?? url));
    window.addEventListener('message', this.passOn);
    document.body.append(this.cover);
    if (!options.includes('hidden=yes')) this.show();
  }

  show(): void {
    if (!this.cover.isConnected || this.cover.open) return;
    this.cover.showModal();
    this.releaseBackKey = this.backKey.hold(1000);
  }

  close(): void {
    if (!this.cover.isConnected) return;
    this.releaseBackKey?.();
    window.removeEventListener('message', this.passOn);
    this.cover.close();
    this.cover.remove();
    setTimeout(() => this.events.next({ type: 'exit' }));
  }

  executeScript({ code }: { code: string }): void {
    const page = this.frame.contentDocument;
    if (page) page.head.append(Object.assign(page.createElement('script'), { textContent: code }));
    else this.frame.contentWindow?.postMessage(code, '*');
  }

  on<E extends keyof BrowserEvents>(event: E): Observable<BrowserEvents[E]> {
    return this.events.pipe(filter((told) => told.type === event)) as Observable<BrowserEvents[E]>;
  }

  private tellLoad(url: string): void {
    this.events.next({ type: 'loadstart', url });
    if (navigator.onLine) this.events.next({ type: 'loadstop', url });
    else this.events.next({ type: 'loaderror', url, code: -2, message: 'The browser is offline' });
  }

  private readonly passOn = ({ source, data }: MessageEvent) => {
    if (source !== this.frame.contentWindow) return;
    try {
      this.events.next({ type: 'message', data: JSON.parse(data as string) as unknown });
    } catch {
      // Pages post all kinds of messages; one that isn't JSON isn't meant for the app.
    }
  };
}
