import { inject, Service } from '@angular/core';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { Arrivals } from '../../core/ui/arrivals';
import { AppLinks } from '../../platform/app-links';
import { Device } from '../../platform/device';
import { isSignUpAddress } from '../new-supplier-registration/sign-up-address';

const OWN_SCHEME = /^sentrova:\/\//i;
const SIGN_UP = /^\/registration(\/goToActivateAccount)?\/?$/;

/** Links that open the app. Those to the sign-up site open in it. */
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

  /** The page may be open already, with another address. */
  private signUp(inAppBrowserURL: string): void {
    void this.arrivals.open('/supplier-register', { inAppBrowserURL }, 'root');
    this.events.publish('register:goToAccountSetup', inAppBrowserURL);
  }
}
