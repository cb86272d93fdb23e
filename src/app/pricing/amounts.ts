const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

/** An amount as the lines of an order show it: 99, but 99.50. */
export function plainAmount(amount: number): string {
  return Number.isInteger(amount) ? String(amount) : amount.toFixed(2);
}

/** $1,234.50 */
export function usDollars(amount: number): string {
  return dollars.format(amount);
}
