import DOMPurify from 'dompurify';

/**
 * HTML from a server without what could run in it or change the rest of the screen. DOMPurify weighs enough to keep
 * this out of the first load: import it only where that is lazy.
 */
export function cleanHtml(html: string): string {
  // A style sheet would reach the whole app, not only the message that brings it; a form would take its place.
  return DOMPurify.sanitize(html, { USE_PROFILES: { html: true }, FORBID_TAGS: ['area', 'form', 'style'] });
}
