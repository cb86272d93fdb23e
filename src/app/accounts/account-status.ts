/*
 * Switches a representative's account between active and inactive on the server. The list the user
 * is looking at decides the direction, and the question, the request and the texts follow from it.
 * After the user agrees, the request, the wait for the server's lists and the toast run one after
 * the other under a loader, and the list is reloaded last. A refusal leads to an alert instead,
 * and other ends pass without a message from this class.
 */
import { inject, Service } from '@angular/core';
import { AccountsProvider } from '../badging/accounts-provider';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { fillPath } from '../core/catalogue/fill-path';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { escapeHtml } from '../core/localization/escape-html';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { singly } from '../core/time/turns';
import { wait } from '../core/time/wait';
import { Questions } from '../core/ui/overlays/questions';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { RepAccount } from '../session/registration/rep-account';

/** How long the server takes to show the change in its lists, in milliseconds. */
const DELAY = 3000;

@Service()
export class AccountStatus {
  private readonly http = inject(HttpService);
  private readonly accounts = inject(AccountsProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Shared by the calls, so a second tap while the question is open does not open another one.
   * Once the question is answered, the next tap asks again.
   */
  private readonly once = singly();

  /** Asks whether to inactivate an account, or to activate one on the list of inactive accounts. */
  async confirmAccountStatusChange(account: RepAccount): Promise<void> {
    // Read before the question opens, so the request matches what the user agreed to even if the
    // filter changes meanwhile. On 'inactiveAccounts' the new status is ACT, on another list
    // INACT.
    const isInactive = this.accounts.selectedAccountFilter().type === 'inactiveAccounts';
    const message = isInactive ? 'inactiveAccountFilterMessage' : 'confirmAccountStatusMessage';
    const question = {
      header: this.texts.getValue('documents.label.confirmation'),
      message: this.texts.getValue(`accounts.label.${message}`),
    };
    const isSure = await this.once(() =>
      this.questions.ask(question, { 'common.cancel': false, 'accounts.label.agree': true }),
    );
    if (isSure) await this.updateRepStatus(account, isInactive ? 'ACT' : 'INACT');
  }

  private async updateRepStatus(account: RepAccount, status: 'ACT' | 'INACT'): Promise<void> {
    const { vendorRepOid } = account;
    // Loaders and toasts show markup.
    const name = escapeHtml(account.customerCompanyName);
    const { CHANGE_ACCOUNT_STATUS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const userOid = this.profiles.getLoginUserProfile().oid ?? '';
    const entry = fillPath(CHANGE_ACCOUNT_STATUS, { userOid, repOid: vendorRepOid });
    // The stem takes both endings: 'Inactivat' becomes "Inactivating" for the loader and
    // "Inactivated" for the toast.
    const verb = status === 'ACT' ? 'Activat' : 'Inactivat';
    this.analytics.trackRequestEvent('changestatus_act_inact', { status, vendorRepOid });
    const answer = await this.ui.whileLoading(async () => {
      const answer = await this.http.call(entry, { status });
      if (answer.end === 'answered') {
        // A reload right after the answer could still get the old lists, so the wait comes before
        // the toast and the reload.
        await wait(DELAY);
        await this.say(`${name} ${verb}ed`);
      }
      return answer;
    }, `${verb}ing ${name}`);
    if (answer.end === 'answered') await this.accounts.reloadCurrentService();
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('changeStatusFailure', failureParams(answer.failure));
      this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    }
  }

  /**
   * Turns the callback of `showToast` into a promise, so that the reload is held back until the
   * toast reports back.
   */
  private say(message: string): Promise<void> {
    const buttons = [{ text: this.texts.getValue('common.ok'), role: 'cancel' }];
    const toast = { message, duration: 2000, position: 'top', color: 'dark', buttons } as const;
    return new Promise((resolve) => this.ui.showToast(toast, resolve));
  }
}
