import { APPOINTMENT_SERVICES_CONFIG } from './appointment-services-config';
import { APP_TERMS_AND_AGREEMENT } from './app-terms-and-agreement';
import { AUTH_LOGIN_SERVICES_CONFIG } from './auth-login-services-config';
import { BADGING_HISTORY_SERVICES_CONFIG } from './badging-history-services-config';
import { COMMON_CONFIG } from './common-config';
import { DEFAULT_LOCATION_SERVICES_CONFIG } from './default-location-services-config';
import { DOCUMENTS_SERVICES_CONFIG } from './documents-services-config';
import { EMERGENCY_POLICIES_SERVICES_CONFIG } from './emergency-policies-services-config';
import { GET_CUSTOMER_LOCATIONS } from './get-customer-locations';
import { LOOKUP } from './lookup';
import { PROVIDER_APP_SERVICES_CONFIG } from './provider-app-services-config';
import { SUPPLIER_APP_CARD_MGNT_CONFIG } from './supplier-app-card-mgnt-config';
import { SUPPLIER_APP_INAPP_MSG } from './supplier-app-inapp-msg';
import { SUPPLIER_APP_MULTI_SEARCH_CONFIG } from './supplier-app-multi-search-config';
import { SUPPLIER_APP_SERVICES_CONFIG } from './supplier-app-services-config';
import { SUPPLIER_APP_TIER_MANAGEMENT_CONFIG } from './supplier-app-tier-management-config';
import { SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG } from './supplier-dash-accounts-services-config';
import { SUPPLIER_DASH_BADGING_SERVICES_CONFIG } from './supplier-dash-badging-services-config';
import { SUPPLIER_EXTRAS_CONFIG } from './supplier-extras-config';
import { SUPPLIER_PAYMENT_TRANSACTION } from './supplier-payment-transaction';

/**
 * The requests that `HttpService` sends, by group and name. Most of those for a purchase stand in `PricingModelService`
 * instead. The entries are frozen: to change one, spread it into a copy.
 */
export const ServiceCatalogue = Object.freeze({
  GET_CUSTOMER_LOCATIONS,
  AUTH_LOGIN_SERVICES_CONFIG,
  COMMON_CONFIG,
  SUPPLIER_APP_SERVICES_CONFIG,
  SUPPLIER_APP_INAPP_MSG,
  SUPPLIER_APP_CARD_MGNT_CONFIG,
  SUPPLIER_APP_MULTI_SEARCH_CONFIG,
  LOOKUP,
  SUPPLIER_APP_TIER_MANAGEMENT_CONFIG,
  APP_TERMS_AND_AGREEMENT,
  SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG,
  SUPPLIER_DASH_BADGING_SERVICES_CONFIG,
  PROVIDER_APP_SERVICES_CONFIG,
  DEFAULT_LOCATION_SERVICES_CONFIG,
  BADGING_HISTORY_SERVICES_CONFIG,
  DOCUMENTS_SERVICES_CONFIG,
  APPOINTMENT_SERVICES_CONFIG,
  EMERGENCY_POLICIES_SERVICES_CONFIG,
  SUPPLIER_EXTRAS_CONFIG,
  SUPPLIER_PAYMENT_TRANSACTION,
});
