import { UserProfile } from '../core/profile/user-profile';

/** Returns a user's first page, or undefined if they are neither a representative nor hospital staff. */
export function landingRoute({ actorType, paidUser }: Partial<UserProfile>, fromSignUp: boolean): string | undefined {
  if (actorType === 'BUYR') return '/provider-menu/badging-history';
  if (actorType !== 'VREP') return undefined;
  if (fromSignUp) return paidUser ? '/supplier-menu/add-account' : '/unpaid-supplier-menu/registration';
  return paidUser ? '/supplier-menu/accounts' : '/unpaid-supplier-welcome-page';
}
