/** Turns "1234.5" into "$1,234.50". Returns zeros and texts that aren't numbers unchanged. */
export function convertNumberToDollar(text: string): string {
  const amount = Number(text);
  return amount ? dollars.format(amount) : text;
}

const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

/** Turns "$1,234.50" into 1234.5 and "(100)" into -100. Returns undefined for zeros and texts that aren't numbers. */
export function convertDollarToNumber(text: string): number | undefined {
  return Number(bareAmount(text)) || undefined;
}

/** Turns "($1,234.5)" into "-1234.5". */
export function bareAmount(text: string): string {
  const digits = text.replace(/[$,]/g, '');
  const signed = digits.includes(')') ? digits.replaceAll('(', '-').replaceAll(')', '') : digits;
  return signed.split('.', 2).join('.');
}
