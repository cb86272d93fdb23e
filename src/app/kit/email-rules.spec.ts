/*
 * Runs the same addresses through several rules to pin down where they differ, then tests the card
 * holder's rule separately, and last the time they take on long texts.
 */
import { FieldContext } from '@angular/forms/signals';
import { cardHolderEmail, loginEmail, resetEmail, supervisorEmail } from './email-rules';

/**
 * A rule returns undefined for a valid address, hence the negation. The rules read nothing but
 * `value`, so this small context is enough.
 */
const allows = (rule: typeof loginEmail, address: string) =>
  !rule({ value: () => address } as unknown as FieldContext<string>);

describe('the rules for e-mail addresses', () => {
  it.each([
    // The columns: address, valid for signing in, for a new password, for a supervisor.
    ['jordan.reyes+1@brightline.example', true, true, true],
    ["o'neil@mail.a-b.example", true, true, false],
    ['josé@brightline.example', false, true, false],
    ['a{1}@brightline.example', false, true, false],
    ['jordan@[192.168.0.1]', true, false, false],
    ['jordan@[IPv6:2001:db8::1]', true, false, false],
    ['jordan@a.example[10.0.0.1]', true, false, false],
    ['jordan@brightline.c0', true, false, false],
    ['jordan@brightline.c', false, false, false],
    ['jordan@brightline', false, false, false],
    ['jordan@-brightline.example', false, false, true],
    ['jordan..reyes@brightline.example', false, false, true],
    ['.jordan@brightline.example', false, false, true],
    [' jordan@brightline.example ', false, false, true],
    ['', false, false, true],
  ])('judge "%s"', (address, toSignIn, toReset, ofSupervisor) => {
    expect([loginEmail, resetEmail, supervisorEmail].map((rule) => allows(rule, address))).toEqual([
      toSignIn,
      toReset,
      ofSupervisor,
    ]);
  });

  // A capital may start the part before the "@" but not end it, and ".health" is longer than four
  // letters.
  it.each([
    ['jordan+cards@mail.brightline.com', true],
    ['jordan@Brightline.com', false],
    ['Jordan@brightline.com', true],
    ['jordaN@brightline.com', false],
    ['jordan@brightline.health', false],
    ['jordan reyes@brightline.com', false],
  ])('judge "%s" for a card holder', (address, isAllowed) => {
    expect(allows(cardHolderEmail, address)).toBe(isAllowed);
  });

  it('judge a very long text at once', () => {
    const start = performance.now();
    for (const rule of [loginEmail, resetEmail, cardHolderEmail]) {
      // About 10,000 characters that fail only at the final "!", where a careless pattern would
      // retry countless ways to split the text.
      expect(allows(rule, `a@${'a.a-a'.repeat(2000)}!`)).toBe(false);
      expect(allows(rule, `${'a.'.repeat(5000)}!`)).toBe(false);
    }
    expect(performance.now() - start).toBeLessThan(1000);
  });
});
