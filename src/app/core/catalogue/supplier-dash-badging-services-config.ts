/*
 * Describes the requests for finding a rep, printing a digital badge, recent sign-in locations,
 * mobile details and the RTC steps. They are spread over the legacy back end and four named
 * families, so their defaults differ.
 */
import { group } from './group';

/**
 * FIND_REP_BY_EMAIL names a `serviceType` but keeps the legacy envelope for its request, as
 * `group` counts 'kiosk' as legacy. Answers are unpacked in three ways: from
 * 'digitalBadgeResponseDTO' for the badge, without an envelope for the three RTC requests, and
 * from 'CorvinResponse' for the rest.
 */
export const SUPPLIER_DASH_BADGING_SERVICES_CONFIG = group({
  FIND_REP_BY_EMAIL: {
    url: 'services/rest/secure/kiosk/findRepByEmail',
    reqType: 'get',
    timeout: 15_000,
    serviceType: 'kiosk',
    mockUrl: 'assets/mock/supplierDash/digitalBadge/getAppointmentSummary.json',
  },
  GET_COMPLIANCE_DIGITAL_PRINT_BADGE: {
    url: 'badging/digital-print',
    reqType: 'post',
    serviceType: 'compliance',
    apiParentNodeName: 'digitalBadgeResponseDTO',
    gaEvent: { category: 'Plan_a_Visit', action: 'Digital_Print_Badge' },
  },
  GET_RECENT_SIGNIN_LOCATIONS: {
    url: 'services/rest/secure/user/getRecentSignInLocations',
    reqType: 'get',
    timeout: 15_000,
    isloading: false,
    responseProperty: 'recentSignInLocations',
    mockUrl: 'assets/mock/supplierDash/digitalBadge/getRecentSignInLocations.json',
  },
  GET_MOBILE_DETAILS: {
    url: 'services/rest/secure/mobile/getMobileDetails',
    reqType: 'get',
    timeout: 15_000,
    mockUrl: 'assets/mock/supplierDash/home/getMobileDetails.json',
  },
  CHECK_RTC_PREVALIDATIONS: {
    url: 'badging/providers/{providerOid}/reps/validate',
    reqType: 'post',
    timeout: 30_000,
    serviceType: 'compliance',
    apiParentNodeName: undefined,
    getResponseHeaders: ['correlation-id'],
    gaEvent: { category: 'rtc', action: 'Prevalidation' },
  },
  RTC_CHANGE_EVENT: {
    url: '/users/reps/{repOid}/change-event',
    reqType: 'post',
    timeout: 30_000,
    serviceType: 'profile',
    apiParentNodeName: undefined,
    gaEvent: { category: 'rtc', action: 'ChangeEvent' },
  },
  RTC_CALLBACK_API: {
    url: '/callback/{eventId}',
    reqType: 'get',
    serviceType: 'document',
    apiParentNodeName: undefined,
    gaEvent: { category: 'rtc', action: 'Callback' },
  },
});
