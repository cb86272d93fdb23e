/** The bare base64 of a file, which may come in CDATA markers and broken into lines. */
export function base64Content(received: string | null | undefined): string {
  const markers = ['<![CDATA[', ']]>', '&lt;![CDATA[', ']]&gt;'];
  return markers.reduce((text, marker) => text.replace(marker, ''), received ?? '').replace(/\s/g, '');
}

/** The bytes behind a base64 text. Throws when it is none. */
export function decodeBase64(text: string): Uint8Array<ArrayBuffer> {
  const characters = atob(text);
  const bytes = new Uint8Array(characters.length);
  // Pictures have hundreds of thousands of them: a callback for each would take ten times as long.
  for (let i = 0; i < bytes.length; i++) bytes[i] = characters.charCodeAt(i);
  return bytes;
}
