/*
 * Lets the user view, edit or create an appointment, and saves it. What is entered lives in an
 * `AppointmentDraft` that the page provides and its child components share; the form writes its
 * text fields and checkboxes straight into it. Entering the page loads an arrival into the draft
 * or keeps what is there. Submitting checks the form, then the invitees and the time, and then
 * sends the payload. How the request ends decides whether the page leaves, stays as it is, or
 * turns "Back" into a search for the appointment.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormField, FormRoot, required } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { addCircle, pencil } from 'ionicons/icons';
import { FacilityPickers } from '../../badging/places/facility-pickers';
import { isSet } from '../../badging/stored/tables';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { showMessages } from '../../kit/field-message.directive';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { onBackKey } from '../../kit/on-back-key';
import { TextRowComponent } from '../../kit/text-row/text-row.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { withoutSwipes } from '../../kit/without-swipes';
import { Appointments, ownAppointments } from '../appointments';
import type { GuestList } from '../invite-guests/invite-guests.modal';
import { Criteria } from '../searched-list';
import { SeriesQuestion } from '../series-question';
import { AppointmentArrival, AppointmentDraft } from './appointment-draft';
import { AppointmentTimesComponent } from './appointment-times.component';
import { AppointmentViewComponent } from './appointment-view.component';
import { InviteesComponent } from './invitees.component';

/**
 * The dynamic import loads the modal's code when it is first needed. `GuestList` is imported as a
 * type, so it does not pull that code in early.
 */
const guestPicker: LazyPage = () => import('../invite-guests/invite-guests.modal').then((m) => m.InviteGuestsModal);

/**
 * The target after a successful save and after a lost answer, and the fallback of "Back" when the
 * arrival has no `returnUrl`.
 */
const LIST = '/provider-menu/appointments/1';

/** The page where hospital staff create, view or edit an appointment with representatives and colleagues. */
@Component({
  selector: 'app-create-appointment',
  imports: [
    AppointmentTimesComponent,
    AppointmentViewComponent,
    BackToolbarComponent,
    FormField,
    FormRoot,
    InviteesComponent,
    IonButton,
    IonButtons,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    NotLoadedComponent,
    TextRowComponent,
    ToolbarComponent,
    ValueRowComponent,
  ],
  providers: [AppointmentDraft],
  templateUrl: './create-appointment.page.html',
  styleUrl: './create-appointment.page.scss',
})
export class CreateAppointmentPage {
  /**
   * Provided by this component, so each instance of the page has a draft of its own. The field
   * initializers below already use it, so it must stay above them.
   */
  protected readonly draft = inject(AppointmentDraft);
  private readonly appointments = inject(Appointments);
  private readonly series = inject(SeriesQuestion);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly places = inject(FacilityPickers);
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /** After a lost answer, selects the appointments of the day, to see whether this one was saved. */
  private readonly unclear = signal<Criteria | undefined>(undefined);
  /** The menu button only shows if the page was opened from the menu. After a lost answer, "Back" replaces it. */
  protected readonly hasMenu = computed(
    () => !this.draft.arrival()?.formType && !this.draft.arrival()?.isBack && !this.unclear(),
  );
  /**
   * The arrival's `formType` tells a new appointment from a stored one, but the verb follows the
   * draft's mode. The title therefore changes from "View" to "Edit" when editing starts, without a
   * new arrival.
   */
  protected readonly pageTitle = computed(() => {
    const { formType, isRecurring } = this.draft.arrival() ?? {};
    if (!formType) return 'Create Appointment';
    const verb = this.draft.mode() === 'view' ? 'View' : 'Edit';
    return `${verb} ${isSet(isRecurring) ? 'Recurring' : 'One Time'} Appointment`;
  });
  /**
   * These hold the draft's signals themselves and not their current values, so a change made
   * through a `GuestList` lands in the draft.
   */
  protected readonly guestLists: readonly GuestList[] = [
    { isFrom: 'Staff', invited: this.draft.invitedStaffs },
    { isFrom: 'Reps', invited: this.draft.invitedReps },
  ];

  /**
   * The action runs once the required fields are filled; otherwise `showMessages` is called.
   * Invitees and times are not fields of this form, so `createAppointment` has to check them
   * itself.
   */
  protected readonly createAppointmentForm = form(
    this.draft.entries,
    (path) => {
      required(path.subject);
      required(path.description);
    },
    { submission: { action: () => this.once(() => this.createAppointment()), onInvalid: showMessages } },
  );

