import { group } from './group';

/** Two groups of the catalogue contain this entry, too. */
export const { GET_CUSTOMER_LOCATIONS } = group({
  GET_CUSTOMER_LOCATIONS: {
    url: 'services/rest/secure/mobile/getCustomerLocations',
    reqType: 'get',
    loadingMessage: 'Loading Locations',
    responseProperty: 'LocationSummaryList',
    mockUrl: 'assets/mock/providerDash/customerLocations.json',
  },
});
