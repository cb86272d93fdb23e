import { HttpServiceConfig } from './http-service-config';

/** A copy of an entry with ids in its address, by the names of their placeholders. */
export function fillPath(entry: HttpServiceConfig, ids: Record<string, string>): HttpServiceConfig {
  const fill = (placeholder: string, name: string) => encodeURIComponent(ids[name] ?? placeholder);
  return { ...entry, url: entry.url.replace(/\{(\w+)\}/g, fill) };
}
