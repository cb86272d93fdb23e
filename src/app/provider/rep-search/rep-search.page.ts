import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { peopleOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { RepDetailsReturn } from '../../documents/selected-rep-details';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { Page, PagedList } from '../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { SearchToolbarComponent } from '../../kit/search-toolbar/search-toolbar.component';
import { ProviderRepRecord, ProviderReps } from '../provider-reps';
import { RepDetails } from '../rep-details/rep-details';

const PAGE_SIZE = 10;

/** Where hospital staff find a representative, and see at a glance who may not come in. */
@Component({
  selector: 'app-rep-search',
  imports: [
    EmptyStateComponent,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    MoreRowsComponent,
    NotLoadedComponent,
    RefresherComponent,
    SearchToolbarComponent,
    ToolbarComponent,
  ],
  templateUrl: './rep-search.page.html',
  styleUrl: './rep-search.page.scss',
})
export class RepSearchPage {
  private readonly reps = inject(ProviderReps);
  private readonly details = inject(RepDetails);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);

  protected readonly searchString = signal('');
  /** What the last search was for. After one for something, an empty field can be searched for too. */
  private readonly searched = signal('');
  protected readonly canSearch = computed(() => !!this.searched() || !!this.searchString().trim());

  protected readonly list = new PagedList((startIndex) => this.load(startIndex));
  /** The key of the text in place of a list. */
  protected readonly message = signal('repDetails.label.displayErrorContent1');

  private readonly once = singly();

  constructor() {
    addIcons({ peopleOutline });
    inject(AnalyticsService).trackPageView('Provider/Rep Search');
    whenEntered(() => this.reopenDetails());
  }

  protected async searchRep(): Promise<void> {
    const text = this.searchString();
    const isOther = text !== this.searched();
    this.searched.set(text);
    if (this.ui.specialCharValidation(text)) return;
    this.message.set('');
    await this.list.reload(isOther);
  }

  protected presentRepDetailsModal(rep: ProviderRepRecord): void {
    const { customerOid = '' } = this.profiles.getLoginUserProfile();
    void this.once(() => this.openDetails({ selectedRepDetails: { ...rep, customerOid, repOid: rep.oid } }));
  }

  /** For whoever comes back from one of a representative's documents. */
  private reopenDetails(): void {
    const { selectedRepDetails, sourceType } = this.arrivals.take<RepDetailsReturn>() ?? {};
    if (selectedRepDetails) void this.once(() => this.openDetails({ selectedRepDetails, sourceType }));
  }

  private async openDetails({ selectedRepDetails, sourceType }: RepDetailsReturn): Promise<void> {
    const isHere = this.arrivals.stay();
    const result = await this.details.open(selectedRepDetails, { sourceType });
    // The representative may have been blocked there.
    if (!result && isHere()) await this.searchRep();
  }

  private async load(startIndex: number): Promise<Page<ProviderRepRecord> | undefined> {
    const { customerOid: providerOid = '' } = this.profiles.getLoginUserProfile();
    const page = Math.ceil(startIndex / PAGE_SIZE);
    const searchString = this.searchString();
    const answer = await this.reps.find(
      { providerOid, page, size: PAGE_SIZE, searchString, sort: 'firstName,asc' },
      // While there are rows to look at, the next ones come unseen.
      { isloading: !startIndex },
    );
    if (answer.end === 'answered') return answer.value;
    if (answer.end !== 'refused' || startIndex) return undefined;
    this.message.set('repDetails.label.displayErrorContent2');
    return { rows: [], total: 0 };
  }
}
