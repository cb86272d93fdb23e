/*
 * Lists the user's screenings and opens two modals from them, one with the details of a screening
 * and one with the health systems that require it. Whenever the page is entered, it notes where
 * the user came from and loads the list again. `bcDetails` keeps the last good list, while
 * `isFailed` tells whether the latest request was refused. Both modals go through `once`, so a tap
 * is ignored while another modal is on its way.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import {
  alarmOutline,
  alertCircleOutline,
  checkmarkCircleOutline,
  medkitOutline,
  stopwatchOutline,
} from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { failureDetail } from '../../core/http/failures';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { accountsOf, BackgroundCheckDetail } from './background-check-detail';
import { BackgroundCheckDetails } from './background-check-details';

/**
 * The import runs when the modal is first needed, which keeps its code out of this page's bundle.
 */
const detailsPage: LazyPage = () => import('./nsor-details.modal').then((m) => m.NsorDetailsModal);
const accountsPage: LazyPage = () =>
  import('../background-checks-accounts/background-checks-accounts.page').then((m) => m.BackgroundChecksAccountsPage);

/** Shows the status of the representative's sex-offender screening, and which health systems require it. */
@Component({
  selector: 'app-background-checks',
  imports: [
    BackToolbarComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    NotLoadedComponent,
    ToolbarComponent,
  ],
  templateUrl: './background-checks-list.page.html',
  // The capitals are only a style, because a screen reader may spell out text that is written in capitals.
  styles: `
    .group-head {
      text-transform: uppercase;
    }
    ion-button {
      text-decoration: underline;
    }
  `,
})
export class BackgroundChecksListPage {
  protected readonly provider = inject(CbcProvider);
  private readonly details = inject(BackgroundCheckDetails);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);

  /** Where the user came from, if not from the menu. */
  protected readonly returnUrl = signal('');
  protected readonly bcDetails = new LastAnswer(() => this.getBackgroundCheckDetails());
  /** Whether the server has refused the last request for the list. */
  protected readonly isFailed = signal(false);

  private readonly once = singly();

  constructor() {
    addIcons({ alarmOutline, alertCircleOutline, checkmarkCircleOutline, medkitOutline, stopwatchOutline });
    inject(AnalyticsService).trackPageView('Supplier/Background Checks');
    // Ionic can keep a page alive under others, so the constructor may run once for several
    // visits. What has to happen on a later visit too belongs in this callback.
    whenEntered(() => {
      const arrival = this.arrivals.take<{ returnUrl: string }>();
      // Without an arrival the earlier return address stays. An arrival that has no address resets
      // it to the menu.
      if (arrival) this.returnUrl.set(arrival.returnUrl ?? '');
      void this.bcDetails.load();
    });
  }

  protected async presentBackgroundCheckDetailsModal(detail: BackgroundCheckDetail): Promise<void> {
    await this.once(async () => {
      // Has to be called before the request, so that the answer can be dropped if the user has
      // moved on meanwhile.
      const isHere = this.arrivals.stay();
      const answer = await this.details.about(detail);
      if (!isHere()) return;
      // The answer is a list, of which the first screening is shown. An empty list leaves
      // `selectedDocument` undefined and leads to the alert with a general message.
      const [selectedDocument] = answer.end === 'answered' ? answer.value : [];
      if (selectedDocument) await this.modals.open(detailsPage, { selectedDocument });
      else if (answer.end === 'answered') this.ui.showAlert('', 'common.OK');
      else if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    });
  }

  protected async presentBackgroundCheckAccountsModal(detail: BackgroundCheckDetail): Promise<void> {
    const inputs = { accountsList: accountsOf(detail), bcDetail_name: detail.name };
    await this.once(() => this.modals.open(accountsPage, inputs));
  }

  protected goToBack(): void {
    void this.arrivals.open(this.returnUrl(), undefined, 'back');
  }

  private async getBackgroundCheckDetails(): Promise<BackgroundCheckDetail[] | undefined> {
    // Cleared first, so the notice of an earlier refusal does not stay up during the new request.
    // Being offline does not set it again, because only a refusal counts.
    this.isFailed.set(false);
    const answer = await this.details.all();
    this.isFailed.set(answer.end === 'refused');
    // Undefined tells `LastAnswer` that there is nothing new, and the older list stays on the
    // page.
    return answer.end === 'answered' ? answer.value : undefined;
  }
}
