import { EventsService } from '../events/events.service';

/**
 * The address of a tapped link, which the app then opens outside: followed, the link would put its page in the app's
 * place. Links that dial or write a mail do no such thing. Coming back from any of them is no return to the app.
 */
export function outsideLink(tap: Event, events: EventsService): string | undefined {
  const link = (tap.target as Element).closest<HTMLAnchorElement>('a[href]');
  if (!link) return undefined;
  if (['tel:', 'mailto:'].includes(link.protocol)) {
    events.publish('user:dependantAppOpened', true);
    return undefined;
  }
  tap.preventDefault();
  // An address without a site would be the app's own.
  if (link.host === location.host) return undefined;
  events.publish('supplier:openHyperlink', true);
  return link.href;
}
