/*
 * Describes how card profiles are read, removed and updated, in three requests that share an
 * address and differ by method.
 */
import { group } from './group';

/**
 * Each sets 'url_params' itself, as `group` would otherwise give 'plain' to the 'profile' family.
 */
export const SUPPLIER_APP_CARD_MGNT_CONFIG = group({
  GET_CARD_DETAILS: {
    url: '/users',
    reqType: 'get',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    gaEvent: { category: 'CARD_MGNT', action: 'GET_LIST' },
  },
  REMOVE_CARD_PROFILE: {
    url: '/users',
    reqType: 'delete',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    loadingMessage: 'Please Wait...',
    gaEvent: { category: 'CARD_MGNT', action: 'REMOVE_CARD' },
  },
  UPDATE_CARD_PROFILE: {
    url: '/users',
    reqType: 'patch',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    loadingMessage: 'Please Wait...',
    gaEvent: { category: 'CARD_MGNT', action: 'UPDATE_CARD' },
  },
});
