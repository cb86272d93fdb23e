/** Strips the CDATA markers and line breaks that may come with a file's base64 text. */
export function base64Content(received: string | null | undefined): string {
  const markers = ['<![CDATA[', ']]>', '&lt;![CDATA[', ']]&gt;'];
  return markers.reduce((text, marker) => text.replace(marker, ''), received ?? '').replace(/\s/g, '');
}
