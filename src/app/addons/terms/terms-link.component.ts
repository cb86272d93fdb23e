/*
 * Renders the title of the given terms as a link, and on a tap reports the event before handing
 * the address to the system browser.
 */
import { Component, inject, input } from '@angular/core';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { PricingService } from '../../session/purchase/pricing.service';
import { AddonTerms } from './addon-terms';

/** Opens the terms of an add-on in the phone's own browser. */
@Component({
  selector: 'app-terms-link',
  imports: [L10nPipe],
  template: `<a [href]="terms().url" (click)="open($event)">{{ terms().title | l10n }}</a>`,
})
export class TermsLinkComponent {
  private readonly browser = inject(InAppBrowserService);
  private readonly pricing = inject(PricingService);

  readonly terms = input.required<AddonTerms>();

  protected open(tap: Event): void {
    // Keeps the web view from following the `href` itself, which would replace the app with the
    // terms page.
    tap.preventDefault();
    const { url, event, label } = this.terms();
    this.pricing.track(event, { label });
    this.browser.openURLInSysBrowser(url);
  }
}
