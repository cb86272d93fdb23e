/*
 * Describes the search for health systems, their locations, the saved IDNs, the registration
 * status and the non-traditional questions and answers. All go to the 'profile' family, so `group`
 * makes them 'plain' unless they name a wrapper.
 */
import { group } from './group';

/**
 * The last two addresses contain placeholders to fill before sending.
 * SAVE_NON_TRADITIONAL_DETERMINATION_ANSWERS needs both ids in one `fillPath` call: { userOid:
 * '7', configId: '3' } puts 7 and 3 into the path. `forUser` alone would turn the other
 * placeholder into '%7BconfigId%7D', which a second call no longer recognizes.
 */
export const SUPPLIER_APP_MULTI_SEARCH_CONFIG = group({
  SEARCH_MULTI_CUSTOMER: {
    url: '/providers/search',
    reqType: 'get',
    serviceType: 'profile',
    loadingMessage: 'Searching Health Systems',
    gaEvent: { category: 'MultiAccounts', action: 'Search_Customer' },
  },
  GET_PROVIDER_LOCATIONS: {
    url: '/providers',
    reqType: 'get',
    serviceType: 'profile',
    loadingMessage: 'Fetching Locations...',
    gaEvent: { category: 'Account', action: 'Get_Customer_Locations' },
  },
  GET_SAVED_IDNS: {
    url: '/idncart',
    reqType: 'get',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    gaEvent: { category: 'MultiAccounts', action: 'Get_Saved_Idns' },
  },
  SAVE_IDNS: {
    url: '/idncart',
    reqType: 'post',
    serviceType: 'profile',
    gaEvent: { category: 'MultiAccounts', action: 'Save_Idns' },
  },
  UPDATE_IDNS: {
    url: '/idncart',
    reqType: 'put',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    gaEvent: { category: 'MultiAccounts', action: 'Update_Idns' },
  },
  GET_REGISTRATION_STATUS: {
    url: '/users',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'GetRegistration', action: 'FlowStatus' },
  },
  GET_NON_TRADITIONAL_COUPON_CONFIG: {
    url: '/providers/{oid}/coupons/nontraditional/config',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'NonTraditional', action: 'GetQuestions' },
  },
  SAVE_NON_TRADITIONAL_DETERMINATION_ANSWERS: {
    url: '/users/{userOid}/nontraditional/{configId}/answers',
    reqType: 'post',
    serviceType: 'profile',
    gaEvent: { category: 'NonTraditional', action: 'SaveAnswers' },
  },
});
