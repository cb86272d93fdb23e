/*
 * Checks the 95% limit: 1500 - 500 leaves 1000 to scroll, so 940 is too little and 951 enough.
 */
import { isReadToEnd } from './read-to-end';

it.each([
  [940, 1500, false],
  [951, 1500, true],
  [0, 500, true],
])('a text scrolled by %d of its height %d counts as read: %s', (scrollTop, scrollHeight, isRead) => {
  expect(isReadToEnd({ scrollTop, scrollHeight, clientHeight: 500 })).toBe(isRead);
});
