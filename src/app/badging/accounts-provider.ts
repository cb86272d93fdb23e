import { computed, inject, linkedSignal, Service, signal } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { PaidUserRefreshService } from '../session/paid-user-refresh.service';
import { PricingService } from '../session/purchase/pricing.service';
import {
  AccountFilter,
  accountFilters,
  AccountFilterType,
  filteredAccounts,
  RepAccount,
} from '../session/registration/rep-account';
import { BadgingDao, LocatedVisit } from './stored/badging-dao';
import { StoredVisits } from './stored/stored-visits';
import { TodayBadgeEntry, todayCard } from './today-card';
import { findDateDifference } from './visit-time';

interface AccountsReply {
  accountsList?: RepAccount[];
  /** Why there are none. */
  detail?: string;
}

/** What is known of one filter's accounts. */
interface Loaded {
  /** None until they have come once. */
  accounts?: readonly RepAccount[];
  /** HTML in place of a list. */
  message: string;
}

/** The representative's accounts, as one filter selects them, and today's visits. */
@Service()
export class AccountsProvider {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly paidUser = inject(PaidUserRefreshService);
  private readonly pricing = inject(PricingService);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly ui = inject(UiHelperService);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** With another user, or none, what is known of this one is forgotten. */
  private readonly userOid = computed(() => this.profiles.getLoginUserProfile().oid);
  private readonly loaded = linkedSignal({
    source: this.userOid,
    computation: (): Partial<Record<AccountFilterType, Loaded>> => ({}),
  });
  private readonly today = linkedSignal({
    source: this.userOid,
    computation: (): readonly TodayBadgeEntry[] => [],
  });

  readonly selectedAccountFilter = signal<AccountFilter>(accountFilters[0]);
  private readonly selected = computed(() => this.loaded()[this.selectedAccountFilter().type]);
  /** Nothing while no list of this filter has come yet. */
  readonly accountList = computed(() => this.selected()?.accounts);
  /** HTML that says why there is no list. */
  readonly serviceConfigErrors = computed(() => this.selected()?.message ?? '');
  readonly todayVisits = this.today.asReadonly();

  constructor() {
    // Visits change on other pages too, and at the doors.
    this.events.subscribe('user:geoLocationUpdate', () => void this.readTodayVisits());
  }

  /**
   * Loads a filter's accounts and reads today's visits anew. The filter's last list stays until there is another one.
   * Only a user who has asked for it is told that no answer came, or has to wait while there is something to see: a PIN
   * may be wanted at once. Resolves with whether any accounts have come.
   */
  async getMyAccountsList(filter: AccountFilter, isAskedFor = true): Promise<boolean> {
    const { type, headerName, query, loadingMessage } = filter;
    this.selectedAccountFilter.set(filter);
    this.keep(type, { message: '' });
    void this.visits.removePastVisits();
    const isHere = this.arrivals.stay();
    await this.readTodayVisits();

    const oid = this.userOid();
    if (!oid) return false;
    const data = `${oid}/accounts?page=0&size=500&${query}`;
    const { GET_REGISTERED_ACCOUNTS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const entry = { ...GET_REGISTERED_ACCOUNTS, loadingMessage, quiet: !isAskedFor };
    this.analytics.trackRequestEvent('Accounts_Get_Registered_Accounts', { data });
    const ask = () => this.http.call<AccountsReply | null>(entry, data);
    const isEmpty = !this.accountList()?.length && !this.today().length;
    const answer = await (isEmpty ? this.ui.whileLoading(ask, loadingMessage) : ask());
    if (answer.end === 'signedOut') return false;

    const none = `You have no <b>${headerName}</b>`;
    const unknown = `Please reload to see the <b>${headerName}</b>`;
    if (answer.end !== 'answered') {
      if (answer.end === 'refused') this.keep(type, { accounts: undefined, message: none });
      else if (!this.loaded()[type]?.accounts?.length) this.keep(type, { accounts: undefined, message: unknown });
      return false;
    }
    void this.paidUser.getUserProfile(isHere);
    const { accountsList, detail } = answer.value ?? {};
    const accounts = filteredAccounts(accountsList ?? [], type);
    this.keep(type, { accounts, message: accounts.length ? '' : accountsList || detail ? none : unknown });
    if (accountsList) this.pricing.accountCount$.next(accounts.length);
    return accounts.length > 0;
  }

  /** Brings the list up to date of the app's own accord. */
  reloadCurrentService(): Promise<boolean> {
    return this.getMyAccountsList(this.selectedAccountFilter(), false);
  }

  /** Goes on after a change to a visit: loads the accounts anew where they are in view, else opens the page. */
  async reloadOrOpen(url: '/supplier-menu/accounts' | '/supplier-menu/badging'): Promise<void> {
    // A sign-out may have closed what came before.
    if (!this.userOid()) return;
    if (this.arrivals.url().split('?')[0] === '/supplier-menu/accounts') {
      void this.reloadCurrentService();
      return;
    }
    if (url === '/supplier-menu/badging') this.events.publish('user:selectbadgingPage');
    // With a record, if only an empty one, the accounts are loaded in any case.
    await this.arrivals.open(url, {}, 'root');
  }

  /** Without accounts, those that were there stay. */
  private keep(type: AccountFilterType, news: Loaded): void {
    this.loaded.update((loaded) => ({ ...loaded, [type]: { ...loaded[type], ...news } }));
  }

  private async readTodayVisits(): Promise<void> {
    const { signOuts } = this.profiles;
    const rows = await this.dao.getTodayAppointments().catch((error: unknown) => {
      console.error("Could not read today's visits", error);
      return [];
    });
    if (signOuts !== this.profiles.signOuts) return;
    const visits = this.visits.expirePins(rows).filter((visit) => visit.pinExpired !== 'true' && !isMissed(visit));
    this.today.set(visits.map(todayCard));
  }
}

/** More than half an hour late, a visit without a PIN or badge gets none any more. */
const isMissed = (visit: LocatedVisit): boolean => !visit.badgeGeneratedOn && findDateDifference(visit) < -30;
