/*
 * Runs a table of orders through `isNews` and `afterChoice`, which together decide whether a
 * message appears and where the buyer goes.
 */
import { PriceOrderResponse } from '../store/order-records';
import { afterChoice, isNews } from './after-choice';

describe('the order for a chosen tier plan', () => {
  // 'Read' is the message that the buyer already knows. In the third row, totalAmount 0 wins over
  // totalPrice 5, so there is nothing to pay.
  it.each<[Partial<PriceOrderResponse>, boolean, string]>([
    [{ totalPrice: 5 }, false, 'goOn'],
    [{ totalPrice: 0 }, false, 'nothingToPay'],
    [{ totalPrice: 5, totalAmount: 0 }, false, 'nothingToPay'],
    [{ totalPrice: 5, attention: 'New', action: 'Payment' }, true, 'goOn'],
    [{ totalPrice: 0, attention: 'Read', action: 'Package' }, false, 'goOn'],
    [{ totalPrice: 5, attention: 'Read', action: 'Refund' }, false, 'giveBack'],
    [{ totalPrice: 5, action: 'Refund' }, false, 'giveBack'],
    [{ totalPrice: 0, attention: 'Read', action: 'Other' }, true, 'nothingToPay'],
    [{ totalPrice: 5, attention: 'Read' }, true, 'stay'],
  ])('%j needs a message: %s, and then leads to "%s"', (about, isTold, next) => {
    const order = { oid: 'O1', ...about };
    expect([isNews(order, 'Read'), afterChoice(order)]).toEqual([isTold, next]);
  });
});
