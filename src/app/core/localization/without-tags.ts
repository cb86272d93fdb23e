/** A name as plain text: some servers mark a part of it. */
export function withoutTags(text: string): string {
  return text.replace(/<[^>]+>?/g, '');
}
