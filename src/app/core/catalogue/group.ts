import { HttpServiceConfig } from './http-service-config';

/** What an entry has to set itself. Anything else has a default, which `undefined` removes. */
type Entry = Partial<HttpServiceConfig> & Pick<HttpServiceConfig, 'url' | 'reqType'>;

/**
 * Adds the defaults to entries and freezes them. By default, a request shows the loader and finds its answer under
 * "CorvinResponse". Only the legacy back ends, including the kiosk's, use the legacy envelope for requests.
 */
export function group<K extends string>(entries: Record<K, Entry>): Readonly<Record<K, HttpServiceConfig>> {
  const whole = Object.entries<Entry>(entries).map(([key, entry]) => [key, complete(entry)]);
  return Object.freeze(Object.fromEntries(whole) as Record<K, HttpServiceConfig>);
}

function complete(entry: Entry): HttpServiceConfig {
  Object.freeze(entry.gaEvent);
  Object.freeze(entry.getResponseHeaders);
  const isLegacy = !entry.serviceType || entry.serviceType === 'kiosk';
  return Object.freeze({
    isloading: true,
    loadingMessage: 'Loading...',
    apiParentNodeName: 'CorvinResponse',
    reqWrapper: isLegacy ? undefined : 'plain',
    ...entry,
  });
}
