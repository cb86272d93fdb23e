/*
 * Describes the requests that read a rep's accounts and change the status of one.
 */
import { group } from './group';

/**
 * CHANGE_ACCOUNT_STATUS needs `userOid` and `repOid` in the same `fillPath` call, since a missing
 * id leaves its placeholder in encoded form.
 */
export const SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG = group({
  GET_REGISTERED_ACCOUNTS: {
    url: '/users',
    reqType: 'get',
    serviceType: 'profile',
    reqWrapper: 'url_params',
    loadingMessage: 'Loading Active Accounts',
    gaEvent: { category: 'Accounts', action: 'Get_Registered_Accounts' },
  },
  GET_VENDOR_REP_ACCOUNT: {
    url: 'services/rest/secure/vendorrep/getVendorRepAccount',
    reqType: 'get',
    mockUrl: 'assets/mock/supplierDash/accounts/all.json',
  },
  CHANGE_ACCOUNT_STATUS: {
    url: '/users/{userOid}/reps/{repOid}/changestatus?isFromManageReps=false',
    reqType: 'patch',
    serviceType: 'profile',
    gaEvent: { category: 'changestatus', action: 'act_inact' },
  },
});
