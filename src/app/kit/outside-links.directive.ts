import { Directive, inject } from '@angular/core';
import { ExternalBrowserService } from '../core/device/external-browser.service';
import { EventsService } from '../core/events/events.service';
import { outsideLink } from '../core/ui/outside-link';

/** For an element with HTML from a server: opens its links in the system's browser view. */
@Directive({ selector: '[appOutsideLinks]', host: { '(click)': 'handleClick($event)' } })
export class OutsideLinksDirective {
  private readonly browser = inject(ExternalBrowserService);
  private readonly events = inject(EventsService);

  protected handleClick(tap: Event): void {
    const address = outsideLink(tap, this.events);
    if (address) this.browser.launchBrowser(address);
  }
}
