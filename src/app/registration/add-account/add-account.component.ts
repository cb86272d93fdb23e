/*
 * Lets the user type a name or place, suggests matching health systems, and opens the result list
 * for a search or a picked suggestion. Typed text goes through `type()`, which waits for a pause
 * and then asks for suggestions; `choose()` and `search()` both end in `find()`, which asks for
 * the results and hands them to the next page. They share the text and field signals, and
 * `latest`, which each of them replaces to make older questions void. Entering the page clears the
 * text and the list and loads the cart, but keeps the chosen field.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { PricingService } from '../../session/purchase/pricing.service';
import { HealthSystemCart } from '../health-system-cart';
import { HealthSystemSearch, IdnEntry, SearchField } from '../health-system-search';
import { SelectedIdnsBarComponent } from '../selected-idns/selected-idns-bar.component';

const searchFields: readonly { value: SearchField; text: string }[] = [
  { value: 'ALL', text: 'accounts.label.all' },
  { value: 'COMPANY_NAME_SEARCH', text: 'accounts.label.healthSystem' },
  { value: 'LOCATION_SEARCH', text: 'accounts.label.location' },
  { value: 'CITY_SEARCH', text: 'accounts.label.city' },
  { value: 'STATE_SEARCH', text: 'accounts.label.state' },
];

/** Where a representative looks for health systems to register with. */
@Component({
  selector: 'app-add-account',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonInput,
    IonItem,
    IonList,
    L10nPipe,
    SafeHtmlPipe,
    SelectedIdnsBarComponent,
    ToolbarComponent,
    ValueRowComponent,
  ],
  templateUrl: './add-account.component.html',
  styleUrl: './add-account.component.scss',
  // A tap anywhere closes the suggestions.
  host: { '(click)': 'suggestions.set(undefined)' },
})
export class AddAccountComponent {
  private readonly systems = inject(HealthSystemSearch);
  private readonly cart = inject(HealthSystemCart);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);
  private readonly sheets = inject(ActionSheets);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  private readonly field = viewChild.required(IonInput);

  /** Whether a button on another page led here, not the menu. */
  protected readonly isFromFab = signal(false);
  /**
   * Depends on whether the user has paid, and is settled once in the constructor.
   */
  protected readonly home: string;
  protected readonly searchText = signal('');
  private readonly searchField = signal(searchFields[0]!);
  /**
   * A localization key such as "accounts.label.all", which still has to be translated for display.
   */
  protected readonly searchFieldText = computed(() => this.searchField().text);
  /**
   * Blanks at the ends do not count: " me " has two characters left and is too short, "mer" has
   * three and will do.
   */
  protected readonly canSearch = computed(() => this.searchText().trim().length > 2);
  /** Undefined while the list of suggestions is closed. */
  protected readonly suggestions = signal<readonly IdnEntry[] | undefined>(undefined);
  protected readonly hasSelection = computed(() => !!this.cart.selectedIDNsList().length);

  /** A new object for each text and search, so that late answers to older ones can be ignored. */
  private latest = {};
  /**
   * Shared by the choice of a field and the search, so that neither starts while the other is
   * still running. A call that comes in between is dropped.
   */
  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Add Accounts');
    const { paidUser } = inject(LoginProfileService).getLoginUserProfile();
    if (paidUser) this.pricing.fbaCategory$.next('Multi_Search_Health_System_Flow');
    this.home = paidUser ? '/supplier-menu/accounts' : '/unpaid-supplier-menu/registration';
    // What has to be fresh on a visit is set in `enter()` and not here, because Ionic can keep a
    // page alive and show it again without constructing it anew.
    whenEntered(() => void this.enter());
  }

  /**
   * Asks for suggestions after 500 ms without another change. If "merc" follows "mer" after 499
   * ms, the call for "mer" wakes up, finds its question replaced and stops, so that just "merc" is
   * sent.
   */
  protected async type(text: string): Promise<void> {
    this.searchText.set(text);
    // The object is empty because only its identity counts: two calls never share one, even for
    // the same text.
    const question = (this.latest = {});
    await wait(500);
    if (question !== this.latest) return;
    // Closes the old list before the text is checked, so that suggestions for an earlier text do
    // not stay open under one that is too short or has invalid characters.
    this.suggestions.set(undefined);
    if (!this.canSearch() || this.ui.specialCharValidation(text)) return;
    const found = await this.systems.suggest({ searchText: text, searchField: this.searchField().value });
    // Checked a second time, because a newer text, a pick or a search may have come while the
    // request was running.
    if (question === this.latest) this.suggestions.set(found);
  }

  protected async choose({ companyName }: IdnEntry): Promise<void> {
    // `find()` reads the text from this signal, so it has to be set first.
    this.searchText.set(companyName);
    // Not `search()`, which ignores names of one or two letters.
    await this.find();
  }

  /**
   * Offers the whole entries as values, so that the label and the value sent to the server change
   * together. A new field does not repeat the last question; it counts from the next one on.
   */
  protected async chooseField(): Promise<void> {
    const options = searchFields.map((field) => ({ text: this.texts.getValue(field.text), value: field }));
    const field = await this.once(() => this.sheets.choose(this.texts.getValue('common.search'), options));
    if (field) this.searchField.set(field);
  }

  protected async search(): Promise<void> {
    if (this.canSearch()) await this.find();
  }

  private async find(): Promise<void> {
    // Voids pending suggestions, which would otherwise open over the results. This stands outside
    // `once`, so it happens even if the search itself is dropped.
    this.latest = {};
    await this.once(async () => {
      // Taken before the request, so that it can tell afterwards whether the user has left the
      // page in the meantime. In that case the answer must not open another page.
      const isHere = this.arrivals.stay();
      const query = { searchText: this.searchText(), searchField: this.searchField().value };
      const found = await this.systems.search(query);
      if (!isHere()) return;
      // A search without matches still counts as found and opens the result list, which gets the
      // query along with the results. The focus returns to the field only if there is no result to
      // show at all.
      if (found) await this.arrivals.open('/multi-account-search-list', { query, found });
      else this.focus();
    });
  }

  private async enter(): Promise<void> {
    // There may be nothing to take, for example when the page is opened by its address, hence the
    // empty object.
    const { isFromFab } = this.arrivals.take<{ isFromFab: boolean }>() ?? {};
    // At this address the page is outside the menu, so it needs a back button.
    if (isFromFab || this.arrivals.url() === '/add-account') this.isFromFab.set(true);
    // Published after the line above, so that other parts of the app see the final value and not
    // the initial one.
    this.pricing.isFromFabAddAccount$.next(this.isFromFab());
    this.searchText.set('');
    this.suggestions.set(undefined);
    await this.cart.load();
    this.focus();
  }

  /** Waits first, because the loader and the closing page would take the focus back. */
  private focus(): void {
    setTimeout(() => void this.field().setFocus(), 300);
  }
}
