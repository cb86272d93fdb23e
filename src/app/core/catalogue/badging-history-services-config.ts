/*
 * Describes the requests for the sign-in history and for blocking a rep, next to the shared entry
 * for customer locations.
 */
import { group } from './group';
import { GET_CUSTOMER_LOCATIONS } from './get-customer-locations';

/**
 * Spreading the result of `group` makes a new, unfrozen object, hence the outer freeze.
 * GET_CUSTOMER_LOCATIONS is already complete and is spread in nowhere: it is the shared object
 * itself.
 */
export const BADGING_HISTORY_SERVICES_CONFIG = Object.freeze({
  ...group({
    BADGING_HISTORY: {
      url: 'services/rest/secure/mobile/getSignInSignOutReport',
      reqType: 'get',
      loadingMessage: 'Loading Badging History',
      gaEvent: { category: 'Badging_History', action: 'Menu' },
      mockUrl: 'assets/mock/providerDash/signInHistory.json',
    },
    SAVE_BLOCK_UNBLOCK_REP: {
      url: 'services/rest/secure/buyer/saveBlockUnblockRep',
      reqType: 'post',
      gaEvent: { category: 'Rep_Details', action: 'Block_Unblock_Rep' },
      mockUrl: 'assets/mock/providerDash/saveBlockUnblockRep.json',
    },
  }),
  GET_CUSTOMER_LOCATIONS,
});
