/*
 * Loads the user's policies whenever the page is entered and shows them as a list of health
 * systems. The list and the message shown in its place are signals of `PoliciesService`, so this
 * component keeps no copy and adds only whether the load got an answer and where the user came
 * from. A health system is chosen from the list or in the search modal, and both ways end in
 * `open`, which hands the group to the next page.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { createOutline, search } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { LazyPage, Modals } from '../../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { HealthSystemPolicyGroup, PoliciesService } from '../policies.service';
import { HealthSystemRowsComponent } from './health-system-rows.component';

/**
 * The import runs only when this function is called, which keeps the search page out of this
 * page's own code until then.
 */
const searchPage: LazyPage = () => import('./policy-search.component').then((m) => m.PolicySearchComponent);

/** The health systems with policies to acknowledge. Those with unacknowledged ones come first. */
@Component({
  selector: 'app-policies',
  imports: [
    BackToolbarComponent,
    EmptyStateComponent,
    HealthSystemRowsComponent,
    IonButton,
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    ToolbarComponent,
  ],
  templateUrl: './policies.component.html',
})
export class PoliciesComponent {
  private readonly policies = inject(PoliciesService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);

  /** Whether the user came from the accounts page and goes back there. */
  protected readonly isFromActionsheet = signal(false);
  /**
   * Also reorders when a policy is acknowledged on another page, since the service sorts the same
   * signal again.
   */
  protected readonly groups = this.policies.accountList;
  protected readonly message = this.policies.displayErrorContent;
  /**
   * True after a load that returned false, because the server did not answer or the profile has no
   * `oid`. A refusal counts as an answer and puts its text in `message` instead.
   */
  protected readonly isMissing = signal(false);

  private readonly once = singly();

  constructor() {
    addIcons({ createOutline, search });
    inject(AnalyticsService).trackPageView('Supplier/Policies');
    whenEntered(() => {
      const handed = this.arrivals.take<{ isFromActionsheet: boolean }>();
      // With nothing handed over, the flag keeps its value. A record that lacks the field sets it
      // to false.
      if (handed) this.isFromActionsheet.set(!!handed.isFromActionsheet);
      void this.load();
    });
  }

  /**
   * The service empties the list at once, but `isMissing` keeps its earlier value until the call
   * is over.
   */
  protected async load(): Promise<void> {
    this.isMissing.set(!(await this.policies.getUserPolicies()));
  }

  protected goToBack(): void {
    void this.arrivals.open('/supplier-menu/accounts', undefined, 'back');
  }

  protected async openSearch(): Promise<void> {
    const group = await this.once(() => this.modals.open<HealthSystemPolicyGroup>(searchPage, {}));
    // Closing the search without a choice gives undefined, and the user stays on this page.
    if (group) this.open(group);
  }

  /**
   * Hands over the service's own group object. The next page passes it back to `acknowledge`,
   * which changes it in place, so a copy would leave the list here out of date.
   */
  protected open(selectedHealthSystem: HealthSystemPolicyGroup): void {
    const isFromActionsheet = this.isFromActionsheet();
    void this.arrivals.open('/health-system-policies-list', { selectedHealthSystem, isFromActionsheet });
  }
}
