/*
 * Shows a paged list of health systems, each with an icon that tells whether its emergency
 * policies are acknowledged. The list gets its rows through a function that asks
 * `EmergencyPolicies` for the page it needs, and the template only reads the list, which also
 * drives the refresher, the loading of more rows and the empty state. Entering the page reloads
 * the list, and a tap on a row moves on to the documents of that health system.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { alertCircle, checkmarkCircle, medkitOutline } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { Arrivals } from '../../../core/ui/arrivals';
import { ToolbarComponent } from '../../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../../core/ui/when-entered';
import { MoreRowsComponent } from '../../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../../kit/paged-list/no-rows.component';
import { PagedList } from '../../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../../kit/refresher/refresher.component';
import { EmergencyPolicies, GlobalPolicyCustomer, PAGE_SIZE } from '../emergency-policies';

/** The health systems that want emergency policies acknowledged. */
@Component({
  selector: 'app-emergency-policies-accounts',
  imports: [
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    RefresherComponent,
    ToolbarComponent,
  ],
  template: `
    <app-toolbar [title]="'documents.label.accounts' | l10n" />
    <ion-content>
      <app-refresher slot="fixed" [disabled]="!list.rows().length" (refresh)="list.reload()" />
      @if (list.rows().length) {
        <ion-list class="group" lines="full">
          @for (customer of list.rows(); track $index) {
            <ion-item button detail (click)="open(customer)">
              @if (customer.statusCode === 1) {
                <ion-icon slot="start" name="checkmark-circle" color="talmor-green" aria-label="Acknowledged" />
              } @else {
                <ion-icon slot="start" name="alert-circle" color="talmor-red" aria-label="Acknowledgement Required" />
              }
              <ion-label class="ion-text-wrap">
                <h2>{{ customer.customerName }}</h2>
              </ion-label>
            </ion-item>
          }
        </ion-list>
      }
      <app-more-rows [list]="list" />
      <app-no-rows
        icon="medkit-outline"
        [list]="list"
        [what]="'documents.label.accounts' | l10n"
        [message]="'emergencypolicy.errorMessage.noCustomer' | l10n"
      />
    </ion-content>
  `,
})
export class EmergencyPoliciesAccountsComponent {
  private readonly policies = inject(EmergencyPolicies);
  private readonly arrivals = inject(Arrivals);

  /**
   * The list decides which page it wants and passes it as `at`. The page size comes from the
   * module of the service, so the two must go on agreeing on how long a page is.
   */
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.policies.customers(at));

  constructor() {
    // Ionicons also registers camel-case keys in kebab case, so `medkitOutline` here is what the
    // template calls `medkit-outline`. A new icon in the template needs an entry here too.
    addIcons({ alertCircle, checkmarkCircle, medkitOutline });
    whenEntered(() => void this.list.reload());
  }

  /**
   * Passes on just these three fields of the row, so the acknowledgement status shown here does
   * not travel along.
   */
  protected open({ customerOid, repOid, customerName }: GlobalPolicyCustomer): void {
    void this.arrivals.open('/emergency-policies-documents', { customerOid, repOid, customerName });
  }
}
