/*
 * Checks that tags go, even one left unclosed at the end, while a lone ">" or "&" stays.
 */
import { withoutTags } from './without-tags';

describe('a name without tags', () => {
  it.each([
    ['<b>North</b>field Health', 'Northfield Health'],
    ['Mercy <span class="found">Lake</span', 'Mercy Lake'],
    ['Harbor & Valley > Clinics', 'Harbor & Valley > Clinics'],
    [null, ''],
  ])('%s', (text, plain) => {
    expect(withoutTags(text)).toBe(plain);
  });
});
