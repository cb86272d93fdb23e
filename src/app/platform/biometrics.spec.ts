/*
 * Runs the verification against a scripted `confirm`, which the plugin calls in a browser, and on
 * fake time. verify() starts a question without waiting for its end; the tests then move the clock
 * or hide the app, and compare `outcome` with the number of questions asked.
 */
import { TestBed } from '@angular/core/testing';
import { setHidden } from '../../testing/views';
import { Biometrics } from './biometrics';

describe('Biometrics', () => {
  /** What the user or the phone does about each question. */
  let answers: (() => boolean)[];
  let asked: number;
  let outcome: string | undefined;

  beforeEach(() => {
    vi.useFakeTimers();
    asked = 0;
    // Answers are used in turn, and the last one repeats: with two answers, the third question
    // gets index min(2, 1) = 1.
    vi.stubGlobal('confirm', () => answers[Math.min(asked++, answers.length - 1)]!());
  });
  afterEach(() => setHidden(false));

  async function verify(...given: typeof answers): Promise<void> {
    [answers, outcome] = [given, undefined];
    void TestBed.inject(Biometrics)
      .verify('Scan')
      .then((result) => (outcome = result));
    // Fake timers don't drive the dynamic import of the plugin, so it is awaited separately before
    // the clock moves.
    await vi.dynamicImportSettled();
    await vi.advanceTimersByTimeAsync(0);
  }
  const accept = () => true;
  const cancel = () => false;
  const fail = (code: string) => () => {
    throw Object.assign(new Error(), { code });
  };

  it.each([
    ['verified', accept],
    ['failed', cancel],
    ['lockedOut', fail('biometryLockout')],
  ])('resolves with "%s", and asks only once', async (expected, answer) => {
    await verify(answer);
    // A cancelled question counts as failed only after the second in which the app might still be
    // hidden.
    await vi.advanceTimersByTimeAsync(1000);
    expect([outcome, asked]).toEqual([expected, 1]);
  });

  it.each(['systemCancel', 'notInteractive'])('asks again a second after the phone has refused: %s', async (code) => {
    await verify(fail(code), accept);
    await vi.advanceTimersByTimeAsync(999);
    expect(asked).toBe(1);
    await vi.advanceTimersByTimeAsync(1);
    expect([outcome, asked]).toEqual(['verified', 2]);
  });

  it('asks again when the user is back, even if the phone calls it cancelled before it hides the app', async () => {
    await verify(cancel, accept);
    // Half of that second has passed, so hiding the app now still turns the cancellation into an
    // interruption.
    await vi.advanceTimersByTimeAsync(500);
    setHidden(true);
    await vi.advanceTimersByTimeAsync(60_000);
    expect([outcome, asked]).toEqual([undefined, 1]);
    setHidden(false);
    await vi.advanceTimersByTimeAsync(0);
    expect([outcome, asked]).toEqual(['verified', 2]);
  });

  it('waits as long as something covers the app, because no question is shown then', async () => {
    const uncovered = Date.now() + 20_000;
    // The fake clock moves `Date.now()` too. About twenty refusals come before the answer, far
    // more than REPEATS, because "notShown" isn't counted as a repeat.
    await verify(() => Date.now() > uncovered || fail('notInteractive')());
    await vi.advanceTimersByTimeAsync(19_000);
    expect(outcome).toBeUndefined();
    await vi.advanceTimersByTimeAsync(2000);
    expect(outcome).toBe('verified');
  });

  it('stops asking after the fifth repeat', async () => {
    await verify(fail('systemCancel'));
    await vi.advanceTimersByTimeAsync(60_000);
    // The first question and five repeats make six; the sixth interruption raises `repeats` to 6,
    // which is over the limit.
    expect([outcome, asked]).toEqual(['failed', 6]);
  });
});
