import { inject, Service } from '@angular/core';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { Arrivals } from '../../core/ui/arrivals';
import { AppLinks } from '../../platform/app-links';
import { Device } from '../../platform/device';
import { isSignUpAddress } from '../new-supplier-registration/sign-up-address';

const OWN_SCHEME = /^sentrova:\/\//i;
const SIGN_UP = /^\/registration(\/goToActivateAccount)?\/?$/;

/** Follows links that open the app. The sign-up site opens in the app, other sites open in the browser. */
@Service()
export class DeepLinks {
  private readonly links = inject(AppLinks);
  private readonly os = inject(Device).os;
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly browser = inject(ExternalBrowserService);

  listen(): void {
    this.links.opened.subscribe((link) => this.follow(link));
  }

  private follow(link: string): void {
    const isOwn = OWN_SCHEME.test(link);
    const address = link.replace(OWN_SCHEME, 'https://');
    if (isSignUpAddress(address) && SIGN_UP.test(new URL(address).pathname)) {
      const { href } = new URL(address);
      this.signUp(isOwn && this.os === 'ios' ? `${href}&isIOSAppInstalled=true` : href);
    } else if (!isOwn) {
      this.browser.launchBrowser(link);
    }
  }

  /**
   * Opens the page above the one in view, where a signed-in user may have begun something. Also publishes the address,
   * because the page may already be open with another one.
   */
  private signUp(inAppBrowserURL: string): void {
    void this.arrivals.open('/supplier-register', { inAppBrowserURL });
    this.events.publish('register:goToAccountSetup', inAppBrowserURL);
  }
}
