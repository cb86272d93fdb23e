import { Component } from '@angular/core';
import { environment } from '../../../environments/environment';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { OutsideLinksDirective } from '../../kit/outside-links.directive';

/** The introduction on the pages for representatives who have not paid yet. */
@Component({
  selector: 'app-membership-invitation',
  imports: [L10nPipe, OutsideLinksDirective],
  template: `
    <p class="product">{{ 'pricing.welcome.title.appName' | l10n }}</p>
    <h1>{{ 'pricing.welcome.title.one' | l10n }}</h1>
    <p>{{ 'pricing.welcome.title.two' | l10n }}</p>
    <a appOutsideLinks [href]="learnMoreUrl">{{ 'pricing.welcome.title.learnMore' | l10n }}</a>
  `,
  styleUrl: './membership-invitation.component.scss',
})
export class MembershipInvitationComponent {
  protected readonly learnMoreUrl = environment.learnMoreUrl;
}
