import { isSuperAdmin, UserProfile } from '../core/profile/user-profile';
import { BillingInfo } from './store/order-records';

/** A saved payment card. */
export interface CardProfile {
  oid: string;
  /** The id of its owner. */
  userOid: string;
  cardCategory: 'INDIVIDUAL' | 'CORPORATE';
  /** Whether this is the personal card that is charged first. */
  primaryCard: boolean;
  cardTypeCode: string;
  /** Masked. */
  cardNumber: string;
  expirationMonthCode: string;
  expirationYear: string;
  nameOnCard: string;
  billingAddress1: string;
  /** May be the text "null". */
  billingAddress2?: string;
  billingCity: string;
  billingStateCode: string;
  billingCountryCode: string;
  billingZip: string;
  billingEmail: string;
}

/** The cards that a representative may pay with. */
export interface CardDetails {
  cardList?: readonly CardProfile[];
  /** Whether the company has a card. */
  corporateCardRegistered?: boolean;
  /** The id of the company's card. */
  cardProfileOid?: string;
}

/** Adds an empty list to an answer whose list is null. */
export function withCardList(answer: CardDetails): CardDetails {
  return { ...answer, cardList: answer.cardList ?? [] };
}

/** The details without a removed card. A company has only one card. */
export function withoutCard(details: CardDetails, { oid, cardCategory }: CardProfile): CardDetails {
  const cardList = details.cardList?.filter((card) => card.oid !== oid);
  return cardCategory === 'CORPORATE' ? { cardList } : { ...details, cardList };
}

/** The names of the card types by their codes. */
export const cardTypeNames: Readonly<Record<string, string>> = {
  VI: 'Visa',
  MC: 'Mastercard',
  AX: 'American Express',
};

const pictures: Readonly<Record<string, string>> = { MC: 'mater', AX: 'amex' };

export function getCardTypeImage(cardTypeCode: string): string {
  return `assets/img/${pictures[cardTypeCode] ?? 'visa'}.png`;
}

/** The name of a card. "Personal" tells a super admin's own cards from the company card that they manage. */
export function displayCardTypeName(
  { cardCategory, primaryCard }: Pick<CardProfile, 'cardCategory' | 'primaryCard'>,
  isSuperAdmin: boolean,
): string {
  if (cardCategory !== 'INDIVIDUAL') return 'Corporate Card';
  return `${isSuperAdmin ? 'Personal ' : ''}${primaryCard ? 'Primary' : 'Secondary'} Card`;
}

/** Which cards a representative has, and who manages the company's card. */
export interface CardStanding {
  isCorporateCardAvailable: boolean;
  isPrimaryCardAvailable: boolean;
  isSecondaryCardAvailable: boolean;
  hasUserHaveOwnCorporateCard: boolean;
  /** Whether another user manages the company's card. */
  hasExistingAdminHaveCorporateCard: boolean;
  corporateCardOid: string;
}

export function cardStanding(
  { cardList = [], corporateCardRegistered = false, cardProfileOid = '' }: CardDetails,
  profile: Partial<UserProfile>,
): CardStanding {
  const corporate = cardList.filter(({ cardCategory }) => cardCategory === 'CORPORATE');
  const personal = cardList.filter(({ cardCategory }) => cardCategory === 'INDIVIDUAL');
  const isOwn = ({ userOid }: CardProfile) => userOid === profile.oid;
  const hasExistingAdminHaveCorporateCard = corporate.some((card) => !isOwn(card));
  return {
    isCorporateCardAvailable: corporateCardRegistered || corporate.length > 0,
    isPrimaryCardAvailable: personal.some(({ primaryCard }) => primaryCard),
    isSecondaryCardAvailable: personal.some(({ primaryCard }) => !primaryCard),
    hasUserHaveOwnCorporateCard: isSuperAdmin(profile) && corporate.some(isOwn),
    hasExistingAdminHaveCorporateCard,
    corporateCardOid: hasExistingAdminHaveCorporateCard ? cardProfileOid : '',
  };
}

/** The holder of a card, in the shape that forms use. */
export function holderOf(card: CardProfile): BillingInfo {
  const { billingAddress2, billingEmail } = card;
  return {
    address1: card.billingAddress1,
    address2: billingAddress2 && billingAddress2 !== 'null' ? billingAddress2 : '',
    city: card.billingCity,
    country: card.billingCountryCode,
    state: card.billingStateCode,
    postalCode: card.billingZip,
    // The server stores a "+" in an address as a space.
    email: (billingEmail ?? '').replace(' ', '+'),
  };
}
