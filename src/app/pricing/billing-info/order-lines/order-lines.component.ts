/*
 * Shows a bill as a description list with one entry for each row that `orderLines` returns. The
 * rows are computed from the inputs, so a coupon that is applied later redraws the list. A row
 * without an amount gets the text for things included in the plan, and a row with a discount gets
 * a second entry below it.
 */
import { Component, computed, input } from '@angular/core';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { DecimalPointPipe } from '../../decimal-point.pipe';
import { Bill } from '../../payment/sale';
import { orderLines } from './lines';

/** Lists what an order contains, with the prices. */
@Component({
  selector: 'app-order-lines',
  imports: [DecimalPointPipe, L10nPipe],
  template: `
    <h2>Amount Details</h2>
    <dl class="group">
      @for (line of lines(); track $index) {
        <div>
          <dt>{{ line.text }}</dt>
          @if (line.amount === undefined) {
            <dd>{{ 'pricingModel.billingInfo.includedInPlan' | l10n }}</dd>
          } @else {
            <dd>\${{ line.amount | decimalPoint }}</dd>
          }
        </div>
        @if (line.discount; as discount) {
          <div class="discount">
            <dt>({{ 'pricingModel.billingInfo.discountAmount' | l10n: discount }} Applied)</dt>
            <dd>(-) \${{ discount.price | decimalPoint }}</dd>
          </div>
        }
      }
    </dl>
  `,
  styles: `
    h2 {
      margin: 20px 16px 0;
      font-size: 1rem;
      font-weight: 600;
    }
    dl {
      padding: 6px 0;
    }
    div {
      display: flex;
      justify-content: space-between;
      gap: 16px;
      padding: 8px 16px;
    }
    dd {
      flex: none;
      margin: 0;
      font-weight: 600;
    }
    .discount {
      padding-top: 0;
      font-size: 0.875rem;
      color: var(--ion-color-talmor-green);
    }
  `,
})
export class OrderLinesComponent {
  readonly bill = input.required<Bill>();
  /**
   * While this is false, the tier's row shows no discount, even if the bill has a coupon.
   */
  readonly isCouponApplied = input(false);
  /** The name of the access tier that the buyer already has. */
  readonly ownTier = input('');

  /**
   * The template compares the amount with undefined, so a row of 0 still shows a price. Don't read
   * this in the constructor: Angular throws if a required input is read before it is set.
   */
  protected readonly lines = computed(() => orderLines(this.bill(), this.isCouponApplied(), this.ownTier()));
}
