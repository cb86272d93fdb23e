/*
 * Shows a searchable list of appointment rows and leads from a row to its editor, its invitees or
 * its deletion. Each entry to the page runs `enter`, which looks at the records handed over by the
 * previous page and decides whether to filter, to keep the rows or to start again with the next
 * few days. Other pages are opened through `Arrivals`, and their results come back the same way,
 * as the records of a later entry. Modals and questions are awaited in place instead, and the list
 * is loaded again only if they led to a change or may have.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFabList } from '@ionic/angular/ion-fab-list';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addDays } from 'date-fns/addDays';
import { addIcons } from 'ionicons';
import { add, calendarOutline, chevronUp, funnel, funnelOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { isoDay } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets, SheetOption } from '../../core/ui/overlays/action-sheets';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { RepDetailsReturn } from '../../documents/selected-rep-details';
import { OpensListDirective } from '../../kit/opens-list.directive';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { SearchToolbarComponent } from '../../kit/search-toolbar/search-toolbar.component';
import { BeforeDirective, closeRow, SwipedRowsComponent } from '../../kit/swiped-rows/swiped-rows.component';
import { AppointmentSummary, firstRep, firstVendor, isOpenable, isSeries, vendorNames } from '../appointment-summary';
import { appointmentTime } from '../appointment-time';
import { Appointments, ownAppointments } from '../appointments';
import type { AppointmentArrival } from '../create-appointment/appointment-draft';
import { RepLookup } from '../rep-lookup';
import { Criteria, SearchedList } from '../searched-list';
import { SeriesQuestion } from '../series-question';

/**
 * The import runs when this function is called, so the modal's code need not be loaded together
 * with the page.
 */
const inviteesPage: LazyPage = () =>
  import('../appointment-rep/appointment-rep.modal').then((m) => m.AppointmentRepModal);

/** The records that other pages hand over when they lead back here. */
interface AppointmentsArrival extends RepDetailsReturn {
  /** The list keeps its rows. */
  isRefresh: boolean;
  /** The conditions from the filter page. */
  searchAppointment: Criteria;
}

/** How long the server may take to show a change in its report, in milliseconds. */
const SETTLING = 2000;

/** The page where hospital staff see, change and delete appointments. */
@Component({
  selector: 'app-appointments',
  imports: [
    BeforeDirective,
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
    SwipedRowsComponent,
    ToolbarComponent,
  ],
  templateUrl: './appointments.page.html',
  styleUrl: '../card.scss',
})
export class AppointmentsPage {
  private readonly appointments = inject(Appointments);
  private readonly reps = inject(RepLookup);
  private readonly series = inject(SeriesQuestion);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly sheets = inject(ActionSheets);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  protected readonly list = new SearchedList<AppointmentSummary>((criteria, at) =>
    this.appointments.getReport(criteria, at),
  );

  /**
   * The template can only reach members of the class, so the imported functions are repeated here.
   */
  protected readonly firstRep = firstRep;
  protected readonly firstVendor = firstVendor;
  protected readonly vendorNames = vendorNames;
  protected readonly isOpenable = isOpenable;
  protected readonly appointmentTime = appointmentTime;
  /**
   * True from the first entry on. Before that there are no rows to keep, so `isRefresh` alone must
   * not stop the first load.
   */
  private isBegun = false;
  /**
   * One instance is shared by the sheet, the questions and the modals of this page. Where one step
   * follows another, the first call is awaited before the next is made; they are not nested.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ add, calendarOutline, chevronUp, funnel, funnelOutline });
    inject(AnalyticsService).trackPageView('Provider/Appointments');
    // The first load comes from here too: nothing else in the constructor fills the list.
    whenEntered(() => this.enter());
  }

  /**
   * Offers what the row's flags permit, then acts on the choice. A flag has to be exactly true, so
   * a missing one hides its option. Closing the sheet without a choice matches none of the three
   * cases and does nothing.
   */
  protected async appointmentActionsheet(appointment: AppointmentSummary): Promise<void> {
    const options: SheetOption<'view' | 'edit' | 'delete'>[] = [{ text: 'View Appointment', value: 'view' }];
    if (appointment.isEditable === true) options.push({ text: 'Edit Appointment', value: 'edit' });
    if (appointment.isDeletable === true) {
      options.push({ text: 'Delete Appointment', value: 'delete', role: 'destructive' });
    }
    const time = appointmentTime(appointment.startTime, appointment.endTime);
    const choice = await this.once(() => this.sheets.choose(time, options));
    if (choice === 'view') this.viewAppointments(appointment);
    // Editing is not wrapped in `once` like deleting, because `editAppointments` uses it itself
    // for its question.
    if (choice === 'edit') await this.editAppointments(appointment);
    if (choice === 'delete') await this.once(() => this.deleteAnyAppointment(appointment));
  }

  protected viewAppointments(appointment: AppointmentSummary, row?: HTMLElement): void {
    if (row) closeRow(row);
    // This blank `parentOid` must come after the spread below, or the one from `arrivalOf` would
    // win for an appointment outside a series.
    const parentOid = isSeries(appointment) ? appointment.parentOid : '';
    this.openEditor({ ...arrivalOf(appointment), parentOid, formType: 'view', isEditable: appointment.isEditable });
  }

