/*
 * Turns a priced bill into the rows that the buyer reads, in a fixed order: tier, package, add-on,
 * then the add-on's state fee. Two helpers pick the price and the discount of each order item.
 * Nothing is stored and the bill isn't changed, so the rows can be rebuilt at will.
 */
import { Bill } from '../../payment/sale';
import { CouponDetails, OrderItem } from '../../store/order-records';

/** One line of a bill. Without an amount, it is already paid for. */
export interface OrderLine {
  text: string;
  amount?: number;
  discount?: { amount: number; discountType?: CouponDetails['discountType']; price: number };
}

export function orderLines(bill: Bill, isCouponApplied: boolean, ownTier: string): OrderLine[] {
  const { order, tier, package: item, addon, coupon } = bill;
  const lines: OrderLine[] = [];
  if (tier) {
    const { discountValue, discountType } = coupon ?? {};
    lines.push({
      text: tier.itemName,
      amount: amountOf(tier),
      discount: isCouponApplied ? discount(tier, discountValue, discountType) : undefined,
    });
  } else if (item && ownTier) {
    // The package comes without a tier of its own, so the tier that the buyer has is named without
    // an amount.
    lines.push({ text: ownTier });
  }
  if (item) {
    const { itemName, discountValue, discountUnit } = item;
    // Unlike the tier's discount, this one depends on the package's own value and not on the
    // coupon flag.
    const given = discountValue ? discount(item, discountValue, discountUnit) : undefined;
    lines.push({ text: `${itemName} Package`, amount: amountOf(item), discount: given });
  }
  if (addon) {
    const { itemName, attributeOid, attributeName, attributePrice } = addon;
    // An add-on that uses up a slot has no amount, but its state fee below is still charged.
    lines.push({ text: itemName, amount: order.availingSlot ? undefined : amountOf(addon) });
    if (attributeOid && attributePrice) {
      lines.push({ text: `Additional State Data Fee - ${attributeName}`, amount: attributePrice });
    }
  }
  return lines;
}

function amountOf({ price, totalPrice }: OrderItem): number {
  // A price of 0 is kept; only a null or undefined price falls back to the total.
  return price ?? totalPrice;
}

function discount({ discountPrice }: OrderItem, amount = 0, discountType?: CouponDetails['discountType']) {
  // The price decides: with a discount price of 0 or none there is no discount, even if a
  // percentage or an amount is given.
  return discountPrice ? { amount, discountType, price: discountPrice } : undefined;
}
