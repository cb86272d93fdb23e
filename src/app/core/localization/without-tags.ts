/** A text that may come as markup, such as a health system's name, where it stands as plain text. */
export function withoutTags(html: string | null | undefined): string {
  return (html ?? '').replace(/<[^>]+(>|$)/g, '');
}
