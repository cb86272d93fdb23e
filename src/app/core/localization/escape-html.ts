/** Makes a value from outside plain text inside markup of our own, also between an attribute's quotes. */
export function escapeHtml(value: string | number): string {
  return String(value).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** Markup with values from outside, as plain text, in its gaps: markup`Dear <b>${name}</b>`. */
export function markup(parts: TemplateStringsArray, ...values: readonly (string | number | undefined)[]): string {
  return String.raw({ raw: parts }, ...values.map((value) => escapeHtml(value ?? '')));
}
