/*
 * Checks the texts that enUS holds as a list of pairs, which still shows a key that two areas
 * share; a record would have lost the first of them. One test looks for repeated keys, the other
 * runs the texts through fillTemplate to find placeholders that it can't read. The texts joined in
 * en-us-features aren't part of enUS.
 */
import { enUS } from './en-us';
import { fillTemplate } from './fill-template';

describe('The English texts', () => {
  it('have each key once', () => {
    const keys = enUS.map(([key]) => key);
    // Without a lower bound, an empty list would pass the check for repeated keys below. Removing
    // texts can bring the count below this bound, which then has to change with them.
    expect(keys.length).toBeGreaterThanOrEqual(735);
    // indexOf gives the first place of a key, so a later occurrence has a different index. For the
    // keys a, b, a, the last has index 2 but is found at 0, which leaves ['a']. Comparing with an
    // empty list makes a failure print the keys concerned.
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });

  it('have placeholders that can be read', () => {
    // No values are passed, as the test is about the form of the placeholders: a "{{" that is left
    // over marks one that wasn't recognized. The key is the message of a failure, since the text
    // alone wouldn't show where it belongs. The first failure ends the loop.
    for (const [key, text] of enUS) expect(fillTemplate(text, {}), key).not.toContain('{{');
  });
});
