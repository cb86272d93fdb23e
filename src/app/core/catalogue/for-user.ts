import { fillPath } from './fill-path';
import { HttpServiceConfig } from './http-service-config';

/** Returns a copy of an entry with the user's id in its address. */
export function forUser(entry: HttpServiceConfig, userOid: string): HttpServiceConfig {
  return fillPath(entry, { userOid });
}
