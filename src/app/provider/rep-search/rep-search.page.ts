/*
 * Searches a hospital's representatives by name and shows the matches page by page. `searchRep`
 * starts a search by reloading the list, and the list calls `load` for each page it needs. Tapping
 * a row opens the details in a modal, and so does coming back from a document. When the details
 * close without leading to a document, the search runs again, so the list shows the current state
 * of each representative.
 */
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
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { pageAnswer, PageAnswer, PagedList, PageStart } from '../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { SearchToolbarComponent } from '../../kit/search-toolbar/search-toolbar.component';
import { ProviderRepRecord, ProviderReps } from '../provider-reps';
import { RepDetails } from '../rep-details/rep-details';

/**
 * Used both for the list and for the requests. The two must agree, or the list would count its
 * pages wrongly.
 */
const PAGE_SIZE = 10;

/** The page where hospital staff search for representatives, and see who is blocked or fails requirements. */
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
    NoRowsComponent,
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
  /** The text of the last search. An empty text is allowed only to clear it. */
  private readonly searched = signal('');
  /**
   * With "ann" searched and the field emptied, a search is still possible. Once the empty text has
   * been searched, it isn't. A text of spaces alone counts as empty.
   */
  protected readonly canSearch = computed(() => !!this.searched() || !!this.searchString().trim());

  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.load(at));
  protected readonly hasSearched = signal(false);

  private readonly once = singly();

  constructor() {
    addIcons({ peopleOutline });
    inject(AnalyticsService).trackPageView('Provider/Rep Search');
    whenEntered(() => this.reopenDetails());
  }

  protected async searchRep(): Promise<void> {
    const text = this.searchString();
    // Must be compared before `searched` is overwritten in the next line, otherwise the list would
    // never learn that the text has changed.
    const isOther = text !== this.searched();
    this.searched.set(text);
    // Stops before the list is touched, so the rows of the previous search stay in view after an
    // invalid text.
    if (this.ui.specialCharValidation(text)) return;
    this.hasSearched.set(true);
    await this.list.reload(isOther);
  }

  protected presentRepDetailsModal(rep: ProviderRepRecord): void {
    const { customerOid = '' } = this.profiles.getLoginUserProfile();
    // The hospital's ID comes after the spread and so replaces any `customerOid` of the row. The
    // row's own `oid` is passed on as `repOid` too.
    void this.once(() => this.openDetails({ selectedRepDetails: { ...rep, customerOid, repOid: rep.oid } }));
  }

  /** Shows the details again when the user comes back from one of the representative's documents. */
  private reopenDetails(): void {
    // Entering the page without records is the usual case, and then nothing opens.
    const { selectedRepDetails, sourceType } = this.arrivals.take<RepDetailsReturn>() ?? {};
    if (selectedRepDetails) void this.once(() => this.openDetails({ selectedRepDetails, sourceType }));
  }

  private async openDetails({ selectedRepDetails, sourceType }: RepDetailsReturn): Promise<void> {
    // Taken before the details open, so that it refers to this visit. If the user has moved on by
    // the time they close, the list isn't reloaded.
    const isHere = this.arrivals.stay();
    const result = await this.details.open(selectedRepDetails, { sourceType });
    // The user may have blocked the representative there.
    if (!result && isHere()) await this.searchRep();
  }

  private async load({ page, quiet }: PageStart): Promise<PageAnswer<ProviderRepRecord>> {
    // The profile calls the hospital `customerOid`, the search `providerOid`. It is read for each
    // page, so a changed profile takes effect with the next request.
    const { customerOid: providerOid = '' } = this.profiles.getLoginUserProfile();
    const searchString = this.searchString();
    const answer = await this.reps.find(
      { providerOid, page, size: PAGE_SIZE, searchString, sort: 'firstName,asc' },
      // Only the first page shows a loader.
      { quiet },
    );
    return pageAnswer(answer);
  }
}
