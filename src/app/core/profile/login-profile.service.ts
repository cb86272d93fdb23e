import { inject, Service, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { EventsService } from '../events/events.service';
import { StorageService } from '../storage/storage.service';
import { UserProfile } from './user-profile';

const KEY = 'user_details';
/**
 * The profile is removed first: if the app were killed after removing only the tokens, the user would seem signed in.
 */
const SIGN_IN_KEYS = [KEY, 'user_access_token', 'refresh_token', 'badge_details', 'background_check'];

/** The signed-in user's profile, in memory and in the store. Only this service writes either. */
@Service()
export class LoginProfileService {
  private readonly storage = inject(StorageService);
  private readonly events = inject(EventsService);

  private readonly userProfile = signal<Partial<UserProfile>>({});
  private signOutsSoFar = 0;
  private readonly ends = new Subject<void>();
  /** Emits on every sign-out, once the profile is gone, even if nobody was signed in. */
  readonly sessionEnds = this.ends.asObservable();

  /** Grows with every sign-out, so that work begun before can tell that it is too late. */
  get signOuts(): number {
    return this.signOutsSoFar;
  }

  /** The profile in memory; empty when nobody is signed in. To change it, call `update`. */
  getLoginUserProfile(): Partial<UserProfile> {
    return this.userProfile();
  }

  /** Replaces the profile in memory only; sign-out sets the empty one. */
  setLoginUserProfile(profile: Partial<UserProfile>): void {
    this.userProfile.set(profile);
    if (profile.userId) return;
    this.signOutsSoFar++;
    this.ends.next();
  }

  /** Forgets the user, in memory and in the store. The e-mail address stays, for the next sign-in. */
  removeAuthHeader(): void {
    this.setLoginUserProfile({});
    this.storage.removeItems(SIGN_IN_KEYS);
  }

  /** Ends a running session: like `removeAuthHeader`, but first tells services to forget what they keep of it. */
  endSession(): void {
    this.events.publish('user:logout');
    this.removeAuthHeader();
  }

  /** Reads the stored profile into memory. Resolves with null, and changes nothing, if there is none. */
  async getUserProfileStorage(): Promise<UserProfile | null> {
    const { signOuts } = this;
    const stored = await this.storage.getItem<UserProfile>(KEY);
    if (!stored || signOuts !== this.signOuts) return null;
    this.userProfile.set(stored);
    return stored;
  }

  /**
   * Stores a profile, then replaces the one in memory. Rejects without a `userId`, and if the user signs out meanwhile.
   * The sign-out then also removes the stored profile, as its removal comes later in the store's queue.
   */
  async setUserProfileStorage(profile: Partial<UserProfile>): Promise<UserProfile> {
    if (!profile.userId) throw new Error('A profile without a userId is not stored');
    const { signOuts } = this;
    const stored = await this.storage.setItem(KEY, { ...profile } as UserProfile);
    if (signOuts !== this.signOuts) throw new Error('Signed out while the profile was being stored');
    this.userProfile.set(stored);
    return stored;
  }

  /** Changes members of the profile. Resolves with the new one, or with undefined if the user signs out meanwhile. */
  async update(changes: Partial<UserProfile>): Promise<UserProfile | undefined> {
    return this.setUserProfileStorage({ ...this.userProfile(), ...changes }).catch(() => undefined);
  }
}
