import { RegistrationAccountState, RegistrationRequest, RegistrationStatus } from './registration-status';

/** The next page of a registration, with its analytics event. Without a `url`, the flow ends on the accounts list. */
export interface RegistrationStep {
  action: string;
  parameters: object;
  url?: string;
  records?: { selectedAccount: RegistrationAccountState };
}

export function nextStep(status: RegistrationStatus, request: RegistrationRequest): RegistrationStep {
  const { landingPage, repOid: vendorRepOid, vcOid, rrpqsAnswered } = status;
  const { selectedIdns, companyName: customerCompanyName = '', origin } = request;
  const { customerOid = selectedIdns.length > 1 ? '' : (selectedIdns[0] ?? '') } = request;
  const registered = { vendorRepOid, vcOid };
  const questions = { customerCompanyName, isFromFlow: 'existing', rrpqsAnswered } as const;
  const toBePriced = { landingPage, ...registered, selectedIdns: selectedIdns.join() };
  const withoutPrice = {
    action: 'PF_Skip',
    parameters: { landingPage, ...registered, customer_Oid: customerOid, ...questions },
    records: { selectedAccount: { ...registered, customerOid, ...questions } },
  };

  switch (landingPage) {
    case 'TIER PLAN':
    case 'CALCULATE PRICE':
    case 'SAVE IDN': {
      const { current_tier_code = 'NA', totalIDNCount = 'NA' } = status;
      return {
        action: `PF_Landing_Page_${landingPage.replace(' ', '_')}`,
        parameters: { ...toBePriced, current_tier_code, totalIDNCount },
        url: '/pricing-model',
      };
    }
    case 'USER RELATIONSHIP':
      if (origin !== 'registration-user-relationship') {
        return { ...withoutPrice, url: '/registration-user-relationship' };
      }
      // The user has just answered the questions, and the answers have raised the price.
      return {
        action: 'PF_Landing_Billing_page',
        parameters: { ...toBePriced, event: 'inc_pay_diff_departs', ...questions },
        url: '/pricing-model',
      };
    case 'REP AGREEMENT':
      return { ...withoutPrice, url: '/registration-agreements' };
    default:
      return origin === 'manage-package'
        ? { action: 'PF_Skip', parameters: { landingPage: 'manage_package' }, url: '/pricing-model' }
        : { action: 'PF_Skip', parameters: { landingPage: 'accounts_list' } };
  }
}

/** The page that the pricing pages lead back to. Without a `url`, the flow ends on the accounts list. */
export function stepBack(
  origin: string | null,
  isPaid: boolean,
): { redirectTo: string; url?: string; records?: object } {
  switch (origin) {
    case 'account-list':
    case 'selectedIDNSList':
      return isPaid
        ? { redirectTo: 'Add_Account', url: '/supplier-menu/add-account' }
        : { redirectTo: 'Add_Account', url: '/unpaid-supplier-menu/add-account', records: { isFromFab: true } };
    case 'registeredAccounts':
      return { redirectTo: 'AccountsList', url: '/supplier-menu/accounts', records: { refreshPage: true } };
    case 'unpaidRegistered':
      return { redirectTo: 'Unpaid_Registration', url: '/unpaid-supplier-menu/registration' };
    default:
      // Ending the flow marks the user as paid, which going back must not do.
      return isPaid
        ? { redirectTo: 'AccountsList' }
        : { redirectTo: 'Unpaid_Welcome', url: '/unpaid-supplier-welcome-page' };
  }
}
