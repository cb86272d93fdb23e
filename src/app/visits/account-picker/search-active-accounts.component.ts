import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { medkitOutline } from 'ionicons/icons';
import { accountParameters } from '../../accounts/account-events';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { closeOnMove } from '../../core/ui/close-on-move';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { Page, PagedList } from '../../kit/paged-list/paged-list';
import { PickListComponent } from '../../kit/pick-list/pick-list.component';
import { RepAccount } from '../../session/registration/rep-account';

const { GET_REGISTERED_ACCOUNTS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;

/** A modal in which the representative picks one of their active accounts. It closes with that, or with nothing. */
@Component({
  selector: 'app-search-active-accounts',
  imports: [EmptyStateComponent, IonButton, IonContent, L10nPipe, ModalToolbarComponent, PickListComponent],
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
      } @else if (accounts.status() === 'failed') {
        <app-empty-state icon="medkit-outline" message="Please reload to see the <b>Active Accounts</b>">
          <ion-button fill="outline" (click)="accounts.reload()">{{ 'common.reload' | l10n }}</ion-button>
        </app-empty-state>
      }
    </ion-content>
  `,
})
export class SearchActiveAccountsComponent {
  protected readonly dialog = inject(IonModalToken);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  protected readonly accounts = new PagedList(() => this.selectActiveAccount());
  protected readonly nameOf = ({ customerCompanyName }: RepAccount): string => customerCompanyName;

  constructor() {
    addIcons({ medkitOutline });
    closeOnMove();
    void this.accounts.reload();
  }

  private async selectActiveAccount(): Promise<Page<RepAccount> | undefined> {
    const request = `${this.profiles.getLoginUserProfile().oid}/accounts?page=0&size=100&type=active`;
    this.analytics.trackRequestEvent('getActiveAccountsReq');
    this.analytics.trackRequestEvent('RepAccountSpecificReq');
    const result = await this.http.call<{ accountsList?: RepAccount[] }>(GET_REGISTERED_ACCOUNTS, request);
    if (result.end === 'refused') {
      this.analytics.trackSuccessEvent('getActiveAccountsFailure', failureParams(result.failure));
      this.ui.showAlert(failureDetail(result.failure));
    }
    if (result.end !== 'answered') return undefined;
    const rows = result.value.accountsList ?? [];
    this.analytics.insertArrayOfObjectForAnalytics('getActiveAccountsSuccess', rows.map(accountParameters));
    return { rows, total: rows.length };
  }
}
