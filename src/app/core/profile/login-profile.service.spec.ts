/*
 * Checks that the login profile in memory and the one in storage stay in step, above all when
 * writes, reads and a sign-out overlap. A Map stands in for the phone's storage, while
 * StorageService and LoginProfileService are the real ones. Some tests start operations without
 * awaiting them and then end the session, so the order of their lines is what they test.
 */
import { TestBed } from '@angular/core/testing';
import { AppLife } from '../../platform/app-life';
import { OrdinaryStore } from '../../platform/ordinary-store';
import { SecureStore } from '../../platform/secure-store';
import { StorageService } from '../storage/storage.service';
import { LoginProfileService } from './login-profile.service';

const jordan = { userId: 'jordan.reyes@brightline.example', paidUser: false };
const sam = { userId: 'sam.whitaker@northfield.example' };

describe('LoginProfileService', () => {
  let phone: Map<string, string>;
  let storage: StorageService;
  let profiles: LoginProfileService;

  beforeEach(() => {
    phone = new Map();
    // Serves as both the secure and the ordinary store, so "phone" shows every stored key,
    // whichever store it was meant for.
    const store: Partial<SecureStore> = {
      get: (key) => Promise.resolve(phone.get(key) ?? null),
      set: (key, text) => Promise.resolve(void phone.set(key, text)),
      remove: (key) => Promise.resolve(void phone.delete(key)),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: SecureStore, useValue: store },
        { provide: OrdinaryStore, useValue: store },
        { provide: AppLife, useValue: {} },
      ],
    });
    storage = TestBed.inject(StorageService);
    profiles = TestBed.inject(LoginProfileService);
  });

  it('changes the profile in memory only once the new one is stored', async () => {
    await profiles.setUserProfileStorage(jordan);
    const before = profiles.getLoginUserProfile();

    const writing = profiles.update({ paidUser: true });
    // Checked before the write is awaited, while memory must still hold the very same object.
    expect(profiles.getLoginUserProfile()).toBe(before);

    expect(await writing).toBe(profiles.getLoginUserProfile());
    expect(profiles.getLoginUserProfile()).toEqual({ ...jordan, paidUser: true });
    // The old object is unchanged, so code that still holds it doesn't see the update.
    expect(before.paidUser).toBe(false);
  });

  it('rejects a profile without a userId and keeps the old one', async () => {
    await profiles.setUserProfileStorage(jordan);
    await expect(profiles.setUserProfileStorage({ oid: 'REP1001' })).rejects.toThrow();
    expect(profiles.getLoginUserProfile()).toEqual(jordan);
    expect(await storage.getItem('user_details')).toEqual(jordan);
  });

  it('removes the profile before the tokens, in case the app is killed during a sign-out', async () => {
    // The spy still deletes; it only records the order of the keys.
    const removals = vi.spyOn(phone, 'delete');
    profiles.removeAuthHeader();
    // Waits for the removals that removeAuthHeader started, which must be finished before their
    // order is checked.
    await storage.readyStorage();
    expect(removals.mock.calls.flat()[0]).toBe('user_details');
  });

  it('reads the stored profile into memory, and leaves memory alone when there is none', async () => {
    profiles.setLoginUserProfile(sam);
    expect(await profiles.getUserProfileStorage()).toBeNull();
    expect(profiles.getLoginUserProfile()).toEqual(sam);

    // Written past the profile service, so that only reading it back can bring it into memory.
    await storage.setItem('user_details', jordan);
    expect(await profiles.getUserProfileStorage()).toEqual(jordan);
    expect(profiles.getLoginUserProfile()).toEqual(jordan);
  });

  it('removes everything of a session but the e-mail address', async () => {
    await profiles.setUserProfileStorage(jordan);
    storage.setItems(['refresh_token', 'badge_details', 'user_id'].map((key) => ({ key, value: 'x' })));
    profiles.endSession();
    await storage.readyStorage();
    // "user_id" is the one key that outlives a session.
    expect([...phone.keys()]).toEqual(['user_id']);
    expect(profiles.getLoginUserProfile()).toEqual({});
  });

  // All three operations start before endSession and are awaited only after it. The write then
  // rejects, the read gives null and the update gives undefined; neither memory nor storage may
  // get the old profile back.
  it('ignores a write or read of the profile that began before a sign-out', async () => {
    await profiles.setUserProfileStorage(jordan);
    const reading = profiles.getUserProfileStorage();
    const writing = profiles.setUserProfileStorage({ ...jordan, paidUser: true });
    const changing = profiles.update({ paidUser: true });
    profiles.endSession();

    await expect(writing).rejects.toThrow();
    expect([await reading, await changing]).toEqual([null, undefined]);
    expect(profiles.getLoginUserProfile()).toEqual({});
    expect(await storage.getItem('user_details')).toBeNull();
  });

  it("keeps the next user's profile if a write of the previous user ends late", async () => {
    const late = profiles.setUserProfileStorage(jordan);
    profiles.endSession();
    // Starts after the sign-out and so belongs to the new session. It must succeed although the
    // earlier write is still unfinished.
    const next = profiles.setUserProfileStorage(sam);

    await expect(late).rejects.toThrow();
    await next;
    expect(profiles.getLoginUserProfile()).toEqual(sam);
    expect(await storage.getItem('user_details')).toEqual(sam);
  });
});
