/**
 * Returns the rows whose text contains what was typed, ignoring case, or all rows if only blanks were typed. `label`
 * may return null, because servers may leave a text out.
 */
export function search<T>(
  rows: readonly T[],
  label: (row: T) => string | null | undefined,
  typed: string,
): readonly T[] {
  // Blanks next to other characters count: " north" finds the beginning of a later word.
  const text = typed.toLowerCase();
  return text.trim() ? rows.filter((row) => (label(row) ?? '').toLowerCase().includes(text)) : rows;
}
