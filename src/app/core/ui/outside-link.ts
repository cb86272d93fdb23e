import { EventsService } from '../events/events.service';

/**
 * Returns the address of a tapped link, which the caller opens outside the app: following the link would replace the
 * app with its page. Links that dial or write a mail don't do that, so they are left alone. Leaving the app publishes
 * an event, so that the user's return doesn't refresh the session.
 */
export function outsideLink(tap: Event, events: EventsService): string | undefined {
  const link = (tap.target as Element).closest<HTMLAnchorElement>('a[href]');
  if (!link) return undefined;
  if (['tel:', 'mailto:'].includes(link.protocol)) {
    events.publish('user:dependantAppOpened', true);
    return undefined;
  }
  tap.preventDefault();
  // An address without a host would be the app's own.
  if (link.host === location.host) return undefined;
  events.publish('supplier:openHyperlink', true);
  return link.href;
}
