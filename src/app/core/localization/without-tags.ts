/** Removes the tags with which some servers mark a part of a name. */
export function withoutTags(text: string): string {
  return text.replace(/<[^>]+>?/g, '');
}
