/*
 * Shows the accounts and visits held by `AccountsProvider` and passes taps on to the services that
 * act on them. The provider owns the list, the visits, the filter and the error text; the page
 * itself keeps a reminder record and a guard against double taps. The constructor resets the
 * filter, stores that the start is complete and asks for permissions. After that, `enter` takes
 * over any handed records before it calls `load`, because `load` reads the reminder that `enter`
 * has stored.
 */
import { Component, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFabList } from '@ionic/angular/ion-fab-list';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, chevronUp, funnel, funnelOutline, medkitOutline, search } from 'ionicons/icons';
import { AccountsProvider } from '../../badging/accounts-provider';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { TodayBadgeEntry } from '../../badging/today-card';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { StorageService } from '../../core/storage/storage.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { OpensListDirective } from '../../kit/opens-list.directive';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { LocalNotificationRecord, LocalNotifications } from '../../platform/local-notifications';
import { accountFilters, RepAccount } from '../../session/registration/rep-account';
import { AccountActions } from '../account-actions';
import { AccountSectionsComponent } from '../account-sections/account-sections.component';
import { VisitInfo } from '../visit-info';
import { VisitRecheck } from '../visit-recheck';

/** The records that other pages and notifications hand over. The list loads each time, also without `refreshPage`. */
interface AccountsArrival {
  /** A notification that was tapped before the user signed in. */
  notification: LocalNotificationRecord;
  /** A tapped reminder. Its visit is to be checked again. */
  notificationCheckComplianceStatus: LocalNotificationRecord;
}

/**
 * The import sits inside a function, so the code of the search is fetched when the function is
 * called and not together with this page.
 */
const searchPage: LazyPage = () =>
  import('../account-search/account-search.component').then((m) => m.AccountSearchComponent);

/** A paying representative's home page: their accounts and today's visits. Opening it completes the app's start. */
@Component({
  selector: 'app-accounts',
  imports: [
    AccountSectionsComponent,
    EmptyStateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonFabList,
    IonIcon,
    L10nPipe,
    OpensListDirective,
    RefresherComponent,
    ToolbarComponent,
  ],
  templateUrl: './accounts.component.html',
})
export class AccountsComponent {
  private readonly provider = inject(AccountsProvider);
  private readonly actions = inject(AccountActions);
  private readonly recheck = inject(VisitRecheck);
  private readonly viewer = inject(BadgeViewer);
  private readonly visitInfo = inject(VisitInfo);
  private readonly fences = inject(GeofenceProvider);
  private readonly notifications = inject(NotificationProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly sheets = inject(ActionSheets);
  private readonly modals = inject(Modals);
  private readonly texts = inject(LocalizationService);

  private readonly content = viewChild.required(IonContent);

  /**
   * This is the provider's own signal and not a copy. Setting it here also changes the filter that
   * the search and the account sections read.
   */
  protected readonly filter = this.provider.selectedAccountFilter;
  protected readonly accounts = this.provider.accountList;
  protected readonly visits = this.provider.todayVisits;
  protected readonly message = this.provider.serviceConfigErrors;

  /**
   * Kept after a check, so a later entry that hands over nothing repeats the check for the same
   * visit.
   */
  private notificationCheckComplianceStatus: LocalNotificationRecord | undefined;
  /**
   * The filter sheet, the search and the PIN share this one guard, so a tap for one of them starts
   * nothing while another is still running.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ add, chevronUp, funnel, funnelOutline, medkitOutline, search });
    inject(AnalyticsService).trackPageView('Supplier/Accounts');
    // The provider outlives this page, so without the reset a new page could start with the filter
    // of an earlier one.
    this.filter.set(accountFilters[0]);
    this.endStart(inject(StorageService));
    // Ask for one permission after the other.
    const permissions = inject(LocalNotifications);
    // The service is injected above and not in the callback, because `inject` works only while the
    // constructor runs.
    void this.fences.startLocationTracking({ mayAsk: true }).then(() => permissions.requestPermission());
    whenEntered(() => this.enter());
  }

  protected reload(): void {
    // Reads the filter at the time of the call, so a refresh keeps the user's selection.
    void this.provider.getMyAccountsList(this.filter());
  }

  protected async presentAccountFilterActionSheet(): Promise<void> {
    // Each option carries the whole filter object as its value, so the choice can go to the
    // provider without a lookup.
    const filters = accountFilters.map((filter) => ({ text: filter.headerName, value: filter }));
    const header = this.texts.getValue('accounts.label.filterBy');
    const filter = await this.once(() => this.sheets.choose(header, filters));
    // There is no filter if the sheet was closed without a choice. The list and its scroll
    // position then stay as they are.
    if (!filter) return;
    // The filter's previous list may appear at once, and would keep the scroll position.
    void this.content().scrollToTop();
    await this.provider.getMyAccountsList(filter);
  }

  protected goToAddAccount(): void {
    void this.arrivals.open('/add-account', { isFromFab: true });
  }

  protected presentMyAccountsSearchModal(): void {
    void this.once(() => this.modals.open(searchPage, {}));
  }

  protected async openActionSheet(account: RepAccount): Promise<void> {
    // The second argument tells the shared actions which page asks; the search passes 'search'
    // instead.
    const action = await this.actions.choose(account, 'list');
    if (action) await this.actions.carryOut(account, action);
  }

  /** Shows the visit's PIN or badge, or requests one. */
  protected async openVisit(card: TodayBadgeEntry): Promise<void> {
    // A card has a time once its badge has been generated. A card without one still needs a
    // request, which is the other branch.
    if (card.time) {
      // The accounts are loaded again only if the viewer answers with true, and nothing waits for
      // that load.
      if (await this.once(() => this.viewer.viewDynamicPin(card))) void this.provider.reloadCurrentService();
    } else {
      // Not awaited, so the request for the visit goes on even while the user is still being asked
      // for the permission.
      void this.fences.startLocationTracking({ mayAsk: true });
      await this.visitInfo.checkPlanAVisitInterval(card._id, true);
    }
  }

  /** Ends the sign-up, if there was one, and shows a notification that was tapped during the start. */
  private endStart(storage: StorageService): void {
    void storage.setItem('isUnpaidFlow', false);
    // The event follows the write, so a listener that reads the flag finds it set. Published
    // earlier, it could still meet the old value.
    void storage.setItem('appInitCompleted', true).then(() => this.events.publish('CHECK_PENDING_NOTIFICATION'));
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    const handed = this.arrivals.take<AccountsArrival>();
    if (handed) {
      // Assigned even if undefined, so an arrival that brings only a notification ends the checks
      // for an earlier reminder.
      this.notificationCheckComplianceStatus = handed.notificationCheckComplianceStatus;
      if (handed.notification) this.notifications.displayNotification(handed.notification);
    }
    void this.load();
  }

  private async load(): Promise<void> {
    // Taken before the wait, so that `isHere` can tell afterwards whether the user has left in the
    // meantime.
    const isHere = this.arrivals.stay();
    const hasAccounts = await this.provider.reloadCurrentService();
    // Read after the wait, so a reminder that arrived during the load is the one that counts.
    const visitId = this.notificationCheckComplianceStatus?.isReminderId;
    // The check would disturb an open form or PIN. The next load repeats it.
    const isFree = isHere() && !this.modals.isAnyOpen();
    // All three conditions must hold. If the search is open when the accounts arrive, for example,
    // `isFree` is false and the check is skipped, but the record stays for the next entry.
    if (hasAccounts && visitId && isFree) await this.recheck.checkComplianceStatus(visitId);
  }
}
