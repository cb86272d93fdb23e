import { HttpServiceConfig } from './http-service-config';

/** What an entry says about itself; the rest is as usual. `undefined` takes a usual value away. */
type Entry = Partial<HttpServiceConfig> & Pick<HttpServiceConfig, 'url' | 'reqType'>;

/**
 * Completes and freezes entries. As a rule a request shows the loader until its answer is there and finds it under
 * "CorvinResponse"; only the legacy back ends, the kiosk's among them, take the legacy envelope.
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
