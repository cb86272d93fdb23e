import { environment } from '../../../environments/environment';
import { AddonSubscription } from '../../session/purchase/addon-subscriptions';

const purchases = ['Purchase Now', 'Renew Now', 'Access Now'];

/** Whether a button with this text places an order, for which the user has to agree to the terms. */
export function isPurchase(action: string | undefined): boolean {
  return purchases.includes(action ?? '');
}

/** What the page of the background check shows for a subscription. */
export function checkOffer(check: AddonSubscription, isInPackage: boolean) {
  const { status, action, subAction, price, displayPrice, supports, bgValidityText, bgValidityDate } = check;
  const isIncluded = isInPackage && !!check.bgoCbcSlotAvailability;
  const second = status ? subAction : undefined;
  const { bgoSupportPhoneNumber, bgoSupportEmail } = environment;
  const [phone, , email] = supports ?? [bgoSupportPhoneNumber, '', bgoSupportEmail];
  return {
    validity: bgValidityDate ? [bgValidityText, bgValidityDate].filter(Boolean).join(': ') : '',
    /** The text of the second button. If `isSubPurchase` is true, the terms stand with that button. */
    subAction: second,
    isSubPurchase: isPurchase(second) && !isPurchase(action),
    isPriced: isPurchase(action),
    amount: isIncluded ? displayPrice : price,
    isIncluded: isIncluded && action === 'Access Now',
    support: status && status !== 'declined' ? { phone: phone || bgoSupportPhoneNumber, email } : undefined,
  };
}
