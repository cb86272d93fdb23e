import { Component } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';

/** Explains the icon beside a health system. */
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
