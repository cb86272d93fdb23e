/*
 * Describes the request that saves a user's default location, and offers the shared entry for
 * customer locations with it.
 */
import { group } from './group';
import { GET_CUSTOMER_LOCATIONS } from './get-customer-locations';

/**
 * `isloading: undefined` replaces the default `true`, as `group` spreads the entry over its
 * defaults.
 */
export const DEFAULT_LOCATION_SERVICES_CONFIG = Object.freeze({
  ...group({
    SAVE_USER_DEFAULT_LOCATION: {
      url: 'services/rest/secure/mobile/saveBuyerDefaultLocation',
      reqType: 'post',
      isloading: undefined,
      loadingMessage: 'Saving Default Location',
      gaEvent: { category: 'Settings', action: 'Save_Default_Location' },
      mockUrl: 'assets/mock/providerDash/saveDefaultLocation.json',
    },
  }),
  GET_CUSTOMER_LOCATIONS,
});
