import { group } from './group';

/** Listed in two groups as well. */
export const { GET_CUSTOMER_LOCATIONS } = group({
  GET_CUSTOMER_LOCATIONS: {
    url: 'services/rest/secure/mobile/getCustomerLocations',
    reqType: 'get',
    loadingMessage: 'Loading Locations',
    responseProperty: 'LocationSummaryList',
    mockUrl: 'assets/mock/providerDash/customerLocations.json',
  },
});
