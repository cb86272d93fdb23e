/*
 * Lists representatives' requests and lets staff select some to accept, decline or edit. Each
 * visit runs through enter, which applies a filter that was handed over or, as long as there has
 * been none, starts again with the status "PEND". Loading clears the selection and asks for the
 * permission first, unless it is already granted. The decisions themselves are made by
 * RequestDecisions; if one reports success, the list is loaded again after a short wait.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFabList } from '@ionic/angular/ion-fab-list';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  calendarOutline,
  checkmark,
  chevronUp,
  close,
  closeCircle,
  funnel,
  funnelOutline,
  pencil,
  repeat,
  warning,
} from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { RepDetailsReturn } from '../../documents/selected-rep-details';
import { OpensListDirective } from '../../kit/opens-list.directive';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { PageAnswer, PageStart } from '../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { SearchToolbarComponent } from '../../kit/search-toolbar/search-toolbar.component';
import { AppointmentRequestRecord, AppointmentRequests } from '../appointment-requests';
import { appointmentTime } from '../appointment-time';
import type { AppointmentArrival } from '../create-appointment/appointment-draft';
import { RepLookup } from '../rep-lookup';
import { Criteria, SearchedList } from '../searched-list';
import { RequestDecisions } from './request-decisions';
import { isSelectable, requestStatuses, troubleWith } from './request-rules';

/**
 * Imported when first opened, so the code of the modal need not load along with the list.
 */
const detailsPage: LazyPage = () => import('./appointment-details.page').then((m) => m.AppointmentDetailsPage);

/** How long the server may take to show a decision in its list, in milliseconds. */
const SETTLING = 500;

/** The page where hospital staff accept, decline or edit representatives' requests for appointments. */
@Component({
  selector: 'app-manage-appointments',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonFabList,
    IonIcon,
    L10nPipe,
    MoreRowsComponent,
    NoRowsComponent,
    OpensListDirective,
    RefresherComponent,
    SearchToolbarComponent,
    ToolbarComponent,
  ],
  templateUrl: './manage-appointments.page.html',
  styleUrls: ['../card.scss', './manage-appointments.page.scss'],
})
export class ManageAppointmentsPage {
  private readonly requests = inject(AppointmentRequests);
  private readonly decisions = inject(RequestDecisions);
  private readonly reps = inject(RepLookup);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /**
   * Undefined while the template shows no such button, which is why openActions checks it.
   */
  private readonly actions = viewChild(IonFab);

  protected readonly list = new SearchedList<AppointmentRequestRecord>((criteria, at) => this.load(criteria, at));
  /** In the order in which the user selected them. */
  protected readonly selected = signal<readonly AppointmentRequestRecord[]>([]);

  protected readonly isSelectable = isSelectable;
  protected readonly troubleWith = troubleWith;
  protected readonly appointmentTime = appointmentTime;
  /**
   * Once granted, the permission holds for further pages and filters. A visit without any filter
   * withdraws it, so that the server is asked again.
   */
  private isPermitted = false;
  /**
   * Set by the first filter and not reset after that, so later visits without new criteria keep
   * the list as it is.
   */
  private hasFilter = false;
  /**
   * Kept in this instance only, so the hint returns when the page is created anew.
   */
  private isShowAction = true;
  private readonly once = singly();

  constructor() {
    addIcons({
      calendarOutline,
      checkmark,
      chevronUp,
      close,
      closeCircle,
      funnel,
      funnelOutline,
      pencil,
      repeat,
      warning,
    });
    inject(AnalyticsService).trackPageView('Provider/Manage Appointments');
    // The constructor runs once, but the page can be entered many times, so whatever depends on
    // the visit belongs in enter.
    whenEntered(() => this.enter());
  }

  /**
   * Gives undefined for a status that is not among the known ones.
   */
  protected statusOf({ requestStatus }: AppointmentRequestRecord) {
    return requestStatuses.find(({ value }) => value === requestStatus);
  }

  protected selectData(request: AppointmentRequestRecord): void {
    // Toggles the request by id. With 1 and 2 selected, tapping 2 leaves [1], which is shorter
    // than before, so 2 was selected and is now removed. Tapping 3 leaves both, so 3 is added at
    // the end.
    const others = this.selected().filter(({ id }) => id !== request.id);
    const isSelected = others.length < this.selected().length;
    this.selected.set(isSelected ? others : [...others, request]);
    // A single selected request can result from adding the first or from removing the second last;
    // both open the actions.
    if (this.selected().length !== 1) return;
    this.openActions(true);
    if (this.isShowAction) this.presentPopupWithOptions();
  }

