import DOMPurify from 'dompurify';

/**
 * Removes from a server's HTML whatever could run or change the rest of the screen. DOMPurify is large, so import this
 * only in lazy code.
 */
export function cleanHtml(html: string): string {
  // A style sheet would affect the whole app, not only the message; submitting a form would replace the app's page.
  const tags = ['area', 'form', 'style'];
  // Buttons with one of these lift a part of the message above the app.
  const attributes = ['popovertarget', 'commandfor'];
  return DOMPurify.sanitize(html, { USE_PROFILES: { html: true }, FORBID_TAGS: tags, FORBID_ATTR: attributes });
}
