/*
 * Lists the health systems of a search and lets the representative tick them for the cart,
 * continue a registration or look at locations. The search arrives with its first page of results,
 * which enter() stores and load() hands to the list in place of a request. Later pages are
 * requested with the same stored query. The ticks are not kept here: they are computed from the
 * cart, which other parts of the registration share.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircle, medkitOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { Page, PagedList, PageStart } from '../../kit/paged-list/paged-list';
import { PricingService } from '../../session/purchase/pricing.service';
import { HealthSystemCart } from '../health-system-cart';
import {
  HealthSystemQuery,
  HealthSystemSearch,
  IdnEntry,
  PAGE_SIZE,
  ProviderSearchPage,
} from '../health-system-search';
import { SelectedIdnsBarComponent } from '../selected-idns/selected-idns-bar.component';

/** A search, with the first page of its results. */
export interface SearchArrival {
  query: HealthSystemQuery;
  /**
   * Has to be page 0 of `query`, because the list goes on with page 1.
   */
  found: ProviderSearchPage;
}

/**
 * The import runs only when the modal is opened, so its code is not loaded with this page.
 */
const locationsPage: LazyPage = () =>
  import('./providers-locations.component').then((m) => m.ProvidersLocationsComponent);
const newSystemHint: LazyPage = () =>
  import('./multi-search-account-info-popover.component').then((m) => m.MultiSearchAccountInfoPopoverComponent);

/** The health systems that a search has found. The representative chooses those to register with. */
@Component({
  selector: 'app-multi-account-search-list',
  imports: [
    BackToolbarComponent,
    IonContent,
    IonIcon,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    SafeHtmlPipe,
    SelectedIdnsBarComponent,
  ],
  templateUrl: './multi-account-search-list.component.html',
  styleUrls: ['../check-rows.scss', './multi-account-search-list.component.scss'],
})
export class MultiAccountSearchListComponent {
  private readonly systems = inject(HealthSystemSearch);
  private readonly cart = inject(HealthSystemCart);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly sheets = inject(ActionSheets);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /**
   * Undefined until a search has arrived. enter() also uses it to tell whether the page already
   * has something to show.
   */
  private readonly query = signal<HealthSystemQuery | undefined>(undefined);
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.load(at));
  /** A new company sees no marks on new health systems, because all of them are new to it. */
  protected readonly isNewSupplier = signal(false);
  /**
   * Follows the cart, so a change made outside this page moves the ticks too. The set holds ids,
   * because an entry from the saved cart is a different object from the row with the same id.
   */
  protected readonly selected = computed(() => new Set(this.cart.selectedIDNsList().map(({ oid }) => oid)));

  /** The page that arrived with the search, until the list has taken it. */
  private firstPage: ProviderSearchPage | undefined;
  private readonly once = singly();

  constructor() {
    addIcons({ informationCircle, medkitOutline });
    inject(AnalyticsService).trackPageView('Supplier/Multi Accounts Search');
    whenEntered(() => this.enter());
  }

  /**
   * Repeated events do no harm: the cart ignores an id that it already has, and removing an absent
   * one changes nothing.
   */
  protected select(idn: IdnEntry, isSelected: boolean): void {
    if (isSelected) this.cart.add(idn);
    else this.cart.remove(idn);
  }

  protected async presentActionSheet(idn: IdnEntry): Promise<void> {
    const { registrationStatus, companyName } = idn;
    // Has no entry for UNREGISTERED, which is why the next line excludes that status before the
    // lookup.
    const registration = { REGISTERED: 'common.continue', RESUME: 'accounts.label.completeRegistration' };
    // Falsy for an unregistered system or one without a status; the sheet then offers the
    // locations only. RESUME, for example, gives the text for completing the registration.
    const goOn = registrationStatus && registrationStatus !== 'UNREGISTERED' && registration[registrationStatus];
    await this.once(async () => {
      const choice = await this.sheets.choose(companyName, [
        ...(goOn ? [{ text: this.texts.getValue(goOn), value: 'register' }] : []),
        { text: 'Locations', value: 'locations' },
      ]);
      // Closing the sheet without a choice matches neither value, so nothing follows.
      if (choice === 'register') await this.register(idn);
      if (choice === 'locations') await this.showLocations(idn);
    });
  }

  protected showHint(tap: Event): void {
    this.ui.openPopover(newSystemHint, tap, {}, 'multiAccountSearch-info-popover-class');
  }

  private enter(): void {
    const arrival = this.arrivals.take<SearchArrival>();
    if (arrival?.query && arrival.found) {
      this.query.set(arrival.query);
      // Must be set before the reload, which calls load(): otherwise the server would be asked
      // again for rows that are already here.
      this.firstPage = arrival.found;
      void this.list.reload(true);
    } else if (!this.query()) {
      // Without a search there is nothing to list. If an earlier one is still stored, entering the
      // page again leaves the list as it is.
      void this.arrivals.open('/add-account', undefined, 'root');
    }
  }

  private async load({ page }: PageStart): Promise<Page<IdnEntry> | undefined> {
    const query = this.query();
    // A stored first page wins over a request. Without it, the query is sent for the page that the
    // list wants; without a query, nothing is sent.
    const found = this.firstPage ?? (query && (await this.systems.search(query, page)));
    // Used once only: if it stayed, each later page would repeat the same rows.
    this.firstPage = undefined;
    // Undefined tells the list that the page failed. search() has already informed the user of a
    // refusal.
    if (!found) return undefined;
    this.isNewSupplier.set(found.newSupplier);
    // The total covers all pages: with 30 records and 25 to a page, the list has one more page of
    // 5 to fetch.
    return { rows: found.providerList, total: found.totalNoOfRecords };
  }

  private async register({ oid, repOid, companyName, expressRegistered }: IdnEntry): Promise<void> {
    const account = { customerOid: oid, repOid, companyName, expressRegistered };
    await this.pricing.completeRegistrationFlow(account, 'account-list');
  }

  private async showLocations(customer: IdnEntry): Promise<void> {
    // Taken before the request, so that a slow answer does not open the modal over a page to which
    // the user has moved on.
    const isHere = this.arrivals.stay();
    const firstPage = await this.systems.locations(customer);
    // After a failure there is no first page, and the modal stays closed. Otherwise it gets the
    // loaded rows along with the health system.
    if (firstPage && isHere()) await this.modals.open(locationsPage, { customer, firstPage });
  }
}
