import { Service } from '@angular/core';
import { Browser } from '@capacitor/browser';
import { onPhone } from './on-phone';

/** The system browser as a view over the app; a new tab in a browser. */
@Service()
export class SystemBrowser {
  /** The view shows web pages only. */
  canShow(url: string): boolean {
    return /^https?:/i.test(url);
  }

  /** Resolves once the view is open. */
  async open(url: string): Promise<void> {
    if (onPhone()) return Browser.open({ url, toolbarColor: '#00467f' });
    // A browser allows a tab only shortly after a tap. With "noopener" it wouldn't tell that it blocked one.
    const tab = window.open(url, '_blank');
    if (!tab) throw new Error('The browser blocked the new tab');
    tab.opener = null;
  }
}