  protected async editAppointments(appointment: AppointmentSummary, row?: HTMLElement): Promise<void> {
    if (row) closeRow(row);
    // Checked here as well as in the action sheet, so that a call made straight from a row follows
    // the same rule.
    if (appointment.isEditable !== true) return;
    // Only a series needs the question. If the user gives no answer, the type is undefined and the
    // editor stays closed.
    const actionEditType = isSeries(appointment) ? await this.once(() => this.series.ask('edit')) : 'oneTime';
    if (actionEditType) this.openEditor({ ...arrivalOf(appointment), formType: 'edit', actionEditType });
  }

  protected addAppointment(): void {
    this.openEditor({ isBack: true });
  }

  protected presentAppointmentFilterModal(): void {
    // The filter page receives the conditions now in use, and hands its own back as
    // `searchAppointment`, which `enter` picks up.
    const records = { searchAppointment: this.list.criteria() };
    void this.arrivals.open('/provider-menu/search-appointments', records);
  }

  protected presentRepDetailsModal({ repDetails }: AppointmentSummary): void {
    // An appointment may come without a list or with an empty one; `rep` is then undefined and
    // nothing opens.
    const [rep] = repDetails ?? [];
    if (rep && isOpenable(rep)) void this.once(() => this.reps.open(rep.vendorRepOid));
  }

  protected async openRepsModal(appointmentDetails: AppointmentSummary): Promise<void> {
    // Has to be taken before the modal opens, since it marks the place that `isHere` later
    // compares with. If the user was signed out meanwhile, no reload is sent.
    const isHere = this.arrivals.stay();
    // The modal writes to this signal rather than returning a result, so a change is noticed
    // however the modal was closed.
    const isOutdated = signal(false);
    await this.once(() => this.modals.open(inviteesPage, { appointmentDetails, isOutdated }));
    if (isOutdated() && isHere()) await this.list.pages.reload();
  }

  protected openCompanyModal(appointment: AppointmentSummary): void {
    // Without `appointmentDetails` the modal has no representatives to list, just these names.
    void this.once(() => this.modals.open(inviteesPage, { companyInfo: vendorNames(appointment) }));
  }

  /**
   * New conditions come first, even if `isRefresh` is set too. Otherwise the list starts again,
   * unless it was asked to keep its rows and has been started before. For example, `isRefresh` on
   * the very first entry still loads the next few days.
   */
  private enter(): void {
    const arrival = this.arrivals.take<AppointmentsArrival>() ?? {};
    // Independent of what happens to the list: the details can open again while the rows are
    // loading.
    this.reps.reopen(arrival);
    if (arrival.searchAppointment) void this.list.filter(arrival.searchAppointment);
    else if (!arrival.isRefresh || !this.isBegun) this.begin();
    this.isBegun = true;
  }

  private begin(): void {
    // Cleared before loading, so that an old search text doesn't remain beside the default range.
    this.list.text.set('');
    void this.list.show(soon());
  }

  private openEditor(records: AppointmentArrival): void {
    const returnUrl = this.arrivals.url();
    // `returnUrl` stands last, so it replaces one that `records` might contain.
    void this.arrivals.open('/provider-menu/create-appointment/1', { ...records, returnUrl });
  }

  private async deleteAnyAppointment(appointment: AppointmentSummary): Promise<void> {
    // Both ways give undefined if the user backs out, and the next line then stops before a
    // request is sent.
    const scope = isSeries(appointment) ? await this.series.ask('delete') : await this.confirmDelete();
    if (!scope || !(await this.appointments.deleteAppointment(appointment, scope))) return;
    // The report may still contain the deleted appointment for a while, hence the wait of 2000 ms
    // that is passed along. The list returns to the next few days, whatever filter it had.
    await this.ui.whileLoading(() => this.list.show(soon(), wait(SETTLING)), 'Loading Appointments...');
  }

  private confirmDelete(): Promise<'oneTime' | undefined> {
    const header = this.texts.getValue('appointments.label.confirmation');
    const message = this.texts.getValue('appointments.label.confirmationAppointmenttDelete');
    // The values are the results of the buttons: OK gives the scope of a single appointment, and
    // cancel gives none.
    return this.questions.ask({ header, message }, { 'common.cancel': undefined, 'common.ok': 'oneTime' });
  }
}

/** Selects the user's own appointments of today and the next three days. */
function soon(): Criteria {
  // Read at each call, so a page left open past midnight moves its range on. On 30 January the
  // range ends on 2 February.
  const today = new Date();
  return ownAppointments(isoDay(today), isoDay(addDays(today, 3)));
}

/**
 * Turns a row into the records that the editor expects. The dates are the full start and end
 * stamps of this row, so for a series they tell which occurrence was picked.
 */
const arrivalOf = ({ oid, parentOid, recurring, startTime, endTime }: AppointmentSummary): AppointmentArrival => ({
  appointmentOid: oid,
  parentOid,
  isRecurring: recurring,
  startDate: startTime,
  endDate: endTime,
});
