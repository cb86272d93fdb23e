import { PriceOrderResponse } from '../store/order-records';
import { afterChoice, isNews } from './after-choice';

describe('after the choice of a tier plan', () => {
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
  ])('%j', (about, isTold, next) => {
    const order = { oid: 'O1', ...about };
    expect([isNews(order, 'Read'), afterChoice(order)]).toEqual([isTold, next]);
  });
});
