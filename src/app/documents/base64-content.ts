/** The bare base64 of a file, which may come in CDATA markers and broken into lines. */
export function base64Content(received: string | null | undefined): string {
  const markers = ['<![CDATA[', ']]>', '&lt;![CDATA[', ']]&gt;'];
  return markers.reduce((text, marker) => text.replace(marker, ''), received ?? '').replace(/\s/g, '');
}
