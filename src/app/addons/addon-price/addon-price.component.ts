/*
 * Formats an amount in dollars and draws the currency sign small and raised beside the figures.
 */
import { Component, computed, input } from '@angular/core';
import { usDollars } from '../../pricing/amounts';

/** What an add-on costs, in large figures. */
@Component({
  selector: 'app-addon-price',
  template: `
    @if (figures(); as figures) {
      <sup>$</sup>{{ figures }}
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: 1.75rem;
      font-weight: 700;
    }
    sup {
      margin-inline-end: 2px;
      font-size: 0.6em;
    }
  `,
})
export class AddonPriceComponent {
  readonly amount = input<number>();

  /**
   * Without an amount the empty string hides the whole price, sign included. The sign is cut from
   * the text because the template adds its own.
   */
  protected readonly figures = computed(() => {
    const amount = this.amount();
    return amount === undefined ? '' : usDollars(amount).replace('$', '');
  });
}
