/*
 * Describes the requests for managing tiers: details, accounts, reps, the check of a plan, and
 * tier change requests. Creating or deleting a change request and reading its eliminated IDNs go
 * to 'operation', the others to 'profile'.
 */
import { group } from './group';

/**
 * Each address except that of TIER_CHANGE_REQUEST has one placeholder, and its name varies, so
 * check it before calling `fillPath`. For GET_USER_LIST, { supplierOid: '12' } puts 12 into the
 * path, while { id: '12' } would leave '%7BsupplierOid%7D' there. GET_REGISTRATION_STATUS differs
 * from the entry of that name in SUPPLIER_APP_MULTI_SEARCH_CONFIG: this one has '{userOid}' in its
 * path, which `forUser` can fill.
 */
export const SUPPLIER_APP_TIER_MANAGEMENT_CONFIG = group({
  GET_USER_TIER_DETAIL: {
    url: '/vendors/{id}/tierdetails',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetTierDetail' },
  },
  GET_IDN_LIST: {
    url: '/vendors/{supplierOid}/accounts/paid',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetIDNs' },
  },
  GET_ACTIVE_IDN_LIST: {
    url: '/vendors/{supplierOid}/accounts/paid',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetActiveIDNs' },
  },
  GET_USER_LIST: {
    url: '/vendors/{supplierOid}/reps',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetUserList' },
  },
  GET_VIEW_REPS: {
    url: '/idns/{vcOid}/reps',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetViewReps' },
  },
  GET_TIER_CHANGE_REQUEST_BY_ID: {
    url: '/vendors/{supplierOid}/tierchangerequest',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetTierChangeReq' },
  },
  GET_ELIMINATED_IDNS: {
    url: '/suppliers/tierchangerequest/{id}/eliminatedidns',
    reqType: 'get',
    serviceType: 'operation',
    gaEvent: { category: 'TierMgnt', action: 'GetEliminatedIDNs' },
  },
  DELETE_REQUEST: {
    url: '/suppliers/tierchangerequest/{id}',
    reqType: 'delete',
    serviceType: 'operation',
    gaEvent: { category: 'TierMgnt', action: 'GetDeleteReq' },
  },
  GET_REGISTRATION_STATUS: {
    url: '/users/{userOid}/registrationstatus',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'GetRegistrationStatus' },
  },
  VALIDATE_SUPPLIER_PLAN: {
    url: '/vendors/{vendorOid}/validatesupplierplan',
    reqType: 'get',
    serviceType: 'profile',
    gaEvent: { category: 'TierMgnt', action: 'ValidateSupplierPlan' },
  },
  TIER_CHANGE_REQUEST: {
    url: '/suppliers/tierchangerequest',
    reqType: 'post',
    serviceType: 'operation',
    gaEvent: { category: 'TierMgnt', action: 'TierChangeReq' },
  },
});
