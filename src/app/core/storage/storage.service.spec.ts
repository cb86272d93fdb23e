/*
 * Checks that StorageService keeps credentials apart, runs calls in order, goes on after a failure
 * and clears leftovers only in a new installation. Most tests prepare two fake stores, then `open`
 * creates the service over them, and its constructor at once queues the leftover check. What that
 * check reads, such as `outlivesApp`, must therefore be set before `open`. Calls that aren't
 * awaited are observed through a later one that is, as it waits behind them in the queue.
 */
import { TestBed } from '@angular/core/testing';
import { AppLife } from '../../platform/app-life';
import { OrdinaryStore } from '../../platform/ordinary-store';
import { SecureStore } from '../../platform/secure-store';
import { StorageService } from './storage.service';

/** A phone's store. Each call is faster than the one before, so that calls made at once would overtake. */
class FakeStore {
  readonly texts = new Map<string, string>();
  readonly removed: string[] = [];
  failing: 'get' | 'set' | 'remove' | undefined;
  outlivesApp = false;
  private delay = 20;

  /**
   * A missing key gives null, not the map's undefined: `getItem` takes only null as absent and
   * would try to parse anything else.
   */
  get = (key: string) => this.later('get', () => this.texts.get(key) ?? null);
  set = (key: string, text: string) => this.later('set', () => void this.texts.set(key, text));
  remove = (key: string) =>
    this.later('remove', () => {
      this.removed.push(key);
      this.texts.delete(key);
    });
  /**
   * Fails together with `remove`, but adds nothing to `removed`.
   */
  clear = () => this.later('remove', () => this.texts.clear());

  private async later<T>(name: string, operation: () => T): Promise<T> {
    // The wait shrinks with each call to this store: 15, 10, 5, then 0 ms. The operation runs only
    // after it, so a call sees the texts as they are at its end, not at its start.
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
    'reads %j back unchanged, from either store',
    async (value) => {
      // `open` isn't used here, so no fakes are provided and the values pass through the real
      // store classes.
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

  it('keeps credentials only in the secure store', async () => {
    const storage = open();
    const credentials = ['user_access_token', 'refresh_token', 'autoLoginDetails', 'user_details'];
    storage.setItems([...credentials, 'user_id'].map((key) => ({ key, value: 'x' })));
    // `setItems` returns nothing to wait for. This takes an empty turn behind its five writes, so
    // they are over when it resolves.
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
    // The first write took 15 ms, so the removal takes 10, this read 5 and the next write 0.
    // Without the queue, the write would end first, the read would find "new", and the removal
    // would then delete it.
    const afterSignOut = storage.getItem('user_access_token');
    storage.setItems([{ key: 'user_access_token', value: 'new' }]);
    expect(await afterSignOut).toBeNull();
    expect(await storage.getItem('user_access_token')).toBe('new');
  });

  it('stores a record as it was at the time of the call', async () => {
    const storage = open();
    const profile = { paidUser: false };
    const written = storage.setItem('user_details', profile);
    // The write is still pending here. The change stays out of it because `setItem` makes the text
    // before it queues the write.
    profile.paidUser = true;
    await written;
    expect(await storage.getItem('user_details')).toEqual({ paidUser: false });
  });

  it('replaces a value without removing it first', async () => {
    const storage = open();
    await storage.setItem('refresh_token', 'old');
    await storage.setItem('refresh_token', 'new', true);
    expect(secure.removed).toEqual([]);
    expect(await storage.getItem('refresh_token')).toBe('new');
  });

  it('logs a failure without the value, and goes on', async () => {
    const storage = open();
    secure.texts.set('refresh_token', 'secret, not JSON');
    expect(await storage.getItem('refresh_token')).toBeNull();

    secure.failing = 'set';
    expect(await storage.setItem('user_access_token', 'secret')).toBe('secret');
    secure.failing = 'get';
    expect(await storage.getItem('user_access_token')).toBeNull();
    expect(await storage.getItem('user_id')).toBeNull();

    // The three are the damaged text, the failed write and the failed read. The read of `user_id`
    // adds none: it goes to the ordinary store, which works and merely has nothing under that key.
    expect(vi.mocked(console.error)).toHaveBeenCalledTimes(3);
    expect(vi.mocked(console.error).mock.calls.join()).not.toContain('secret');
  });

  describe('with secrets of an earlier installation', () => {
    beforeEach(() => {
      secure.outlivesApp = true;
      // The inner quotes belong to the stored JSON; without them the text would count as damaged
      // and read as null for the wrong reason.
      secure.texts.set('user_access_token', '"old"');
    });

    it('removes them before the first read, but keeps those of this installation', async () => {
      const storage = open();
      expect(await storage.getItem('user_access_token')).toBeNull();
      await storage.setItem('user_access_token', 'new');

      // Stands for a restart: the next `open` creates another service over the same fakes. The
      // first one left `appInitCompleted` in the ordinary store, so the second clears nothing.
      TestBed.resetTestingModule();
      expect(await open().getItem('user_access_token')).toBe('new');
    });

    it.each<[string, () => StorageService]>([
      ['if the phone removes them with the app', () => ((secure.outlivesApp = false), open())],
      ['if the app starts in the background', () => open(true)],
      ['if the ordinary store can’t be read', () => ((ordinary.failing = 'get'), open())],
    ])('keeps them %s', async (_case, start) => {
      // The cases are functions because the table is built before `beforeEach` creates the stores
      // that they change.
      const storage = start();
      await storage.setItem('appInitCompleted', false);
      expect(await storage.getItem('user_access_token')).toBe('old');
    });
  });
});
