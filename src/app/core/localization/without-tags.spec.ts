import { withoutTags } from './without-tags';

describe('a text without its tags', () => {
  it.each([
    ['<b>Mercy</b> Lake', 'Mercy Lake'],
    ['<a href="x">Ridge</a><br/>Tower <i', 'RidgeTower '],
    ['2 <> 3', '2 <> 3'],
  ])('%s is "%s"', (html, text) => {
    expect(withoutTags(html)).toBe(text);
  });
});
