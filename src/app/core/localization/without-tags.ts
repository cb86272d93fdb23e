/** A name as plain text: some servers mark a part of it, or have none. */
export function withoutTags(text: string | null | undefined): string {
  return (text ?? '').replace(/<[^>]+>?/g, '');
}
