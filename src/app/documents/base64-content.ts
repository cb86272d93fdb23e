/** The bare base64 of a file, which may come in CDATA markers and broken into lines. */
export function base64Content(received: string | null | undefined): string {
  const markers = ['<![CDATA[', ']]>', '&lt;![CDATA[', ']]&gt;'];
  return markers.reduce((text, marker) => text.replace(marker, ''), received ?? '').replace(/\s/g, '');
}

/** Throws when the text is no base64. */
export function base64Blob(content: string, type: string): Blob {
  return new Blob([Uint8Array.from(atob(content), (byte) => byte.charCodeAt(0))], { type });
}
