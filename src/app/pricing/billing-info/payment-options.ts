import { isSuperAdmin, UserProfile } from '../../core/profile/user-profile';
import { CardDetails, CardProfile, cardStanding } from '../cards';

/** Stands for a card that is entered on the hosted page. */
export const newCard = 'Primary';

/** A card to pay with. Only its id is known for a company card that another user manages. */
export interface PaymentOption {
  value: string;
  card?: CardProfile;
}

export interface PaymentOptions {
  options: PaymentOption[];
  /** The value that is chosen at first. */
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