  protected presentAppointmentRequestFilterModal(): void {
    // The key is the record name of SearchAppointmentRequestsPage, which fills its fields from
    // these criteria.
    const records = { searchAppointmentRequests: this.list.criteria() };
    void this.arrivals.open('/provider-menu/search-appointment-requests', records);
  }

  protected accept(): Promise<void> {
    return this.decide((selected) => this.decisions.accept(selected));
  }
  protected decline(): Promise<void> {
    return this.decide((selected) => this.decisions.decline(selected));
  }

  protected editAppointment(): void {
    // Edits only the request that was selected first; without a selection, nothing happens.
    const [request] = this.selected();
    if (!request) return;
    const records: AppointmentArrival = {
      apptReqOids: request.requestOid,
      isRecurring: request.isReccurAppointment,
      formType: 'edit',
      actionEditType: 'manageAppointment',
      startDate: request.startTime,
      endDate: request.toBeExpiredDate,
      returnUrl: this.arrivals.url(),
    };
    void this.arrivals.open('/provider-menu/create-appointment/1', records);
  }

  protected openAppointmentDetails(appointmentDetails: AppointmentRequestRecord): void {
    void this.once(() => this.modals.open(detailsPage, { appointmentDetails }));
  }

  protected presentRepDetailsModal({ repDetailURL, vendorRepOid }: AppointmentRequestRecord): void {
    if (repDetailURL !== '') void this.once(() => this.reps.open(vendorRepOid));
  }

  protected showOverdue(): void {
    this.ui.showAlert(this.texts.getValue('appointments.errorMessage.createAppointment'), 'common.OK');
  }

  private enter(): void {
    // A visit may bring nothing at all; the empty object lets the checks below work regardless.
    const arrival = this.arrivals.take<RepDetailsReturn & { searchAppointmentRequests: Criteria }>() ?? {};
    this.reps.reopen(arrival);
    if (arrival.searchAppointmentRequests) {
      this.hasFilter = true;
      void this.list.filter(arrival.searchAppointmentRequests);
    } else if (!this.hasFilter) {
      // Must come before the list is shown, because load reads it to decide whether to ask for the
      // permission again.
      this.isPermitted = false;
      // Emptied along with the searchString in the criteria, so that the two agree.
      this.list.text.set('');
      void this.list.show({ searchString: '', requestStatus: 'PEND' });
    }
  }

  /**
   * Clears the selection and closes the actions before any request, so that no decision can be
   * made on rows that are about to be replaced.
   */
  private async load(criteria: Criteria, at: PageStart): Promise<PageAnswer<AppointmentRequestRecord>> {
    this.selected.set([]);
    this.openActions(false);
    if (this.isPermitted) return this.requests.getRequests(criteria, at);
    return this.ui.whileLoading(async () => {
      const status = await this.requests.getPermissionStatus();
      // Without an answer about the permission, the result is undefined, which the page shows as
      // not loaded, with a button to try again. An answer such as "Denied" gives an empty list
      // instead, and the requests are not fetched.
      if (status !== 'Ok') return status === undefined ? undefined : { rows: [], total: 0 };
      // Set only after "Ok", so that a load after a failure asks for the permission again.
      this.isPermitted = true;
      return this.requests.getRequests(criteria, at);
    }, 'Loading Manage Appointments...');
  }

  /**
   * The second button's handler returns undefined on purpose of `void`: in Ionic, a handler that
   * returns false would keep the alert open.
   */
  private presentPopupWithOptions(): void {
    this.ui.showConfirmAlert({
      header: this.texts.getValue('common.alert'),
      message:
        'Click the button in the lower right corner of the screen to accept, decline or edit appointment requests.',
      buttons: ['Ok', { text: "Don't show again", handler: () => void (this.isShowAction = false) }],
    });
  }

  private openActions(isOpen: boolean): void {
    const actions = this.actions();
    if (actions) actions.activated = isOpen;
  }

  /**
   * Runs a decision on the current selection. The function passed in resolves to true if the list
   * has to be loaded again.
   */
  private async decide(how: (selected: readonly AppointmentRequestRecord[]) => Promise<boolean>): Promise<void> {
    await this.once(async () => {
      // On false, nothing is reloaded, so the selection stays for another try.
      if (!(await how(this.selected()))) return;
      // Loading at once could still bring the requests with their former status.
      await wait(SETTLING);
      this.list.text.set('');
      // Keeps the filter but drops the search text: a list with status "PEND" and the text "north"
      // comes back with all of status "PEND". The load also clears the selection.
      await this.list.show({ ...this.list.criteria(), searchString: '' });
    });
  }
}
