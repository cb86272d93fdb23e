import { TestBed } from '@angular/core/testing';
import { AppLife } from '../../platform/app-life';
import { OrdinaryStore } from '../../platform/ordinary-store';
import { SecureStore } from '../../platform/secure-store';
import { StorageService } from './storage.service';

/** A phone's store: each call takes a moment, later ones less, so that calls made side by side would overtake. */
class FakeStore {
  readonly texts = new Map<string, string>();
  readonly removed: string[] = [];
  failing: 'get' | 'set' | 'remove' | undefined;
  outlivesApp = false;
  private delay = 20;

  get = (key: string) => this.later('get', () => this.texts.get(key) ?? null);
  set = (key: string, text: string) => this.later('set', () => void this.texts.set(key, text));
  remove = (key: string) =>
    this.later('remove', () => {
      this.removed.push(key);
      this.texts.delete(key);
    });
  clear = () => this.later('remove', () => this.texts.clear());

  private async later<T>(name: string, operation: () => T): Promise<T> {
    await new Promise((resolve) => setTimeout(resolve, (this.delay = Math.max(0, this.delay - 5))));
    if (this.failing === name) throw new Error('The phone says no');
    return operation();
  }
}

describe('StorageService', () => {
  let ordinary: FakeStore;
  let secure: FakeStore;

  function open(startedInBackground = false): StorageService {
    TestBed.configureTestingModule({
      providers: [
        { provide: OrdinaryStore, useValue: ordinary },
        { provide: SecureStore, useValue: secure },
        { provide: AppLife, useValue: { startedInBackground } },
      ],
    });
    return TestBed.inject(StorageService);
  }

  beforeEach(() => {
    ordinary = new FakeStore();
    secure = new FakeStore();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
  });

  it.each([['2024-05-01T10:00:00.000Z'], [''], [false], [0], [{ a: [1, { b: null }] }], [[]]])(
    'gives %j back equal, from either store',
    async (value) => {
      const storage = TestBed.inject(StorageService);
      await storage.setItem('badge_details', value);
      await storage.setItem('user_details', value);
      expect(await storage.getItem('badge_details')).toEqual(value);
      expect(await storage.getItem('user_details')).toEqual(value);

      await storage.clearAll();
      expect(await storage.getItem('badge_details')).toBeNull();
      expect(await storage.getItem('user_details')).toBeNull();
    },
  );

  it('keeps credentials in the secure store alone', async () => {
    const storage = open();
    const credentials = ['user_access_token', 'refresh_token', 'autoLoginDetails', 'user_details'];
    storage.setItems([...credentials, 'user_id'].map((key) => ({ key, value: 'x' })));
    await storage.readyStorage();
    expect([...secure.texts.keys()]).toEqual(credentials);
    expect([...ordinary.texts.keys()]).toEqual(['user_id']);

    storage.removeItems(credentials);
    expect(await storage.getItem('user_details')).toBeNull();
    expect(secure.texts.size).toBe(0);
  });

  it('runs operations of both stores in the order of the calls', async () => {
    const storage = open();
    await storage.setItem('user_access_token', 'old');
    storage.removeItems(['user_access_token', 'badge_details']);
    const afterSignOut = storage.getItem('user_access_token');
    storage.setItems([{ key: 'user_access_token', value: 'new' }]);
    expect(await afterSignOut).toBeNull();
    expect(await storage.getItem('user_access_token')).toBe('new');
  });

  it('stores a record as it was when asked', async () => {
    const storage = open();
    const profile = { paidUser: false };
    const written = storage.setItem('user_details', profile);
    profile.paidUser = true;
    await written;
    expect(await storage.getItem('user_details')).toEqual({ paidUser: false });
  });

  it('replaces without a moment in which nothing is stored', async () => {
    const storage = open();
    await storage.setItem('refresh_token', 'old');
    await storage.setItem('refresh_token', 'new', true);
    expect(secure.removed).toEqual([]);
    expect(await storage.getItem('refresh_token')).toBe('new');
  });

  it('goes on after a failure, and never logs a value', async () => {
    const storage = open();
    secure.texts.set('refresh_token', 'secret, not JSON');
    expect(await storage.getItem('refresh_token')).toBeNull();

    secure.failing = 'set';
    expect(await storage.setItem('user_access_token', 'secret')).toBe('secret');
    secure.failing = 'get';
    expect(await storage.getItem('user_access_token')).toBeNull();
    expect(await storage.getItem('user_id')).toBeNull();

    expect(vi.mocked(console.error)).toHaveBeenCalledTimes(3);
    expect(vi.mocked(console.error).mock.calls.join()).not.toContain('secret');
  });

  describe('finding the secrets of an earlier installation', () => {
    beforeEach(() => {
      secure.outlivesApp = true;
      secure.texts.set('user_access_token', '"old"');
    });

    it('clears them before the first read, and leaves those of this installation alone', async () => {
      const storage = open();
      expect(await storage.getItem('user_access_token')).toBeNull();
      await storage.setItem('user_access_token', 'new');

      TestBed.resetTestingModule();
      expect(await open().getItem('user_access_token')).toBe('new');
    });

    it.each<[string, () => StorageService]>([
      ['where the phone removes them with the app', () => ((secure.outlivesApp = false), open())],
      ['in a start that nobody sees', () => open(true)],
      ['when the ordinary store can’t be read', () => ((ordinary.failing = 'get'), open())],
    ])('keeps them %s', async (_case, start) => {
      const storage = start();
      await storage.setItem('appInitCompleted', false);
      expect(await storage.getItem('user_access_token')).toBe('old');
    });
  });
});
