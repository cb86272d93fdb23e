import { inject, Service } from '@angular/core';
import { BrowserEvents, BrowserHandle, BrowserTarget, InAppBrowser } from '../../platform/in-app-browser';

@Service()
export class InAppBrowserService {
  private readonly browser = inject(InAppBrowser);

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
