/** Makes a value from outside plain text inside markup of our own, also between an attribute's quotes. */
export function escapeHtml(value: string | number): string {
  return String(value).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
