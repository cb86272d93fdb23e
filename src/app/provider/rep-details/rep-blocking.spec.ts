/*
 * Pins down which reasons for a block are accepted: line breaks, quotes and ASCII punctuation
 * pass, while empty, bracketed or non-ASCII text doesn't.
 */
import { objectionTo } from './rep-blocking';

const special = 'Special characters like {, }, [, ], &lt;, &gt; are not allowed.';

it.each([
  ['Left the badge with a colleague (again)!\n"Twice" \\ ~', ''],
  ['', 'Reason is Required'],
  ['<b>', special],
  ['[1]', special],
  ['José', special],
  ['“Twice”', special],
])('the reason %j for a block gets the objection %j', (reason, objection) => {
  expect(objectionTo(reason)).toBe(objection);
});
