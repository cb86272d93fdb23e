/** $1,234.50 from "1234.5"; anything but a number stays as it is, and so does a zero. */
export function convertNumberToDollar(text: string): string {
  const amount = Number(text);
  return amount ? dollars.format(amount) : text;
}

const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

/** 1234.5 from "$1,234.50", and -100 from "(100)"; nothing for a zero and for what is no number. */
export function convertDollarToNumber(text: string): number | undefined {
  return Number(bareAmount(text)) || undefined;
}

/** "-1234.5" from "($1,234.5)". */
export function bareAmount(text: string): string {
  const digits = text.replace(/[$,]/g, '');
  const signed = digits.includes(')') ? digits.replaceAll('(', '-').replaceAll(')', '') : digits;
  return signed.split('.', 2).join('.');
}
