/*
 * Pages through the company's active health systems and collects the ones to give up. The plan
 * details come with the navigation and supply the id for loading the list. The selection lives in
 * a signal that is itself passed to the confirming page, along with the details and the latest
 * total, so changes made there show here on return. Coming back without new details keeps the list
 * and the selection.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowForward, list, medkitOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { withoutTags } from '../../../core/localization/without-tags';
import { Arrivals } from '../../../core/ui/arrivals';
import { whenEntered } from '../../../core/ui/when-entered';
import { MoreRowsComponent } from '../../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../../kit/paged-list/no-rows.component';
import { pageAnswer, PageAnswer, PagedList, PageStart } from '../../../kit/paged-list/paged-list';
import { CompanyLists, PAGE_SIZE } from '../company-lists';
import { ActiveIdnEntry, EliminatedIdns, healthSystemCount, isEnough, TierManagementDetail } from '../downgrade';
import { DowngradeToolbarComponent } from '../downgrade-toolbar/downgrade-toolbar.component';

/** Lets a company's administrator choose the health systems to give up for a smaller plan. */
@Component({
  selector: 'app-registered-idns-list',
  imports: [
    DowngradeToolbarComponent,
    IonBadge,
    IonButton,
    IonCheckbox,
    IonContent,
    IonIcon,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
  ],
  templateUrl: './registered-idns-list.component.html',
  styleUrls: ['../downgrade-page.scss', './registered-idns-list.component.scss'],
})
export class RegisteredIdnsListComponent {
  private readonly lists = inject(CompanyLists);
  private readonly arrivals = inject(Arrivals);

  protected readonly tierManagementDetail = signal<TierManagementDetail | undefined>(undefined);
  /** In the order in which the user checked them. */
  protected readonly selectedIDNsList = signal<readonly ActiveIdnEntry[]>([]);
  /**
   * The arrow function keeps `this` bound to the component whenever the list asks for a page.
   */
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.getActiveIdnList(at));
  /**
   * Stays 0 until a page has been answered. The confirming page compares the selection with this
   * number, so with 0 it refuses every choice.
   */
  private totalNoOfRecords = 0;

  protected readonly selectedOids = computed(() => this.selectedIDNsList().map(({ customerOid }) => customerOid));

  protected readonly healthSystemCount = healthSystemCount;
  protected readonly isEnough = isEnough;

  constructor() {
    addIcons({ arrowForward, list, medkitOutline });
    inject(AnalyticsService).trackPageView('Supplier/Tier-Management/Registered-IDNs-List');
    whenEntered(() => this.enter());
  }

  protected onCompanySelected(idn: ActiveIdnEntry, isTicked: boolean): void {
    // The entry is taken out first in both cases, so ticking it twice cannot list it twice. With A
    // and B selected, ticking A again gives B, A; unticking A gives B.
    this.selectedIDNsList.update((selected) => {
      const others = selected.filter(({ customerOid }) => customerOid !== idn.customerOid);
      return isTicked ? [...others, idn] : others;
    });
  }

  protected viewRep({ customerName, vcOid }: ActiveIdnEntry): void {
    // The name may contain HTML, so its tags are removed before it serves as a heading.
    void this.lists.open('GET_VIEW_REPS', withoutTags(customerName), { vcOid });
  }

  protected loadIDNsList(tierManagementDetail: TierManagementDetail): void {
    const { selectedIDNsList, totalNoOfRecords } = this;
    // The signal itself is passed on, not its current value. The total is a plain number, so later
    // answers do not change the copy.
    const records: EliminatedIdns = { tierManagementDetail, selectedIDNsList, totalNoOfRecords };
    void this.arrivals.open('/eliminate-idns-list', records);
  }

  private enter(): void {
    // Only the details are read, since the page with the plans sends nothing else.
    const detail = this.arrivals.take<EliminatedIdns>()?.tierManagementDetail;
    if (detail) {
      // Must be set before the reload, because loading a page reads `supplierOid` from it.
      this.tierManagementDetail.set(detail);
      void this.list.reload();
    } else if (!this.tierManagementDetail()) {
      void this.arrivals.open('/tier-management', undefined, 'back');
    }
  }

  private async getActiveIdnList({ page }: PageStart): Promise<PageAnswer<ActiveIdnEntry>> {
    // The assertion relies on `enter`, which starts the list only after setting the details.
    const answer = await this.lists.loadActive(this.tierManagementDetail()!.supplierOid, page);
    // A page that fails to load leaves the last known total in place.
    if (answer.end === 'answered') this.totalNoOfRecords = answer.value.total;
    return pageAnswer(answer);
  }
}
