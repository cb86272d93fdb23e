/*
 * Loads the representative's active accounts into a modal and closes it with the one that is
 * picked. The constructor starts the load, and the paged list gets its rows from
 * selectActiveAccount. The list's status then steers the template: the pick list appears at 'end',
 * while the component for missing rows is given the same list in every state.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { accountParameters } from '../../accounts/account-events';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { Page, PagedList } from '../../kit/paged-list/paged-list';
import { PickListComponent } from '../../kit/pick-list/pick-list.component';
import { RepAccount } from '../../session/registration/rep-account';

const { GET_REGISTERED_ACCOUNTS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
/**
 * Used both for the paged list and for the size in the request, which have to agree.
 */
const PAGE_SIZE = 100;

/** A modal to pick one of the representative's active accounts. It closes with the account, or with undefined. */
@Component({
  selector: 'app-search-active-accounts',
  imports: [IonContent, L10nPipe, ModalToolbarComponent, NoRowsComponent, PickListComponent],
  template: `
    @let title = 'badging.label.planaVisit' | l10n;
    <app-modal-toolbar [title]="title" />
    <ion-content>
      @if (accounts.status() === 'end') {
        <app-pick-list
          [name]="title"
          [rows]="accounts.rows()"
          [label]="nameOf"
          [placeholder]="'accounts.label.SearchAndSelectYourActiveAccounts' | l10n"
          [nothingFound]="'common.noResultFound' | l10n"
          (picked)="dialog.dismiss($event)"
        />
      }
      <app-no-rows what="Active Accounts" [list]="accounts" />
    </ion-content>
  `,
})
export class SearchActiveAccountsComponent {
  protected readonly dialog = inject(IonModalToken);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * The arrow function keeps "this" bound and puts off the request until the list asks for rows,
   * when the injected services are in place.
   */
  protected readonly accounts = new PagedList(PAGE_SIZE, () => this.selectActiveAccount());
  /**
   * A property rather than a method, because the template hands the function itself to the pick
   * list.
   */
  protected readonly nameOf = ({ customerCompanyName }: RepAccount): string => customerCompanyName;

  constructor() {
    closeOnMove();
    // A constructor can't wait for the load; the template follows its outcome through the list
    // instead.
    void this.accounts.reload();
  }

  private async selectActiveAccount(): Promise<Page<RepAccount> | undefined> {
    const request = `${this.profiles.getLoginUserProfile().oid}/accounts?page=0&size=${PAGE_SIZE}&type=active`;
    // Both events are recorded before the call, so they count requests that later fail as well.
    this.analytics.trackRequestEvent('getActiveAccountsReq');
    this.analytics.trackRequestEvent('RepAccountSpecificReq');
    const result = await this.http.call<{ accountsList?: RepAccount[] }>(GET_REGISTERED_ACCOUNTS, request);
    // Only a refusal is explained with an alert here. It then goes on to the next check and yields
    // no page, like the other failures.
    if (result.end === 'refused') {
      this.analytics.trackSuccessEvent('getActiveAccountsFailure', failureParams(result.failure));
      this.ui.showAlert(failureDetail(result.failure));
    }
    // Undefined means that loading failed. An answer without accounts is a different case: it
    // gives no rows and a total of 0.
    if (result.end !== 'answered') return undefined;
    const rows = result.value.accountsList ?? [];
    this.analytics.insertArrayOfObjectForAnalytics('getActiveAccountsSuccess', rows.map(accountParameters));
    // The total is the number of rows just received, so 3 accounts give a total of 3 and this page
    // counts as the whole list.
    return { rows, total: rows.length };
  }
}
