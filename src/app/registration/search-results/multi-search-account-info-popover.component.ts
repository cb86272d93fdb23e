import { Component } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** Says what the sign beside a health system means. */
@Component({
  selector: 'app-multi-search-account-info-popover',
  imports: [L10nPipe],
  template: `{{ 'accounts.label.normalCustomerIndication' | l10n }}`,
  styles: `
    :host {
      display: block;
      padding: 12px 16px;
      font-size: 0.9375rem;
    }
  `,
})
export class MultiSearchAccountInfoPopoverComponent {}
