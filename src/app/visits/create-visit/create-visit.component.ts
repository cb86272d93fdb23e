/*
 * Holds the form for one visit, whose entries live in a VisitDraft that the form, the pickers and
 * the submission share. Entering the page opens the draft with the account that was passed along,
 * or goes back if there is none. The pickers write their choices into the draft, and submitting
 * hands its plan to VisitPlanning. When the planning ends, the page moves on only if the same user
 * session, page and visit are still current.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormRoot, maxLength, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonList } from '@ionic/angular/ion-list';
import { addDays } from 'date-fns/addDays';
import { FacilityPickers } from '../../badging/places/facility-pickers';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { getLocalDateTime } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay, usTime } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { showMessages } from '../../kit/field-message.directive';
import { Pickers } from '../../kit/pickers';
import { TextRowComponent } from '../../kit/text-row/text-row.component';
import { wrongText } from '../../kit/text-rules';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { Device } from '../../platform/device';
import { PushRegistrationService } from '../../session/push-registration.service';
import { CreateVisitArrival, VisitDraft } from './visit-draft';
import { VisitPlanning } from './visit-planning';

/** Where a representative plans a visit to a facility, or changes one that is planned. */
@Component({
  selector: 'app-create-visit',
  imports: [
    BackToolbarComponent,
    DatePipe,
    FormRoot,
    IonButton,
    IonContent,
    IonFooter,
    IonList,
    L10nPipe,
    TextRowComponent,
    ValueRowComponent,
  ],
  providers: [VisitDraft],
  templateUrl: './create-visit.component.html',
  styleUrls: ['../visit-form.scss', './create-visit.component.scss'],
})
export class CreateVisitComponent {
  /**
   * Comes from this component's own providers, so each instance of the page has a separate draft
   * that goes away with it.
   */
  protected readonly draft = inject(VisitDraft);
  private readonly planning = inject(VisitPlanning);
  private readonly registration = inject(RegistrationCheck);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly pickers = inject(Pickers);
  private readonly places = inject(FacilityPickers);
  private readonly texts = inject(LocalizationService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  protected readonly pageTitle = computed(() =>
    this.draft.arrival()?.pageFrom === 'viewPlannedVisit'
      ? 'Visit Details'
      : this.texts.getValue('badging.label.planaVisit'),
  );
  protected readonly time = computed(() => usTime(this.draft.entries().timeOfVisit));
  /**
   * Becomes true on iOS once the permission for push notifications turns out to be missing. It
   * stays false on other systems, where the permission isn't looked up.
   */
  protected readonly isPushnotificationEnabled = signal(false);

  /**
   * Uses the draft's signal as its model, so typing changes the draft directly, and a value set by
   * a picker shows up in the form without being copied. The action runs only for valid entries,
   * while invalid ones lead to showMessages.
   */
  protected readonly createVisitForm = form(
    this.draft.entries,
    (path) => {
      // The limit is inclusive: a contact of 101 characters is valid and one of 102 is not.
      maxLength(path.visitingContact, 101);
      maxLength(path.purpose, 2000);
      validate(path.visitingContact, wrongText);
      validate(path.purpose, wrongText);
      required(path.department);
      required(path.dateOfVisit);
      required(path.timeOfVisit);
    },
    { submission: { action: () => this.submitVisitForm(), onInvalid: showMessages } },
  );

  private readonly once = singly();

  constructor() {
    this.analytics.trackPageView('Supplier/Plan a Visit');
    const push = inject(PushRegistrationService);
    if (inject(Device).os === 'ios') {
      void push.hasPermission().then((isPermitted) => this.isPushnotificationEnabled.set(!isPermitted));
    }
    // Ionic may show a page that it has kept without constructing it again, so the arrival is
    // handled on entry and not here.
    whenEntered(() => this.enter());
  }

  protected async presentLocationFilterModal(): Promise<void> {
    const location = await this.once(() =>
      this.places.pickLocation(async () => {
        // Tries again if the locations failed to load before.
        await this.draft.loadLocations();
        // Read after the load, because the list may have been empty-handed until then. It can
        // still be undefined if loading failed again, and the page view is not recorded in that
        // case.
        const rows = this.draft.accountLocationsList();
        if (rows) this.analytics.trackPageView('Plan a Visit/Locations');
        const chosen = this.draft.selectedLocation();
        return { title: 'geoVisit.label.locations', rows, chosen };
      }),
    );
    // Closing the picker without a choice ends here, before the event is recorded, and leaves the
    // location as it was.
    if (!location) return;
    const { oid, customerOid } = location;
    this.analytics.trackRequestEvent('Plan_a_Visit_Selected_Location', { oid, customerOid });
    await this.draft.choose(location);
  }

  protected async presentDepartmentFilterModal(): Promise<void> {
    const department = await this.once(() =>
      this.places.pickDepartment(async () => {
        // Awaited first, so that the rows below come from the finished load.
        await this.draft.loadDepartments();
        const rows = this.draft.accountDepartmentsList();
        const chosen = this.draft.selectedDepartment();
        return { title: 'badging.label.selectDepartment', rows, chosen };
      }),
    );
    if (department) this.draft.enter({ department: department.oid });
  }

  protected async popoverDateOfVisitOnChange(): Promise<void> {
    // Uses the time zone of the chosen facility, because the date there can differ from the one on
    // the device. Without a chosen location, the zone is passed as undefined.
    const today = getLocalDateTime(this.draft.selectedLocation()?.timeZoneGMTDescription);
    // Allows today up to 365 days ahead. That is the same date next year, or one day before it if
    // a 29 February lies between.
    const range = { min: isoDay(today), max: isoDay(addDays(today, 365)) };
    const dateOfVisit = await this.once(() => this.pickers.pickDate(this.draft.entries().dateOfVisit, range));
    if (dateOfVisit) this.draft.enter({ dateOfVisit });
  }

  protected async popoverTimeOfVisitOnChange(): Promise<void> {
    const timeOfVisit = await this.once(() => this.pickers.pickTime(this.draft.entries().timeOfVisit));
    // A picker closed without a choice gives no value, and the time entered before stays.
    if (timeOfVisit) this.draft.enter({ timeOfVisit });
  }

  /** Goes back to where the user came from or, to show a change, on to the list of accounts or visits. */
  protected isRefreshAccountScreen(isRefresh: boolean): void {
    // The default applies both when there is no arrival and when the arrival has no returnUrl. A
    // refresh ignores returnUrl: an arrival from 'notification' leads to the planned visits, and
    // others lead to the accounts with refreshPage set.
    const { returnUrl = '/supplier-menu/accounts', pageFrom } = this.draft.arrival() ?? {};
    if (!isRefresh) void this.arrivals.open(returnUrl, undefined, 'back');
    else if (pageFrom === 'notification') void this.arrivals.open('/supplier-menu/planned-visit', {}, 'back');
    else void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'back');
  }

