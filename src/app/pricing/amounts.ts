const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

/** Formats an amount for the lines of an order: "99", but "99.50". */
export function plainAmount(amount: number): string {
  return Number.isInteger(amount) ? String(amount) : amount.toFixed(2);
}

/** $1,234.50 */
export function usDollars(amount: number): string {
  return dollars.format(amount);
}
