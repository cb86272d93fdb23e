/*
 * Checks that names and values are encoded, that 0 and false are kept, and that an empty record
 * gives an empty text.
 */
import { CommonService } from './common.service';

it('converts a record to a query with encoded names and values', () => {
  expect(new CommonService().updateObjectToURl({ 'a b': 'x&y', n: 0, off: false })).toBe('a%20b=x%26y&n=0&off=false');
  expect(new CommonService().updateObjectToURl({})).toBe('');
});
