import { inject, Service } from '@angular/core';
import { BrowserEvents, BrowserHandle, BrowserTarget, InAppBrowser } from '../../platform/in-app-browser';
import { EventsService } from '../events/events.service';

@Service()
export class InAppBrowserService {
  private readonly browser = inject(InAppBrowser);
  private readonly events = inject(EventsService);

  /** Messages of the page are heard on the handle. */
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

  /** Leaves a page to the phone's own browser. */
  openURLInSysBrowser(url: string): void {
    // Coming back from there is no reason to bring the session up to date.
    this.events.publish('supplier:openHyperlink', true);
    this.browser.open(url, '_system', '');
  }

  /** A parameter of the address's query or fragment, decoded; empty without one. */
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
