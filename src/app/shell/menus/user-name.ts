import { UserProfile } from '../../core/profile/user-profile';

export function fullName({ firstName, lastName }: Partial<UserProfile>): string {
  return [firstName, lastName].filter(Boolean).join(' ');
}

/** Shortens the name so that it fits on one line. */
export function shortName(user: Partial<UserProfile>): string {
  const name = fullName(user);
  return name.length > 15 ? `${name.slice(0, 15)}...` : name;
}
