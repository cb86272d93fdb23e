/*
 * Checks what remains of an earlier answer when a reload fails, and which of two overlapping
 * requests counts.
 */
import { LastAnswer } from './last-answer';

describe('LastAnswer', () => {
  it.each([
    ['keep', 'first', false],
    ['outdated', undefined, true],
  ] as const)("after a failed reload with '%s', has the value %s", async (whenLost, value, isMissing) => {
    // The first load takes "first", and the second takes undefined, which stands for a failure.
    const answers = ['first', undefined];
    const shown = new LastAnswer(() => Promise.resolve(answers.shift()), whenLost);
    await shown.load();
    expect([shown.value(), shown.isMissing()]).toEqual(['first', false]);
    await shown.load();
    expect([shown.value(), shown.isMissing()]).toEqual([value, isMissing]);
  });

  it('drops a late answer to an older request', async () => {
    const answers: ((answer: string | undefined) => void)[] = [];
    const shown = new LastAnswer(() => new Promise<string | undefined>((resolve) => answers.push(resolve)));
    const loads = [shown.load(), shown.load()];
    // Answers the second request before the first. "old" then belongs to question 1 while the
    // count is at 2, so it is dropped.
    answers[1]!('new');
    answers[0]!('old');
    await Promise.all(loads);
    expect(shown.value()).toBe('new');
  });
});
