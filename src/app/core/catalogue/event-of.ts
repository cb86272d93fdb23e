import { HttpServiceConfig } from './http-service-config';

/** The name of a request in analytics. */
export const eventOf = ({ gaEvent }: HttpServiceConfig): string => `${gaEvent?.category}_${gaEvent?.action}`;
