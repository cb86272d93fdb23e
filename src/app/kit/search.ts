/**
 * The rows whose text holds what was typed, in whatever case; all of them until there is more than blanks. The servers
 * may leave a text out.
 */
export function search<T>(
  rows: readonly T[],
  label: (row: T) => string | null | undefined,
  typed: string,
): readonly T[] {
  // Blanks count beside other letters: " north" is at the beginning of a later word.
  const text = typed.toLowerCase();
  return text.trim() ? rows.filter((row) => (label(row) ?? '').toLowerCase().includes(text)) : rows;
}
