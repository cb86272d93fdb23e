/*
 * Describes two reads of lookup values, whose categories are fixed in the query of the address.
 */
import { group } from './group';

/**
 * The tier lookup turns the loader off; the one for states and countries keeps it.
 */
export const LOOKUP = group({
  GET_TIER_LOOKUP: {
    url: '/lookups/category?categories=Creditcard,Prepaid',
    reqType: 'get',
    serviceType: 'operation',
    isloading: false,
    gaEvent: { category: 'LookUp', action: 'GetTierLookup' },
  },
  GET_COUNTRY_STATES_LOOKUP: {
    url: '/lookups/category?categories=STATE,COUNTRY',
    reqType: 'get',
    serviceType: 'operation',
    gaEvent: { category: 'LookUp', action: 'GetCountryStates' },
  },
});
