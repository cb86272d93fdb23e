import { inject, linkedSignal, Signal } from '@angular/core';
import { LoginProfileService } from './login-profile.service';
import { UserProfile } from './user-profile';

/**
 * The signed-in user's profile. After a sign-out it keeps its value, as the user's page is still in view for a moment.
 */
export function userInView(): Signal<Partial<UserProfile>> {
  const profiles = inject(LoginProfileService);
  return linkedSignal<Partial<UserProfile>, Partial<UserProfile>>({
    source: () => profiles.getLoginUserProfile(),
    computation: (profile, previous) => (profile.userId ? profile : (previous?.value ?? profile)),
  }).asReadonly();
}
