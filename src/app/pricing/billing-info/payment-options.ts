import { isSuperAdmin, UserProfile } from '../../core/profile/user-profile';
import { CardDetails, CardProfile, cardStanding } from '../cards';

/** Stands for a card that is entered on the hosted page. */
export const newCard = 'Primary';

/** A way to pay, by the id of its card. The company's card, kept by somebody else, has no more than that. */
export interface PaymentOption {
  value: string;
  card?: CardProfile;
}

export interface PaymentOptions {
  options: PaymentOption[];
  /** The one chosen at first. */
  first: string;
}

export function paymentOptions(details: CardDetails, profile: Partial<UserProfile>): PaymentOptions {
  const { cardList = [], cardProfileOid = '' } = details;
  const standing = cardStanding(details, profile);
  const isOthers = standing.hasExistingAdminHaveCorporateCard;
  const isCompanys = isOthers || (standing.isCorporateCardAvailable && !isSuperAdmin(profile));
  const own = cardList.filter(({ userOid }) => userOid === profile.oid);
  const isFull = standing.isPrimaryCardAvailable && standing.isSecondaryCardAvailable;
  return {
    options: [
      ...(isCompanys ? [{ value: cardProfileOid }] : []),
      ...own.map((card) => ({ value: card.oid, card })),
      ...(isFull ? [] : [{ value: newCard }]),
    ],
    first: isOthers ? cardProfileOid : (own[0]?.oid ?? newCard),
  };
}
