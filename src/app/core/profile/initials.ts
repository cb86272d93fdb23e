import { UserProfile } from './user-profile';

/** "JR" for Jordan Reyes; a missing name is left out. */
export function initials({ firstName, lastName }: Partial<UserProfile>): string {
  return (firstName ?? '').charAt(0) + (lastName ?? '').charAt(0);
}
