import { isSuperAdmin, UserProfile } from '../core/profile/user-profile';
import { BillingInfo } from './store/order-records';

/** A saved payment card. */
export interface CardProfile {
  oid: string;
  /** Its owner. */
  userOid: string;
  cardCategory: 'INDIVIDUAL' | 'CORPORATE';
  /** Of two personal cards, the one that is charged first. */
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
  /** The company has a card. */
  corporateCardRegistered?: boolean;
  /** That card. */
  cardProfileOid?: string;
}

/** An answer about cards, which may have null for the list. */
export function withCardList(answer: CardDetails): CardDetails {
  return { ...answer, cardList: answer.cardList ?? [] };
}

/** The same once a card was removed. A company has one. */
export function withoutCard(details: CardDetails, { oid, cardCategory }: CardProfile): CardDetails {
  const cardList = details.cardList?.filter((card) => card.oid !== oid);
  return cardCategory === 'CORPORATE' ? { cardList } : { ...details, cardList };
}

/** By their codes. */
export const cardTypeNames: Readonly<Record<string, string>> = {
  VI: 'Visa',
  MC: 'Mastercard',
  AX: 'American Express',
};

const pictures: Readonly<Record<string, string>> = { MC: 'mater', AX: 'amex' };

export function getCardTypeImage(cardTypeCode: string): string {
  return `assets/img/${pictures[cardTypeCode] ?? 'visa'}.png`;
}

/** What a card is called. Whoever maintains the company's card has to tell their own from it. */
export function displayCardTypeName(
  { cardCategory, primaryCard }: Pick<CardProfile, 'cardCategory' | 'primaryCard'>,
  isSuperAdmin: boolean,
): string {
  if (cardCategory !== 'INDIVIDUAL') return 'Corporate Card';
  return `${isSuperAdmin ? 'Personal ' : ''}${primaryCard ? 'Primary' : 'Secondary'} Card`;
}

/** Which cards there are for a representative, and whose the company's is. */
export interface CardStanding {
  isCorporateCardAvailable: boolean;
  isPrimaryCardAvailable: boolean;
  isSecondaryCardAvailable: boolean;
  hasUserHaveOwnCorporateCard: boolean;
  /** Somebody else keeps the company's card. */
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

/** Whose a card is, as forms have it. */
export function holderOf(card: CardProfile): BillingInfo {
  const { billingAddress2, billingEmail } = card;
  return {
    address1: card.billingAddress1,
    address2: billingAddress2 && billingAddress2 !== 'null' ? billingAddress2 : '',
    city: card.billingCity,
    country: card.billingCountryCode,
    state: card.billingStateCode,
    postalCode: card.billingZip,
    // Where it is stored, a "+" has become a blank.
    email: (billingEmail ?? '').replace(' ', '+'),
  };
}
