import { inject, linkedSignal, Signal } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';

/** The signed-in user's profile. After a sign-out it stays as it was: their menu is in view for another moment. */
export function menuUser(): Signal<Partial<UserProfile>> {
  const profiles = inject(LoginProfileService);
  return linkedSignal<Partial<UserProfile>, Partial<UserProfile>>({
    source: () => profiles.getLoginUserProfile(),
    computation: (profile, previous) => (profile.userId ? profile : (previous?.value ?? profile)),
  }).asReadonly();
}

export function fullName({ firstName, lastName }: Partial<UserProfile>): string {
  return [firstName, lastName].filter(Boolean).join(' ');
}

/** As much of the name as stands on one line. */
export function shortName(user: Partial<UserProfile>): string {
  const name = fullName(user);
  return name.length > 15 ? `${name.slice(0, 15)}...` : name;
}
