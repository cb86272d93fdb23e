/*
 * Shows the badging events of one location as a paged list that can be narrowed by status and by
 * days. Location, status and days are signals, and `load` reads them when the list asks for rows,
 * so a change reaches the list only through the reload that follows it. Entering the page
 * refreshes the rows of a known location, or first settles on a default one. The location picker,
 * the filter sheet and the modals for dates and details open through one shared `once`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { addIcons } from 'ionicons';
import { idCardOutline, options } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { markup } from '../../core/localization/escape-html';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { DayRange, lastDays } from '../../core/time/day-range';
import { singly } from '../../core/time/turns';
import { ActionSheets, SheetOption } from '../../core/ui/overlays/action-sheets';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { pageAnswer, PageAnswer, PagedList, PageStart } from '../../kit/paged-list/paged-list';
import {
  badgingDate,
  BadgingHistoryRecord,
  badgingHistoryQuery,
  BadgingStatus,
  badgingStatus,
  badgingStatuses,
  hasDetails,
  PAGE_SIZE,
  repOf,
} from '../badging-events';
import { BadgingReport } from '../badging-report';
import { Checkpoint } from '../checkpoint/checkpoint';
import type { BadgingFilter } from '../date-range-filter/badging-history-date-range-filter-modal';
import { BadgingLocation, defaultLocation } from '../location-picker/badging-location';
import { LocationPicker } from '../location-picker/location-picker';
import { RepDetails } from '../rep-details/rep-details';

/**
 * The import runs when this function is called, so the details page is not loaded together with
 * this one.
 */
const detailsPage: LazyPage = () =>
  import('../badging-history-details/badging-history-details.page').then((m) => m.BadgingHistoryDetailsPage);
const dateRangeFilter: LazyPage = () =>
  import('../date-range-filter/badging-history-date-range-filter-modal').then(
    (m) => m.BadgingHistoryDateRangeFilterModal,
  );

/** The home page of hospital staff: who signed in at their location, and with what result. */
@Component({
  selector: 'app-badging-history',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    ToolbarComponent,
  ],
  templateUrl: './badging-history.page.html',
  styleUrl: './badging-history.page.scss',
})
export class BadgingHistoryPage {
  private readonly report = inject(BadgingReport);
  private readonly checkpoint = inject(Checkpoint);
  private readonly locations = inject(LocationPicker);
  private readonly repDetails = inject(RepDetails);
  private readonly profiles = inject(LoginProfileService);
  private readonly sheets = inject(ActionSheets);
  private readonly modals = inject(Modals);
  private readonly texts = inject(LocalizationService);

  /** Undefined until the user has a default location or has picked one. */
  private readonly location = signal<BadgingLocation | undefined>(undefined);
  /**
   * Clearing the filter sets this back to 'ALL'.
   */
  private readonly status = signal<BadgingStatus>('ALL');
  /**
   * Undefined until the user picks days, and again when the page is entered on a later day. The list then shows yesterday
   * and today, whatever day it is.
   */
  private readonly days = signal<DayRange | undefined>(undefined);
  /** The day on which the user picked them. */
  private pickedOn = '';
  /**
   * The list keeps this one callback for good. It needs no rebuilding when a filter changes,
   * because `load` looks up the filters on each call.
   */
  protected readonly list = new PagedList(PAGE_SIZE, (at) => this.load(at));

  /**
   * Stands in with "all locations" until a location is set, so that the picker, the request and
   * the empty message have one to work with.
   */
  protected readonly selectedBadgingLocation = computed(() => this.location() ?? this.allLocations());
  /** The message for an empty list, as HTML. */
  protected readonly noEvents = computed(() => {
    const status = badgingStatus(this.status());
    const events = status ? markup`<b>${this.texts.getValue(status.text)}</b> badge` : 'events';
    const place = markup`<b>${this.selectedBadgingLocation().id}</b>`;
    return `There are no ${events} to display for ${place}. Please adjust the filter and try again.`;
  });

  /**
   * An Angular template sees only members of its class, so the imported functions are repeated
   * here.
   */
  protected readonly badgingStatus = badgingStatus;
  protected readonly badgingDate = badgingDate;
  protected readonly hasDetails = hasDetails;
  /**
   * One instance serves the whole page, because the picker, the sheet and the modals have to share
   * it.
   */
  private readonly once = singly();

  constructor() {
    // `ion-icon` finds these icons by name only after they are registered.
    addIcons({ idCardOutline, options });
    inject(AnalyticsService).trackPageView('Provider/Badging History');
    whenEntered(() => void this.enter());
  }

  /**
   * The reload is not awaited, so the refresher closes at once and not when the rows arrive.
   */
  protected doRefresh(refresher: HTMLIonRefresherElement): void {
    void this.list.reload();
    void refresher.complete();
  }

  /**
   * If nothing is picked, the location stays and the list is not reloaded.
   */
  protected async presentBadgingHistoryLocationFilterModal(): Promise<void> {
    const picked = await this.once(() => this.locations.pick(this.selectedBadgingLocation()));
    if (picked) await this.show(picked);
  }

  protected async presentBadgingHistoryFilterActionSheet(): Promise<void> {
    // 'days' is not a status but a command to open the date filter, hence the wider type of the
    // options.
    const choices: SheetOption<BadgingStatus | 'days'>[] = [
      ...badgingStatuses.map(({ text, value }) => ({ text: this.texts.getValue(text), value })),
      { text: this.text('filterActionDateRange'), value: 'days' },
      { text: this.text('filterActionClearFilter'), value: 'ALL', role: 'destructive' },
    ];
    const choice = await this.once(() => this.sheets.choose(this.texts.getValue('accounts.label.filterBy'), choices));
    // Choosing 'ALL' also drops the picked days, while another status keeps them. With 20 to 25
    // February picked, a change of status still lists those six days, but 'ALL' returns to
    // yesterday and today. A dismissed sheet changes nothing.
    if (choice === 'days') await this.presentBadgingHistoryDateFilterModal();
    else if (choice) await this.filter(choice, choice === 'ALL' ? undefined : this.days());
  }

