/*
 * Renders two localized messages as a short bulleted list, with no inputs and no outputs. Its only
 * side effect is one page view recorded in the constructor, so creating the component counts as a
 * view, whatever the user then does.
 */
import { Component, inject } from '@angular/core';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';

/** Explains who may add which cards. */
@Component({
  selector: 'app-info-popover',
  imports: [L10nPipe],
  template: `
    <ul>
      <li>{{ 'savedCard.label.infoMessage1' | l10n }}</li>
      <li>{{ 'savedCard.label.infoMessage2' | l10n }}</li>
    </ul>
  `,
  styles: `
    ul {
      margin: 0;
      padding: 16px 16px 16px 32px;
      line-height: 1.45;
    }
    li + li {
      margin-top: 8px;
    }
  `,
})
export class InfoPopoverComponent {
  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Card-Management/InfoPopover');
  }
}
