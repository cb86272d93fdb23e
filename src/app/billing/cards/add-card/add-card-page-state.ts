import { isSuperAdmin, UserProfile } from '../../../core/profile/user-profile';
import { CardDetails, CardProfile, cardStanding, CardStanding } from '../../../pricing/cards';

/** What the card page needs to know when it opens. */
export interface AddCardPageState extends CardStanding {
  action: 'ADD' | 'EDIT';
  isSuperAdminUser: boolean;
  /** A saved card whose address can be reused for a new one. */
  existingAddress?: CardProfile;
  /** The card whose address is edited. */
  cardProfile?: CardProfile;
}

export function addCardPageState(
  details: CardDetails,
  profile: Partial<UserProfile>,
  cardProfile?: CardProfile,
): AddCardPageState {
  const standing = cardStanding(details, profile);
  const isSuperAdminUser = isSuperAdmin(profile);
  if (cardProfile) return { ...standing, action: 'EDIT', isSuperAdminUser, cardProfile };
  const { cardList = [] } = details;
  const existingAddress =
    cardList.find(({ cardCategory }) => cardCategory === 'CORPORATE') ??
    cardList.find(({ primaryCard }) => primaryCard);
  return { ...standing, action: 'ADD', isSuperAdminUser, existingAddress };
}

/** Whether the representative can add another card, be it their own or the company's. */
export function isCardWanted(details: CardDetails, profile: Partial<UserProfile>): boolean {
  const { isPrimaryCardAvailable, isSecondaryCardAvailable } = cardStanding(details, profile);
  if (isSuperAdmin(profile)) return (details.cardList?.length ?? 0) < 3;
  return !isPrimaryCardAvailable || !isSecondaryCardAvailable;
}
