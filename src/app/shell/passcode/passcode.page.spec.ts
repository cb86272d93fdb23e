/*
 * Taps the keypad of the real component and compares what the user sees, what is stored and how
 * the modal is dismissed. `open` puts a passcode into the store before it creates the page,
 * because the page reads it on creation. The waits are chosen around the page's own pauses: 100 ms
 * after the fourth digit, then 300 or 1000 ms while a wrong entry is shown.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { StorageService } from '../../core/storage/storage.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { isPasscode, storedPasscode } from './passcode-hash';
import { PasscodePage } from './passcode.page';

describe('the passcode modal', () => {
  let store: Map<string, unknown>;
  /** The changes to the storage, in order: the app may be killed after any of them. */
  let steps: string[];
  // Holds one entry for each dismissal, so closing twice would show up.
  let results: unknown[];
  let page: HTMLElement;

  beforeEach(() => {
    vi.useFakeTimers();
    store = new Map([['user_access_token', 'token']]);
    steps = [];
    results = [];
    const storage = {
      getItem: (key: string) => Promise.resolve(store.get(key) ?? null),
      setItem: (key: string, value: unknown) => {
        store.set(key, value);
        // The empty text that removes a lock is logged as 'unlocked', a passcode as 'locked'.
        steps.push(value ? 'locked' : 'unlocked');
        return Promise.resolve(value);
      },
      removeItems: (keys: string[]) => {
        keys.forEach((key) => store.delete(key));
        steps.push('signed out');
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonModalToken, useValue: { dismiss: (result: unknown) => results.push(result) } },
        { provide: StorageService, useValue: storage },
        { provide: UiHelperService, useValue: { whileLoading: (work: () => unknown) => work() } },
      ],
    });
  });

  async function open(passcode = ''): Promise<void> {
    store.set('user_passcode', passcode);
    page = TestBed.createComponent(PasscodePage).nativeElement as HTMLElement;
    await wait(20);
  }
  const wait = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  const tap = (name: string) => {
    const keys = [...page.querySelectorAll('button')];
    // Matches a key by label or text, so digits and 'Delete' share this helper. A missing key
    // throws and fails the test.
    keys.find((key) => [key.ariaLabel, key.textContent.trim()].includes(name))!.click();
  };
  // An `ion-button` is not a `button` element, so `tap` cannot reach it.
  const goBack = () => page.querySelector('ion-button')!.click();
  const type = (digits: string) => [...digits].forEach(tap);
  const title = () => page.querySelector('h1')!.textContent;
  const error = () => page.querySelector('[role=alert]')!.textContent.trim();
  const filled = () => page.querySelectorAll('.filled').length;

  it('sets a passcode that was typed twice, without a sign-out', async () => {
    await open();
    expect(title()).toBe('Set Passcode');
    type('1234');
    await wait(150);
    expect([title(), filled()]).toEqual(['Confirm Passcode', 0]);
    type('1234');
    // Covers the pause after the fourth digit and the 100 ms before the modal closes.
    await wait(250);
    expect([results, steps]).toEqual([['Success'], ['locked']]);
    expect(await isPasscode('1234', store.get('user_passcode') as string)).toBe(true);
  });

  it('starts again if the second entry differs', async () => {
    await open();
    type('1234');
    await wait(150);
    type('1235');
    // Lands inside the 300 ms in which the mismatch is shown; the next wait passes its end.
    await wait(150);
    expect(error()).toBe('Passcode did not match. Try again!');
    await wait(300);
    expect([title(), filled(), steps]).toEqual(['Set Passcode', 0, []]);
    // The message outlasts the return to the first step. Only a complete new entry clears it.
    type('123');
    await wait(150);
    expect(error()).not.toBe('');
    type('5');
    await wait(150);
    expect([title(), error()]).toEqual(['Confirm Passcode', '']);
  });

  it('admits the user at the fifth attempt', async () => {
    await open(await storedPasscode('1234'));
    expect(title()).toBe('Enter Passcode');
    // Four wrong entries stay below the limit of five, so the next one is still judged.
    for (let attempt = 0; attempt < 4; attempt++) {
      type('4321');
      await wait(1200);
    }
    type('1234');
    await wait(200);
    expect([results, steps]).toEqual([['Success'], []]);
  });

  it('signs the user out and then removes the lock if the fifth attempt fails', async () => {
    await open(await storedPasscode('1234'));
    for (let attempt = 0; attempt < 5; attempt++) {
      await wait(1200);
      type('4321');
    }
    // The lock is already gone, but the error is shown for a full second, so nothing has been
    // dismissed yet. Going back now must neither change the result nor remove the lock again.
    await wait(200);
    expect([filled(), results, steps]).toEqual([0, [], ['signed out', 'unlocked']]);
    goBack();
    await wait(1000);
    expect([results, steps.length, store.has('user_access_token')]).toEqual([['Failed'], 2, false]);
  });

  it('replaces a passcode that was stored as plain text', async () => {
    await open('1234');
    type('1235');
    await wait(1200);
    expect(store.get('user_passcode')).toBe('1234');
    type('1234');
    await wait(200);
    const stored = store.get('user_passcode') as string;
    expect([results, stored.length > 4, await isPasscode('1234', stored)]).toEqual([['Success'], true, true]);
  });

  it('checks the first four digits, and ignores taps meanwhile', async () => {
    await open(await storedPasscode('1234'));
    type('12');
    tap('Delete');
    type('5');
    tap('Clear');
    // The fifth tap is ignored. Deleting afterwards only changes the circles, since the check
    // already holds '1234'.
    type('12345');
    await wait(50);
    expect(filled()).toBe(4);
    tap('Delete');
    type('5');
    await wait(150);
    expect(results).toEqual(['Success']);
  });

  it('accepts no digits while it shows that the last ones were wrong', async () => {
    await open(await storedPasscode('1234'));
    type('4321');
    // The wrong entry is shown from 100 to 1100 ms, so these taps fall in the middle.
    await wait(500);
    tap('Clear');
    type('12');
    await wait(50);
    expect(filled()).toBe(0);
  });

  // Each row gives the stored passcode, the entries typed and the expected changes to the storage.
  it.each([
    ['', ['1234', '1234'], ['unlocked']],
    ['1234', ['1234'], ['signed out', 'unlocked']],
  ])(
    'removes the lock even if the user cancels at the very last moment, with "%s" stored',
    async (stored, entries, expected) => {
      await open(stored);
      for (const entry of entries) {
        await wait(150);
        type(entry);
      }
      // This comes during the pause after the last digit, so the correct entry must no longer
      // count. The second tap must do nothing.
      goBack();
      goBack();
      await wait(2000);
      expect([results, steps]).toEqual([['userDismiss'], expected]);
    },
  );
});
