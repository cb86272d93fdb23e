/*
 * Shows the accounts it is given as a list in a modal and leads from a tapped account to its
 * badging status. The accounts and the title come in as inputs from the page that opens the modal,
 * so nothing is loaded here. A tap opens an action sheet first, and the move to the other page
 * follows when the user picks its one action.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { BackgroundCheckAccount } from '../background-checks/background-check-detail';

/** Lists the health systems that require a background check. For each, the user can check if they would be let in. */
@Component({
  selector: 'app-background-checks-accounts',
  imports: [IonContent, IonItem, IonLabel, IonList, ModalToolbarComponent],
  template: `
    <app-modal-toolbar [title]="bcDetail_name() ?? ''" />
    <ion-content>
      <ion-list class="group" lines="full">
        @for (account of accountsList(); track $index) {
          <ion-item button detail (click)="presentBackgroundChecksAccountActionSheet(account)">
            <ion-label class="ion-text-wrap">
              <h2>{{ account.customerCompanyName }}</h2>
            </ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class BackgroundChecksAccountsPage {
  private readonly sheets = inject(ActionSheets);
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);

  readonly accountsList = input.required<readonly BackgroundCheckAccount[]>();
  /**
   * Becomes the title of the modal, which stays empty if the check has no name.
   */
  readonly bcDetail_name = input<string>();

  constructor() {
    closeOnMove();
    // `inject` works here because the constructor runs in an injection context. In a later event
    // handler it would throw.
    inject(AnalyticsService).trackPageView('Supplier/Background Checks Accounts');
  }

  protected async presentBackgroundChecksAccountActionSheet(selectedDocument: BackgroundCheckAccount): Promise<void> {
    const text = this.texts.getValue('background.label.badgingStatus');
    // The one action has the value true, and a falsy result leaves the user on this list.
    const isWanted = await this.sheets.choose(selectedDocument.customerCompanyName ?? '', [{ text, value: true }]);
    // The current address goes along as `returnUrl`, so that the next page can lead back to it.
    if (isWanted) await this.arrivals.open('/badging-status', { selectedDocument, returnUrl: this.arrivals.url() });
  }
}
