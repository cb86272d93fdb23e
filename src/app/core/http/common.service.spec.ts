import { CommonService } from './common.service';

it('writes a record as a query, names and values encoded', () => {
  expect(new CommonService().updateObjectToURl({ 'a b': 'x&y', n: 0, off: false })).toBe('a%20b=x%26y&n=0&off=false');
  expect(new CommonService().updateObjectToURl({})).toBe('');
});
