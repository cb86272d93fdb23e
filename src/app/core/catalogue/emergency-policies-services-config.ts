/*
 * Describes the requests for emergency policies: reading the accounts and the global policies, and
 * saving a user definition. They go to the legacy back end, since they name no `serviceType`.
 */
import { group } from './group';

/**
 * Only GET_GLOBAL_POLICIES names a `responseProperty`: its payload is 'globalPolicies' within the
 * default 'CorvinResponse'.
 */
export const EMERGENCY_POLICIES_SERVICES_CONFIG = group({
  GET_ACCOUNT_REQUESTS: {
    url: 'services/rest/secure/user/getGlobalPolicyEnabledCustomers',
    reqType: 'get',
    loadingMessage: 'Loading Accounts...',
    gaEvent: { category: 'Emergency_Policies_Accounts', action: 'Emergency_Policies_Accounts' },
    mockUrl: 'assets/mock/providerDash/getGlobalPolicyEnabledCustomers.json',
  },
  SAVE_CREDENTIALING_USER_DEFINITION: {
    url: 'services/rest/secure/user/saveCredentialingUserDefinition',
    reqType: 'post',
    gaEvent: { category: 'Emergency_Policies', action: 'Save_Credentialing_User_Definition' },
    mockUrl: 'assets/mock/supplierDash/saveCredentialingUserDefinition.json',
  },
  GET_GLOBAL_POLICIES: {
    url: 'services/rest/secure/user/getGlobalPolicies',
    reqType: 'get',
    responseProperty: 'globalPolicies',
    gaEvent: { category: 'Emergency_Policies', action: 'Get_Global_Policies' },
    mockUrl: 'assets/mock/supplierDash/getGlobalPolicies.json',
  },
});
