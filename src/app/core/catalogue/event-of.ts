import { HttpServiceConfig } from './http-service-config';

/** What analytics calls a request. */
export const eventOf = ({ gaEvent }: HttpServiceConfig): string => `${gaEvent?.category}_${gaEvent?.action}`;
