/*
 * Checks fillTemplate with two tables: templates that must give an exact text, and expressions
 * that must throw. Together they fix the operator order, the handling of missing fields and the
 * rejection of unreadable input.
 */
import { fillTemplate } from './fill-template';

describe('fillTemplate', () => {
  // Row by row: a nested choice without parentheses belongs to the branch after the colon. Adding
  // runs left to right, so 10 + 2.5 is 12.5 before the text joins on. === does not convert types,
  // so 1 is not '1'. The branch not chosen is not evaluated, so a missing user does no harm. In
  // the last row the line break and tab are dropped, the missing field becomes empty, and the
  // inserted value stays as it is: its $& is not treated as a replacement pattern and its {{it.b}}
  // is not filled in turn.
  it.each([
    ["{{it.a ? (it.b ? 'both' : 'a') : it.b ? 'b' : 'none'}}", { a: false, b: true }, 'b'],
    ["{{it.a + it.b + ' = ' + (it.a + it.b)}}", { a: 10, b: 2.5 }, '12.5 = 12.5'],
    ["{{it.a === '1'}}, {{it.a >= it.b}}", { a: 1, b: 1 }, 'false, true'],
    ["{{it.user ? it.user.name : 'nobody'}}", {}, 'nobody'],
    ['<b>{{it.a}}</b>{{it.missing}}\n\t{ }', { a: "$& {{it.b}} '" }, "<b>$& {{it.b}} '</b>{ }"],
  ])('%s', (template, parameters, text) => {
    expect(fillTemplate(template, parameters)).toBe(text);
  });

  // The first seven fail while being parsed: nothing to read, a bare it, a leftover second field,
  // a choice without its colon, an unclosed parenthesis, an unclosed quote and a name outside it.
  // The last one parses, then fails during evaluation, because name is read from undefined. A
  // single missing field such as it.missing would give an empty text instead.
  it.each(['', 'it', 'it.a it.b', "it.a ? 'b'", '(it.a', "'open", 'alert(1)', 'it.missing.name'])(
    'throws on {{%s}}',
    (expression) => {
      // The call is wrapped in a function so that expect can catch the error. The outer double
      // braces are literal text around the inserted expression, so 'it' becomes {{it}}. No message
      // is checked, as parse errors and the TypeError from the last case differ.
      expect(() => fillTemplate(`{{${expression}}}`, { a: 1 })).toThrow();
    },
  );
});
