/*
 * Describes the legacy request that saves a vendor rep's agreement; its payload is 'VREP' within
 * the default 'CorvinResponse'.
 */
import { group } from './group';

export const SUPPLIER_DASH_REGISTRATION_AGREEMENTS_SERVICES_CONFIG = group({
  SAVE_VENDOR_REP_AGREEMENT: {
    url: 'services/rest/secure/registration/saveVendorRepAgreement',
    reqType: 'post',
    responseProperty: 'VREP',
    gaEvent: { category: 'Agreements', action: 'Save_Agreements' },
    mockUrl: 'assets/mock/supplierDash/registration/saveVendorRepAgreement.json',
  },
});
