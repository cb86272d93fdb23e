/*
 * Describes the requests that read, save and update a rep's risk profile, read a customer's
 * departments and save the registration status. None names a `serviceType`, so `group` leaves
 * `reqWrapper` undefined and the legacy envelope applies to all of them.
 */
import { group } from './group';

/**
 * UPDATE_REP_RISK_PROFILE alone sets its own time limit, 30 seconds. SAVE_USER_REGISTRATION_AUDIT
 * alone names a `responseProperty`, so its payload is one member of 'CorvinResponse'.
 */
export const SUPPLIER_DASH_REP_RISK_PROFILE_SERVICES_CONFIG = group({
  GET_RRP_DETAILS: {
    url: 'services/rest/secure/registration/getRepRiskDetails',
    reqType: 'get',
    mockUrl: 'assets/mock/supplierDash/registration/repRiskProfileProcess.json',
  },
  GET_CUSTOMER_DEPARTMENTS: {
    url: 'services/rest/secure/customers/getCustomerDepartments',
    reqType: 'get',
    mockUrl: 'assets/mock/supplierDash/registration/locDeptProcess.json',
  },
  SAVE_REP_RISK_PROFILE: {
    url: 'services/rest/secure/registration/saveRepRiskProfile',
    reqType: 'post',
    gaEvent: { category: 'Rep_Risk_Profile', action: 'Save_VRP' },
    mockUrl: 'assets/mock/supplierDash/registration/saveRepRiskProfile.json',
  },
  UPDATE_VRP_RRP_PROCESS: {
    url: 'services/rest/secure/registration/updateVrpRrp',
    reqType: 'post',
    gaEvent: { category: 'Rep_Risk_Profile', action: 'Update_VRP_RRP' },
    mockUrl: 'assets/mock/supplierDash/registration/updateVrpRrpProcess.json',
  },
  UPDATE_REP_RISK_PROFILE: {
    url: 'services/rest/secure/vendorrep/updateRepRiskProfile',
    reqType: 'post',
    timeout: 30_000,
    gaEvent: { category: 'Rep_Risk_Profile', action: 'Update_RRP' },
    mockUrl: 'assets/mock/supplierDash/registration/updateRepRiskProfile.json',
  },
  SAVE_USER_REGISTRATION_AUDIT: {
    url: 'services/rest/secure/registration/saveUserRegistrationStatus',
    reqType: 'post',
    responseProperty: 'lookups',
    gaEvent: { category: 'User_Registration_Track', action: 'Registration_Status' },
    mockUrl: 'assets/mock/common/audit/paymentAudit.json',
  },
});
