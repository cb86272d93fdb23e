/** Escapes a value for use in HTML, also in a quoted attribute. */
export function escapeHtml(value: string | number): string {
  return String(value).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** Builds HTML with escaped values: markup`Dear <b>${name}</b>`. */
export function markup(parts: TemplateStringsArray, ...values: readonly (string | number | undefined)[]): string {
  return String.raw({ raw: parts }, ...values.map((value) => escapeHtml(value ?? '')));
}
