import { computed, inject, linkedSignal, Service, signal } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { isoDay } from '../core/time/date-formats';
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
  /** The reason if there are no accounts. */
  detail?: string;
}

/** The accounts of one filter, or a message instead. */
interface Loaded {
  /** Undefined until the accounts have been loaded once. */
  accounts?: readonly RepAccount[];
  /** The day on which the server last sent them. */
  day?: string;
  /** The number of the request that brought them. */
  request?: number;
  /** The message instead of a list, as HTML. */
  message: string;
}

/** The representative's accounts for the selected filter, and today's visits. */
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

  /** When this changes, because the user signs out or another one signs in, the accounts and visits are forgotten. */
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
  /** Undefined until the filter's accounts have been loaded. */
  readonly accountList = computed(() => this.selected()?.accounts);
  /** Why there is no list, as HTML. */
  readonly serviceConfigErrors = computed(() => this.selected()?.message ?? '');
  readonly todayVisits = this.today.asReadonly();

  private requests = 0;

  constructor() {
    // Visits also change on other pages, and when the user signs in or out at a facility.
    this.events.subscribe('user:geoLocationUpdate', () => void this.readTodayVisits());
  }

  /**
   * Loads a filter's accounts, and reads today's visits again. The filter's previous list stays until the new one
   * arrives. If the user has not asked for it (`isAskedFor`), errors are not shown and no loader covers the rows, as
   * the user may need a PIN at once. An empty page has a loader, unless the user may be on another page (`isInView`): then
   * its message stays until the answer arrives. Resolves with whether there are any accounts.
   */
  async getMyAccountsList(filter: AccountFilter, isAskedFor = true, isInView = true): Promise<boolean> {
    const { type, headerName, query, loadingMessage } = filter;
    this.selectedAccountFilter.set(filter);
    if (isInView) this.keep(type, { message: '' });
    void this.visits.removePastVisits();
    const isHere = this.arrivals.stay();
    await this.readTodayVisits();

    const oid = this.userOid();
    if (!oid) return false;
    const data = `${oid}/accounts?page=0&size=500&${query}`;
    const { GET_REGISTERED_ACCOUNTS } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const entry = { ...GET_REGISTERED_ACCOUNTS, loadingMessage, quiet: !isAskedFor };
    this.analytics.trackRequestEvent('Accounts_Get_Registered_Accounts', { data });
    const request = ++this.requests;
    const ask = () => this.http.call<AccountsReply | null>(entry, data);
    const isBare = isInView && !this.accountList()?.length && !this.today().length;
    const answer = await (isBare ? this.ui.whileLoading(ask, loadingMessage) : ask());
    if (answer.end === 'signedOut') return false;
    // On a weak signal, an older answer may arrive after a newer list.
    const latest = this.loaded()[type];
    if ((latest?.request ?? 0) > request) return !!latest?.accounts?.length;

    const none = `You have no <b>${headerName}</b>`;
    const unknown = `Please reload to see the <b>${headerName}</b>`;
    if (answer.end !== 'answered') {
      if (answer.end === 'refused') this.keep(type, { accounts: undefined, message: none });
      else if (!latest?.accounts?.length) this.keep(type, { accounts: undefined, message: unknown });
      return false;
    }
    void this.paidUser.getUserProfile(isHere);
    const { accountsList, detail } = answer.value ?? {};
    const accounts = filteredAccounts(accountsList ?? [], type);
    const isKnown = !!(accountsList || detail);
    const origin = isKnown ? { day: isoDay(new Date()), request } : { day: undefined };
    this.keep(type, { accounts, ...origin, message: accounts.length ? '' : isKnown ? none : unknown });
    if (accountsList) this.pricing.accountCount$.next(accounts.length);
    return accounts.length > 0;
  }

  /** Reloads the list when the user has not asked for it. */
  reloadCurrentService(): Promise<boolean> {
    return this.getMyAccountsList(this.selectedAccountFilter(), false);
  }

  /**
   * Reloads the list if it is not from today. A phone keeps the app open for days, and an account may have lost its good
   * standing meanwhile. The user notices nothing, whatever page they are on.
   */
  async reloadOutdated(): Promise<void> {
    const loaded = this.selected();
    if (!loaded || loaded.day === isoDay(new Date())) return;
    await this.getMyAccountsList(this.selectedAccountFilter(), false, false);
  }

  /** Called after a change to a visit. Reloads the accounts if they are open, else opens the page. */
  async reloadOrOpen(url: '/supplier-menu/accounts' | '/supplier-menu/badging'): Promise<void> {
    // The user may have signed out meanwhile.
    if (!this.userOid()) return;
    if (this.arrivals.url().split('?')[0] === '/supplier-menu/accounts') {
      void this.reloadCurrentService();
      return;
    }
    await this.openPage(url);
  }

  /** Opens the page even if the accounts are in view. The menu marks its entry. */
  async openPage(url: '/supplier-menu/accounts' | '/supplier-menu/badging'): Promise<void> {
    if (url === '/supplier-menu/badging') this.events.publish('user:selectbadgingPage');
    // Any record, even an empty one, makes the accounts page forget the reminder that has opened it.
    await this.arrivals.open(url, {}, 'root');
  }

  /** Updates what is known of a filter. Members that `news` leaves out stay as they are. */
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

/** A visit that is more than half an hour late can no longer get a PIN or badge. */
const isMissed = (visit: LocatedVisit): boolean => !visit.badgeGeneratedOn && findDateDifference(visit) < -30;
