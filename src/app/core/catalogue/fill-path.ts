import { HttpServiceConfig } from './http-service-config';

/** Returns a copy of an entry with the placeholders of its address filled in by name. */
export function fillPath(entry: HttpServiceConfig, ids: Record<string, string>): HttpServiceConfig {
  const fill = (placeholder: string, name: string) => encodeURIComponent(ids[name] ?? placeholder);
  return { ...entry, url: entry.url.replace(/\{(\w+)\}/g, fill) };
}