  /** Whether the user has stayed since the page was entered last. */
  private isHere = () => true;
  /**
   * Saving, both pickers, the guest list and the series question share this one function. Separate
   * ones would not know of each other.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ addCircle, pencil });
    // A swipe would lead to the next few days.
    withoutSwipes(() => !!this.unclear());
    // The second function ties the key to the toolbar: it is handled while "Back" stands in place
    // of the menu button, including after a lost answer.
    onBackKey(
      () => this.onBackPress(),
      () => !this.hasMenu(),
    );
    whenEntered(() => this.enter());
  }

  protected async presentLocationFilterModal(): Promise<void> {
    const { lists, choices } = this.draft;
    const location = await this.once(() =>
      this.places.pickLocation(async () => {
        // Loading them may have failed before.
        await lists.loadLocations();
        // Read after the loading, since rows taken before it could be out of date.
        const rows = lists.locations();
        return { title: 'geoVisit.label.locations', rows, chosen: choices().location };
      }),
    );
    // Without a result, the draft keeps its former location.
    if (location) this.draft.chooseLocation(location);
  }

  protected async presentDepartmentFilterModal(): Promise<void> {
    const { lists, choices } = this.draft;
    const department = await this.once(() =>
      this.places.pickDepartment(async () => {
        await lists.loadDepartments();
        const rows = lists.departments();
        return { title: 'appointments.label.department', rows, chosen: choices().department };
      }),
    );
    if (department) this.draft.chooseDepartment(department);
  }

  /** The modal changes the list of guests directly, so there is no result to wait for. */
  protected openInviteGuestsModal(guests: GuestList): void {
    void this.once(() => this.modals.open(guestPicker, guests));
  }

  protected removeGuest({ invited }: GuestList, oid: string): void {
    // Builds a new array, because a signal does not notify its readers when the same array is set
    // again. An oid that is not in the list removes nobody.
    invited.update((guests) => guests.filter(({ actorOid }) => actorOid !== oid));
  }

  /**
   * A single appointment needs no question and is edited as 'oneTime'. For a series the user has
   * to choose the scope first, and without an answer the draft stays in its present mode.
   */
  protected async activateEditForm(): Promise<void> {
    const isSeries = isSet(this.draft.arrival()?.isRecurring);
    const scope = isSeries ? await this.once(() => this.series.ask('edit')) : 'oneTime';
    if (scope) this.draft.edit(scope);
  }

  /**
   * A lost answer comes first, even if the arrival names another page to return to: the user needs
   * the list of that day to see whether the appointment exists.
   */
  protected onBackPress(): void {
    const searchAppointment = this.unclear();
    if (searchAppointment) void this.arrivals.open(LIST, { searchAppointment }, 'back');
    else void this.arrivals.open(this.draft.arrival()?.returnUrl ?? LIST, { isRefresh: true }, 'back');
  }

  private enter(): void {
    const arrival = this.arrivals.take<AppointmentArrival>();
    // `isHere` still belongs to the previous stay at this point, so it must be asked before the
    // next line replaces it. On the first entry its initial value returns true, which makes
    // `isBack` false.
    const isBack = !this.isHere();
    this.isHere = this.arrivals.stay();
    // The menu leads here without records. A new appointment that the user has already begun must stay, and so must any
    // that they come back to.
    if (!arrival && (isBack || this.draft.mode() === 'create')) return;
    void this.draft.open(arrival);
    // The lost answer belonged to the previous appointment. If it were kept, "Back" would search
    // for that one's day and the swipes would stay off.
    this.unclear.set(undefined);
    // Resets the state of the fields, such as touched, and not their values, which come from the
    // draft.
    this.createAppointmentForm().reset();
  }

  /**
   * Checks run before anything is sent, and a failed one shows an alert and leaves the draft
   * alone.
   */
  private async createAppointment(): Promise<void> {
    const payload = this.draft.payload();
    // The oids are joined to a string, so an empty list is falsy. `find` returns the first gap: if
    // both are missing, the alert names 'Staff', and 'Rep' follows at the next attempt.
    const missing = [!payload.aptBuyerOids && 'Staff', !payload.aptRepOids && 'Rep'].find(Boolean);
    if (missing) {
      this.ui.showAlert(`Please add at least one ${missing}`);
      return;
    }
    // Only a stored appointment has an oid. The user may have begun a new one hours before, and a request may be old.
    if (!payload.AppointmentVO.oid && this.draft.isOver()) {
      this.ui.showAlert(this.texts.getValue('appointments.errorMessage.selectedAppointmentStartedWithPending'));
      return;
    }
    // Taken before the request, so it stands for this very stay. The field could already belong to
    // a later one when the answer comes. The start day is read early too, as the draft may change
    // in the meantime.
    const isHere = this.arrivals.stay();
    const { startDay } = this.draft.choices().schedule;
    const end = await this.appointments.saveAppointment(payload);
    // If the user has left, the doubt must not be attached to whatever the page shows next. For
    // January 8, the criteria run from 01/08/2025 to 01/08/2025.
    if (end === 'lost' && isHere()) this.unclear.set({ ...ownAppointments(startDay), searchString: '' });
    // After any other end the entries stay in place, so the user can submit again.
    if (end !== 'answered') return;
    const isRead = await this.showApptSuccessPopup();
    // Asked again after the popup, because the user may have left while it was open.
    if (isRead && isHere()) await this.arrivals.open(LIST, undefined, 'root');
  }

  private showApptSuccessPopup(): Promise<boolean> {
    // The profile's flag changes the message alone; title and button are the same in both cases.
    const { enableOnsiteRepRTC } = this.profiles.getLoginUserProfile();
    const text = (name: string) => this.texts.getValue(`appointment.rtcEnabled.${name}`);
    const message = text(enableOnsiteRepRTC ? 'onsiteRep.successPopupMessage' : 'successPopupMessage');
    return this.questions.tell(message, { header: text('successPopupTitle'), button: 'common.ok' });
  }
}
