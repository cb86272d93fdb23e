import { fillPath } from './fill-path';
import { HttpServiceConfig } from './http-service-config';

/** A copy of an entry whose address names a user. */
export function forUser(entry: HttpServiceConfig, userOid: string): HttpServiceConfig {
  return fillPath(entry, { userOid });
}
