import { inject, Service } from '@angular/core';
import { StorageService } from '../../core/storage/storage.service';
import { PaymentTransaction } from '../store/order-records';
import { Sale } from './sale';

/** A purchase that may have been paid, but isn't complete. */
export interface OpenPurchase {
  /** The id of the buyer's last payment before the checkout. Empty if there was none, missing if it isn't known. */
  before?: string;
  /** What was ordered, and its price. */
  goods: string;
  /** When the checkout was sent. */
  time: number;
}

const DAY = 86_400_000;

/**
 * Keeps a note of each buyer's last checkout on the phone until the purchase is complete. If the app is closed before,
 * the buyer can complete it later, and doesn't pay twice by mistake. Orders that cost nothing need no note.
 */
@Service()
export class OpenPurchases {
  private readonly storage = inject(StorageService);

  /** Resolves with undefined if the buyer's last purchase is complete, or too old to matter. */
  async read({ order, buyer }: Sale): Promise<OpenPurchase | undefined> {
    if (!order.totalPrice) return undefined;
    const open = await this.storage.getItem<OpenPurchase>(keyOf(buyer));
    return open && Date.now() - open.time < 30 * DAY ? open : undefined;
  }

  /** Replaces the buyer's note, or removes it if there is no new one. */
  async write({ order, buyer }: Sale, open?: OpenPurchase): Promise<void> {
    if (!order.totalPrice) return;
    await (open ? this.storage.setItem(keyOf(buyer), open) : this.storage.checkAndClear(keyOf(buyer)));
  }
}

/** `before` is the id of the buyer's last payment so far. */
export function openPurchase(sale: Sale, before: string | undefined): OpenPurchase {
  return { before, goods: goodsOf(sale), time: Date.now() };
}

/**
 * Whether the buyer has already paid for the same goods, and `last` is that payment. After a day, it may have been
 * refunded.
 */
export function wasPaid({ before, goods, time }: OpenPurchase, sale: Sale, last?: PaymentTransaction): boolean {
  const { totalPrice } = sale.order;
  const isNew = before !== undefined && !!last?.oid && last.oid !== before;
  return isNew && (last.amount ?? totalPrice) === totalPrice && goods === goodsOf(sale) && Date.now() - time < DAY;
}

const keyOf = ({ userOid }: Sale['buyer']): string => `open_purchase_${userOid}`;

const goodsOf = ({ order, tier, package: item, addon }: Sale): string =>
  [tier?.itemId, item?.itemId, addon?.itemId, order.totalPrice].join();
