import { inject, Service } from '@angular/core';
import { BrowserEvents, BrowserHandle, BrowserTarget, InAppBrowser } from '../../platform/in-app-browser';
import { EventsService } from '../events/events.service';

@Service()
export class InAppBrowserService {
  private readonly browser = inject(InAppBrowser);
  private readonly events = inject(EventsService);

  /** To receive messages from the page, subscribe to the returned handle. */
  launchBrowser(
    url: string,
    target: BrowserTarget,
    options = '',
    onLoadStart?: (event: BrowserEvents['loadstart']) => void,
    onLoadStop?: (event: BrowserEvents['loadstop']) => void,
    onLoadError?: (event: BrowserEvents['loaderror']) => void,
    onExit?: (event: BrowserEvents['exit']) => void,
  ): BrowserHandle {
    const page = this.browser.open(url, target, options);
    page.on('loadstart').subscribe(onLoadStart);
    page.on('loadstop').subscribe(onLoadStop);
    page.on('loaderror').subscribe(onLoadError);
    page.on('exit').subscribe(onExit);
    return page;
  }

  /** Opens a page in the phone's own browser. */
  openURLInSysBrowser(url: string): void {
    // So that the user's return to the app doesn't refresh the session.
    this.events.publish('supplier:openHyperlink', true);
    this.browser.open(url, '_system', '');
  }

  /** Returns a decoded parameter of the address's query or fragment, or an empty text if it is missing. */
  getParameterFromUrl(url: string, name: string): string {
    const literalName = name.replace(/\W/g, '\\$&');
    const value = new RegExp(`[?&#]${literalName}=([^&#]*)`).exec(url)?.[1] ?? '';
    try {
      return decodeURIComponent(value.replaceAll('+', ' '));
    } catch {
      return value;
    }
  }
}
