/*
 * Checks the names and pictures of cards. A name depends on the category, the primary flag and the
 * viewer's role, and a picture on the type code alone.
 */
import { CardProfile, displayCardTypeName, getCardTypeImage } from './cards';

it.each<[CardProfile['cardCategory'], boolean, string, string]>([
  ['CORPORATE', true, 'Corporate Card', 'Corporate Card'],
  ['INDIVIDUAL', true, 'Primary Card', 'Personal Primary Card'],
  ['INDIVIDUAL', false, 'Secondary Card', 'Personal Secondary Card'],
])('a card of the category %s, primary: %s, is the "%s"', (cardCategory, primaryCard, name, nameForAdmin) => {
  const card = { cardCategory, primaryCard };
  expect([displayCardTypeName(card, false), displayCardTypeName(card, true)]).toEqual([name, nameForAdmin]);
});

// "DI" has no picture of its own and shows the fallback. "mater" is the file's real name, so it
// must stay spelled this way.
it.each([
  ['MC', 'mater'],
  ['AX', 'amex'],
  ['VI', 'visa'],
  ['DI', 'visa'],
])('a card of the type %s shows %s', (code, picture) => {
  expect(getCardTypeImage(code)).toBe(`assets/img/${picture}.png`);
});