  private enter(): void {
    this.registration.resetRtcRetryAttempt();
    this.events.publish('user:dependantAppOpened', false);
    const arrival = this.arrivals.take<CreateVisitArrival>() as CreateVisitArrival | undefined;
    // A new arrival replaces the visit in the form. An entry without one keeps the draft that is
    // already open, and only a page that has neither goes back.
    if (arrival?.selectedAccount) void this.draft.open(arrival);
    else if (!this.draft.arrival()) this.isRefreshAccountScreen(false);
  }

  private async submitVisitForm(): Promise<void> {
    // Without a plan there is nothing to send, so the form simply stays open.
    const plan = this.draft.plan();
    if (!plan) return;
    // The arrival and the number of sign-outs are noted before the wait and compared after it. If
    // the count was 2 and is 3 afterwards, a sign-out happened meanwhile, and this method must not
    // navigate.
    const arrival = this.draft.arrival();
    const { signOuts } = this.profiles;
    const end = await this.planning.submitVisitForm(plan);
    // A sign-out closes open questions, which ends the planning too. The sign-in page must stay open then.
    if (signOuts !== this.profiles.signOuts) return;
    // A notification may have opened another page meanwhile, or another visit in this form.
    const isHere = ['/create-visit', '/statements'].includes(this.arrivals.url()) && arrival === this.draft.arrival();
    // Both conditions are needed: 'stay' keeps the form although the user is here, and a user who
    // has moved on is not pulled back. Only 'refresh' opens a list that shows the change.
    if (end !== 'stay' && isHere) this.isRefreshAccountScreen(end === 'refresh');
  }
}