  protected presentRepDetailsModal(event: BadgingHistoryRecord): void {
    void this.repDetails.open(repOf(event));
  }

  protected presentBadgingHistoryDetailsModal(badgingHistoryDetails: BadgingHistoryRecord): void {
    void this.once(() => this.modals.open(detailsPage, { badgingHistoryDetails }));
  }

  private async presentBadgingHistoryDateFilterModal(): Promise<void> {
    // Keep this very object until the modal closes, because the check below compares by identity.
    // If the default range comes back untouched, `days` stays undefined and goes on moving with
    // the calendar. Storing the default instead would freeze it, for example at 1 to 2 March.
    const selectedBadgingHistoryDateRange = this.days() ?? lastDays(1);
    const inputs = { selectedBadgingHistoryDateRange, selectedBadgingStatus: this.status() };
    const filter = await this.once(() => this.modals.open<BadgingFilter>(dateRangeFilter, inputs));
    if (!filter) return;
    const { selectedBadgingHistoryDateRange: days, selectedBadgingStatus = 'ALL' } = filter;
    // If the same object comes back, the user has not changed the days.
    await this.filter(selectedBadgingStatus, days === selectedBadgingHistoryDateRange ? this.days() : days);
  }

  /**
   * Runs each time the page is entered and does nothing while the profile has no user ID. With a
   * location already set, it only refreshes the rows. Otherwise it has to find a location first.
   */
  private async enter(): Promise<void> {
    const profile = this.profiles.getLoginUserProfile();
    if (!profile.userId) return;
    // The app may stay open overnight, and the page doesn't say which days it shows.
    const isOutdated = !!this.days() && this.pickedOn !== isoDay(new Date());
    // This has to come before the reload, since `load` reads the signal. Days picked on 1 March
    // survive another visit on 1 March, but are dropped on the first visit on 2 March.
    if (isOutdated) this.days.set(undefined);
    // The user has not asked for a reload, so no loader covers the rows. Those of other days go at once.
    if (this.location()) return this.list.reload(isOutdated, !isOutdated && !!this.list.rows().length);
    // A default location in the profile is used without asking. If the user is asked and gives
    // none, the location stays undefined, nothing is loaded, and the next visit asks again.
    const place = profile.defaultLocationOid
      ? defaultLocation(profile)
      : await this.locations.askForDefault('badgingHistory.label.badgingHistoryMessage');
    if (place) await this.show(place);
  }

  /**
   * Sets the location before the reload, which would otherwise request the events of the previous
   * one. Status and days stay as they are.
   */
  private async show(location: BadgingLocation): Promise<void> {
    this.location.set(location);
    await this.list.reload(true);
  }

  private async filter(status: BadgingStatus, days: DayRange | undefined): Promise<void> {
    this.status.set(status);
    // Compare before `days` is overwritten, or the two would always be equal. A mere change of
    // status keeps the old date: if days are picked on 1 March and the status is changed after
    // midnight, the next visit still drops those days.
    if (days !== this.days()) this.pickedOn = isoDay(new Date());
    this.days.set(days);
    await this.list.reload(true);
  }

  private async load({ startIndex, isFirst, quiet }: PageStart): Promise<PageAnswer<BadgingHistoryRecord>> {
    const { customerOid = '' } = this.profiles.getLoginUserProfile();
    const { oid: locationOid } = this.selectedBadgingLocation();
    // The filters are read once, before the first request, so all pages of a reload match the same
    // selection even if the user changes it meanwhile.
    const [status, days] = [this.status(), this.days() ?? lastDays(1)];
    const rows: BadgingHistoryRecord[] = [];
    let page: PageAnswer<BadgingHistoryRecord>;
    // One pass is the normal case. A quiet first load repeats until it has as many rows as the
    // list shows, or the total if that is smaller. With 45 rows shown, a total of 60 and pages of
    // 20, it fetches three pages and returns 60 rows. An empty page also ends the loop, which
    // would otherwise repeat the same request.
    do {
      // Advances by the rows received and not by the page size: after 20 rows from index 0, the
      // next request starts at 20.
      const start = startIndex + rows.length;
      const query = badgingHistoryQuery({ customerOid, locationOid, days, status, startIndex: start, dir: 'asc' });
      page = pageAnswer(await this.report.load(query, { quiet }));
      // Once is enough for all pages of a reload.
      if (page && !rows.length) void this.checkpoint.refreshStatus();
      // If the first page fails, its answer is passed on as it is. If a later one fails, the rows
      // so far are discarded and the result is undefined: part of the list must not pass for all
      // of it, and 'refused' could be read as "no events".
      if (!page || page === 'refused') return rows.length ? undefined : page;
      rows.push(...page.rows);
      // A quiet reload brings all pages that the list has, or the user would lose the place where they were reading.
    } while (isFirst && quiet && page.rows.length && rows.length < Math.min(page.total, this.list.rows().length));
    return { rows, total: page.total };
  }

  /**
   * The text serves as ID too, because the message for an empty list shows the ID of the location.
   */
  private allLocations(): BadgingLocation {
    const text = this.text('allLocations');
    return { oid: '', id: text, name: text };
  }

  private text(name: string): string {
    return this.texts.getValue(`badgingHistory.label.${name}`);
  }
}
