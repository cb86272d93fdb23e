/*
 * Declares two requests for a user's terms: both use the same path, where get reads the details
 * and post saves the acknowledgement with twice the timeout.
 */
import { group } from './group';

export const APP_TERMS_AND_AGREEMENT = group({
  GET_USER_TERMS_AND_AGREEMENT_DETAILS: {
    url: '/users/{userOid}/terms-policy',
    reqType: 'get',
    timeout: 15_000,
    serviceType: 'profile',
    gaEvent: { category: 'TermsPolicy', action: 'GetDetails' },
  },
  SAVE_USER_TERMS_ACKNOWLEDGEMENT: {
    url: '/users/{userOid}/terms-policy',
    reqType: 'post',
    timeout: 30_000,
    serviceType: 'profile',
    gaEvent: { category: 'TermsPolicy', action: 'SaveAcknowledgement' },
  },
});
