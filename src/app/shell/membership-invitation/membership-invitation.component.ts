import { Component, inject } from '@angular/core';
import { environment } from '../../../environments/environment';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** The introduction on the pages for representatives who have not paid yet. */
@Component({
  selector: 'app-membership-invitation',
  imports: [L10nPipe],
  template: `
    <p class="product">{{ 'pricing.welcome.title.appName' | l10n }}</p>
    <h1>{{ 'pricing.welcome.title.one' | l10n }}</h1>
    <p>{{ 'pricing.welcome.title.two' | l10n }}</p>
    <a [href]="learnMoreUrl" (click)="learnMore($event)">{{ 'pricing.welcome.title.learnMore' | l10n }}</a>
  `,
  styleUrl: './membership-invitation.component.scss',
})
export class MembershipInvitationComponent {
  private readonly browser = inject(ExternalBrowserService);

  protected readonly learnMoreUrl = environment.learnMoreUrl;

  /** Unlike other links, this one lets the return refresh the session, as the user may have paid on the web. */
  protected learnMore(tap: Event): void {
    tap.preventDefault();
    this.browser.launchBrowser(this.learnMoreUrl);
  }
}
