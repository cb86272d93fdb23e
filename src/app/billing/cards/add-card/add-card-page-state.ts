import { isSuperAdmin, UserProfile } from '../../../core/profile/user-profile';
import { CardDetails, CardProfile, cardStanding, CardStanding } from '../../../pricing/cards';

/** What the page for a card is handed. */
export interface AddCardPageState extends CardStanding {
  action: 'ADD' | 'EDIT';
  isSuperAdminUser: boolean;
  /** Whose address a new card may share. */
  existingAddress?: CardProfile;
  /** The card whose address changes. */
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

/** Whether there is room for another card of the representative's own, or for the company's. */
export function isCardWanted(details: CardDetails, profile: Partial<UserProfile>): boolean {
  const { isPrimaryCardAvailable, isSecondaryCardAvailable } = cardStanding(details, profile);
  if (isSuperAdmin(profile)) return (details.cardList?.length ?? 0) < 3;
  return !isPrimaryCardAvailable || !isSecondaryCardAvailable;
}
