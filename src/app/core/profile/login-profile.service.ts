import { Service } from '@angular/core';
import { UserProfile } from './user-profile';

@Service()
export class LoginProfileService {
  private userProfile: Partial<UserProfile> = {};

  setLoginUserProfile(profile: Partial<UserProfile>): void {
    this.userProfile = profile;
  }
  getLoginUserProfile(): Partial<UserProfile> {
    return this.userProfile;
  }
}
