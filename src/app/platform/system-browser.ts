import { Service } from '@angular/core';
import { Browser } from '@capacitor/browser';
import { onPhone } from './on-phone';

/** The system browser, in a view over the app. In a browser, a new tab. */
@Service()
export class SystemBrowser {
  /** The view shows web pages only. */
  canShow(url: string): boolean {
    return /^https?:/i.test(url);
  }

  /** Resolves once the view is open. */
  async open(url: string): Promise<void> {
    if (onPhone()) return Browser.open({ url, toolbarColor: '#00467f' });
    // A browser allows a new tab only shortly after a tap. With "noopener", `open` wouldn't reveal that it was blocked.
    const tab = window.open(url, '_blank');
    if (!tab) throw new Error('The browser blocked the new tab');
    tab.opener = null;
  }
}
