/**
 * The address of a tapped link, which the app then opens outside: followed, the link would put its page in the app's
 * place. Links that dial or write a mail do no such thing.
 */
export function outsideLink(tap: Event): string | undefined {
  const link = (tap.target as Element).closest<HTMLAnchorElement>('a[href]');
  if (!link || ['tel:', 'mailto:'].includes(link.protocol)) return undefined;
  tap.preventDefault();
  // An address without a site would be the app's own.
  return link.host === location.host ? undefined : link.href;
}
