type Value = string | number | boolean | null | undefined;
type Expression = (it: object) => Value;

/**
 * Fills the placeholders of a text, such as `{{it.days}} left` or `{{it.cardAvailable ? 'Card' : 'Address'}}`.
 * Throws when it cannot read one, so that no half-filled text reaches the screen.
 */
export function fillTemplate(template: string, it: object): string {
  return template
    .replace(/[\n\r\t]/g, '')
    .replace(/\{\{(.*?)\}\}/g, (_, expression: string) => asText(parse(expression)(it)));
}

/**
 * Reads fields of `it`, texts in single quotes, parentheses, `+`, `>=`, `===` and `condition ? this : that`.
 * Each rule below takes its tokens and calls the rule that binds tighter.
 */
function parse(expression: string): Expression {
  const tokens = expression.match(/'[^']*'|it(?:\.\w+)+|===|>=|\S/g) ?? [];

  function choice(): Expression {
    const condition = equality();
    if (!accept('?')) return condition;
    const yes = choice();
    expect(':');
    const no = choice();
    return (it) => (condition(it) ? yes(it) : no(it));
  }

  const sum = chain(operand, '+', add);
  const comparison = chain(sum, '>=', (left, right) => (left as number) >= (right as number));
  const equality = chain(comparison, '===', (left, right) => left === right);

  function chain(part: () => Expression, operator: string, apply: (left: Value, right: Value) => Value) {
    return (): Expression => {
      let whole = part();
      while (accept(operator)) {
        const left = whole;
        const right = part();
        whole = (it) => apply(left(it), right(it));
      }
      return whole;
    };
  }

  function operand(): Expression {
    if (accept('(')) {
      const inner = choice();
      expect(')');
      return inner;
    }
    const token = tokens.shift() ?? '';
    if (/^'.*'$/.test(token)) return () => token.slice(1, -1);
    if (!token.startsWith('it.')) throw unreadable(token);
    const fields = token.split('.').slice(1);
    return (it) => fields.reduce<unknown>((record, field) => (record as Record<string, unknown>)[field], it) as Value;
  }

  function accept(token: string): boolean {
    const found = tokens[0] === token;
    if (found) tokens.shift();
    return found;
  }
  function expect(token: string): void {
    if (!accept(token)) throw unreadable(tokens[0]);
  }
  function unreadable(token = ''): Error {
    return new Error(`Cannot read "{{${expression}}}" at "${token}"`);
  }

  const whole = choice();
  if (tokens.length) throw unreadable(tokens[0]);
  return whole;
}

function add(left: Value, right: Value): Value {
  return typeof left === 'number' && typeof right === 'number' ? left + right : asText(left) + asText(right);
}

function asText(value: Value): string {
  return String(value ?? '');
}
