/** Removes the tags with which some servers mark a part of a name. The name itself may be missing. */
export function withoutTags(text: string | null | undefined): string {
  return (text ?? '').replace(/<[^>]+>?/g, '');
}
