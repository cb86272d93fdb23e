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
