/*
 * Makes the browser's storage fail beneath the store, to check that a call is repeated once after
 * 300 ms and that a second failure reaches the caller.
 */
import { SecureStore } from './secure-store';

describe('SecureStore', () => {
  it('tries a failed call once more, after a moment', async () => {
    const store = new SecureStore();
    await store.set('refresh_token', 'secret');
    vi.useFakeTimers();
    const busy = () => {
      throw new Error('The key store is busy');
    };
    const read = vi.spyOn(Storage.prototype, 'getItem').mockImplementationOnce(busy);
    const found = store.get('refresh_token');
    await vi.advanceTimersByTimeAsync(299);
    expect(read).toHaveBeenCalledOnce();
    await vi.advanceTimersByTimeAsync(1);
    expect(await found).toBe('secret');

    read.mockImplementation(busy);
    // The expectation is attached before time advances, so the rejection is handled when it comes.
    const failure = expect(store.get('refresh_token')).rejects.toThrow('busy');
    await vi.advanceTimersByTimeAsync(300);
    await failure;
    expect(read).toHaveBeenCalledTimes(4);
  });
});
