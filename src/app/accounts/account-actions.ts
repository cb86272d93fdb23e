/*
 * Offers the actions that suit an account and carries out the one that was chosen. The two halves
 * are separate calls: `choose` shows the sheet and returns a key, and the caller passes that key
 * to `carryOut`, which opens a page or hands over to the registration or status service. While the
 * sheet is up, `choose` also has the server recalculate the account's requirements in the
 * background. Pages receive the account as records passed to `Arrivals`, not through the address.
 */
import { inject, Service } from '@angular/core';
import { AccountsProvider } from '../badging/accounts-provider';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { singly } from '../core/time/turns';
import { Arrivals } from '../core/ui/arrivals';
import { ActionSheets } from '../core/ui/overlays/action-sheets';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { PoliciesService } from '../documents/policies/policies.service';
import { PricingService } from '../session/purchase/pricing.service';
import { isAccountRegistrationCompleted, RepAccount } from '../session/registration/rep-account';
import { accountParameters, RiskProfileReply, riskProfileParameters } from './account-events';
import { AccountActionKey, accountOptions } from './account-options';
import { AccountStatus } from './account-status';

/** Asks the representative what to do with an account, and does it. */
@Service()
export class AccountActions {
  private readonly http = inject(HttpService);
  private readonly accounts = inject(AccountsProvider);
  private readonly status = inject(AccountStatus);
  private readonly policies = inject(PoliciesService);
  private readonly pricing = inject(PricingService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly sheets = inject(ActionSheets);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * One guard for the whole service, so a tap on a second account is turned away too while the
   * sheet of the first is open.
   */
  private readonly once = singly();

  /** Resolves with undefined if the user cancels, or if a question is already open. */
  choose(account: RepAccount, from: 'list' | 'search'): Promise<AccountActionKey | undefined> {
    return this.once(() => {
      // `void` lets the request run beside the sheet: a slow or failed recalculation doesn't delay
      // the choice. Accounts whose registration isn't complete skip it.
      if (isAccountRegistrationCompleted(account)) void this.updateRepRiskProfile(account, from);
      return this.presentAccountOptionsActionSheet(account);
    });
  }

  async carryOut(account: RepAccount, action: AccountActionKey): Promise<void> {
    // Read before anything opens, while the address is still that of the page the user is on.
    const returnUrl = this.arrivals.url();
    switch (action) {
      case 'pin':
        return this.planVisit(account, returnUrl);
      case 'badgingStatus':
        return this.open('/badging-status', { selectedDocument: account, returnUrl });
      case 'backgroundChecks':
        return this.open('/supplier-menu/background-checks', { selectedDocument: account, returnUrl });
      case 'documentsPage':
        return this.open('/account-specific-documents', { selectedDocument: account, isFrom: 'manage-accounts' });
      case 'policiesPage':
        return this.openPolicies(account);
      case 'userRelationship':
        // Passes a shallow copy, so a member that the page sets on its record doesn't change the
        // account in the list.
        return this.open('/registration-user-relationship', { selectedAccount: { ...account } });
      case 'registration':
        return this.pricing.completeRegistrationFlow(account, 'registeredAccounts');
      case 'accountStatus':
        return this.status.confirmAccountStatusChange(account);
    }
  }

  private get isInactive(): boolean {
    // Asks for the filter at the moment of use, as the user can change it between two calls.
    return this.accounts.selectedAccountFilter().type === 'inactiveAccounts';
  }

  private async open(url: string, records: object): Promise<void> {
    await this.arrivals.open(url, records);
  }

  /** Makes the server recalculate the account's requirements. The sheet doesn't show them, so it doesn't wait. */
  private async updateRepRiskProfile(account: RepAccount, from: 'list' | 'search'): Promise<void> {
    // Tells the two origins apart in analytics: 'search' gives "search_account_clicked", 'list'
    // gives "account_clicked".
    const prefix = from === 'search' ? 'search_' : '';
    this.analytics.trackRequestEvent(`${prefix}account_clicked`, accountParameters(account));
    const request = { shouldRecalculate: true, vendorRepOid: account.vendorRepOid };
    this.analytics.trackRequestEvent('invokeUpdateRRP_req', request);
    const { UPDATE_REP_RISK_PROFILE } =
      ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.SUPPLIER_DASH_REP_RISK_PROFILE_SERVICES_CONFIG;
    // Spreading the entry adds `quiet` to a copy, so the catalogue that other callers share stays
    // as it is.
    const answer = await this.http.call<RiskProfileReply>({ ...UPDATE_REP_RISK_PROFILE, quiet: true }, request);
    // Goes on if the server replied, even with a refusal. Without a reply there is no result to
    // record.
    if (answer.end !== 'answered' && answer.end !== 'refused') return;
    // A refusal counts as an empty reply, which leaves `Status` undefined and adds no oids or
    // count.
    const parameters = riskProfileParameters(answer.end === 'answered' ? answer.value : {});
    this.analytics.trackSuccessEvent(`${prefix}updateRRP_cb`, { action: 'updateRRPCallback', ...parameters });
  }

  private async presentAccountOptionsActionSheet(account: RepAccount): Promise<AccountActionKey | undefined> {
    const options = accountOptions(account, this.isInactive);
    // The value of each choice is the whole option, because the event to record is needed as well
    // as the key to return.
    const choice = await this.sheets.choose(
      account.customerCompanyName,
      options.map((option) => ({ text: this.texts.getValue(option.text), value: option })),
    );
    // Records nothing if the user cancels, or if the option has no event of its own.
    if (choice?.event) {
      const { userOid, vendorRepOid, vcOid, vcStatus, customerOid } = account;
      const { fein } = this.profiles.getLoginUserProfile();
      const parameters = { userOid, vendorRepOid, vcOid, vcStatus, customerOid, fein };
      this.analytics.trackRequestEvent(choice.event, parameters);
    }
    return choice?.value;
  }

  private async planVisit(account: RepAccount, returnUrl: string): Promise<void> {
    // The sheet can lead here for an inactive account, so the check comes before the event and the
    // page.
    if (this.isInactive) {
      this.ui.showAlert('Please activate this account prior to planning a visit');
      return;
    }
    this.analytics.trackRequestEvent('Accounts_ActionSheet_Plan_a_Visit', accountParameters(account));
    await this.open('/create-visit', { selectedAccount: account, pageFrom: 'pin', returnUrl });
  }

  private async openPolicies({ customerCompanyName }: RepAccount): Promise<void> {
    // Has to be taken before the request starts. If the user goes to another page while the
    // policies load, `isHere()` turns false and they aren't pulled away from it.
    const isHere = this.arrivals.stay();
    const isAnswered = await this.policies.getUserPolicies();
    // Stops without a message of its own if the policies didn't load. An empty list would
    // otherwise look like an account without policies.
    if (!isAnswered || !isHere()) return;
    const selectedHealthSystem = this.policies
      .accountList()
      .find(({ customerName }) => customerName === customerCompanyName);
    if (selectedHealthSystem) {
      await this.open('/health-system-policies-list', { isFromActionsheet: true, selectedHealthSystem });
    } else {
      await this.open('/policies-list', { isFromActionsheet: true });
    }
  }
}
