/*
 * Collects the details of a visit to one account and has them checked, without creating the visit.
 * The account comes with the arrival and decides which locations and departments are loaded. All
 * input lives in the entries signal: the form validates it, the pickers write to it through
 * fill(), and the computed values turn its ids into places to display. A valid submission passes
 * the account and the entries to AccessCheck.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormRoot, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonList } from '@ionic/angular/ion-list';
import { addDays } from 'date-fns/addDays';
import { Facilities } from '../../badging/places/facilities';
import { FacilityLists } from '../../badging/places/facility-lists';
import { FacilityPickers } from '../../badging/places/facility-pickers';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { timeOf } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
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
import { RepAccount } from '../../session/registration/rep-account';
import { AccessCheck, AccessEntries } from './access-check';

/** The data that other pages pass to this one. */
interface BadgingStatusArrival {
  selectedDocument: RepAccount;
  /** Where "Back" leads. */
  returnUrl: string;
}

/** Where a representative asks whether they would be let in at a facility today or tomorrow. */
@Component({
  selector: 'app-badging-status',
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
  templateUrl: './badging-status.component.html',
  styleUrl: '../visit-form.scss',
})
export class BadgingStatusComponent {
  private readonly access = inject(AccessCheck);
  private readonly registration = inject(RegistrationCheck);
  private readonly arrivals = inject(Arrivals);
  private readonly pickers = inject(Pickers);
  private readonly places = inject(FacilityPickers);

  /**
   * A field initializer runs in the injection context, which inject() needs; inside a later event
   * handler it would throw.
   */
  private readonly lists = new FacilityLists(inject(Facilities));
  /**
   * Empty until an arrival has been taken, so selectedAccount can be undefined and its users have
   * to allow for that.
   */
  private readonly arrival = signal<Partial<BadgingStatusArrival>>({});
  protected readonly selectedAccount = computed(() => this.arrival().selectedDocument);

  /**
   * An empty string means "not entered yet". The required rules reject it, and the date and time
   * pickers replace it with a starting value.
   */
  protected readonly entries = signal<AccessEntries>({
    visitingContact: '',
    visitingContactTitle: '',
    purpose: '',
    location: '',
    department: '',
    dateOfVisit: '',
    timeOfVisit: '',
  });
  /**
   * The entries keep just the id. The place is looked up in the loaded list, and is undefined as
   * long as the list is missing or nothing was chosen.
   */
  protected readonly location = computed(() =>
    this.lists.locations()?.find(({ oid }) => oid === this.entries().location),
  );
  protected readonly department = computed(() =>
    this.lists.departments()?.find(({ oid }) => oid === this.entries().department),
  );
  protected readonly time = computed(() => usTime(this.entries().timeOfVisit));

  protected readonly accountAccessStatusForm = form(
    this.entries,
    (path) => {
      // The typed texts are judged by wrongText, while the picked values below only have to be
      // present.
      validate(path.visitingContact, wrongText);
      validate(path.visitingContactTitle, wrongText);
      validate(path.purpose, wrongText);
      required(path.location);
      required(path.department);
      required(path.dateOfVisit);
      required(path.timeOfVisit);
    },
    { submission: { action: () => this.checkAccountAccess(), onInvalid: showMessages } },
  );

  /**
   * Both ends are local days worked out when the component is created. On March 5, 2024 they are
   * 2024-03-05 and 2024-03-06.
   */
  private readonly badgingStatusDateRange = { min: isoDay(new Date()), max: isoDay(addDays(new Date(), 1)) };
  /**
   * Shared by the four pickers, so that they take their turns together and not each on its own.
   */
  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Badging Status');
    whenEntered(() => this.enter());
  }

  protected async selectLocation(): Promise<void> {
    const location = await this.once(() =>
      this.places.pickLocation(async () => {
        // Tries again if the locations failed to load before.
        await this.lists.loadLocations();
        // Read after the load has finished, since the signal would otherwise still hold the state
        // from before it.
        const rows = this.lists.locations();
        return { title: 'badging.label.selectLocation', rows, chosen: this.location() };
      }),
    );
    // Closing the picker without a choice gives nothing to fill in, so the earlier location stays.
    if (location) this.fill({ location: location.oid });
  }

  protected async selectDepartment(): Promise<void> {
    const department = await this.once(() =>
      this.places.pickDepartment(async () => {
        // Loads first and reads afterwards, as for the locations, so the picker gets the rows of
        // this attempt.
        await this.lists.loadDepartments();
        const rows = this.lists.departments();
        return { title: 'badging.label.selectDepartment', rows, chosen: this.department() };
      }),
    );
    if (department) this.fill({ department: department.oid });
  }

  protected async selectDate(): Promise<void> {
    const range = this.badgingStatusDateRange;
    // Starts at the day chosen before, or else at today. It takes "||" because a missing date is
    // an empty string, which "??" would let through.
    const dateOfVisit = await this.once(() => this.pickers.pickDate(this.entries().dateOfVisit || range.min, range));
    if (dateOfVisit) this.fill({ dateOfVisit });
  }

  protected async selectTime(): Promise<void> {
    // The current time in the form's own notation, offered as the start if no time was chosen yet.
    // It becomes an entry only if the user confirms it.
    const { timeOfVisit: now } = timeOf(new Date());
    const timeOfVisit = await this.once(() => this.pickers.pickTime(this.entries().timeOfVisit || now));
    if (timeOfVisit) this.fill({ timeOfVisit });
  }

  protected goBack(): void {
    // The accounts page is the way out when no arrival has said where to return.
    void this.arrivals.open(this.arrival().returnUrl ?? '/supplier-menu/accounts', undefined, 'back');
  }

  private enter(): void {
    // Comes before the arrival is looked at, so it happens on every entry, even one that turns
    // back at once.
    this.registration.resetRtcRetryAttempt();
    const arrival = this.arrivals.take<BadgingStatusArrival>();
    // A new arrival replaces the account and opens the lists of its customer. Without one the page
    // goes on with the account it already has, and turns back only if there is none.
    if (arrival?.selectedDocument) {
      this.arrival.set(arrival);
      void this.lists.open(arrival.selectedDocument.customerOid);
    } else if (!this.selectedAccount()) {
      this.goBack();
    }
  }

  private fill(changes: Partial<AccessEntries>): void {
    // Builds a new object, because a signal ignores an update that returns the same one. Filling
    // in a department changes that field and keeps the other six.
    this.entries.update((entries) => ({ ...entries, ...changes }));
  }

  /**
   * The form's submit action, which runs when the rules are met; otherwise showMessages is called
   * instead. Its promise lasts until the access check is done, so the form knows how long the
   * submission takes.
   */
  private async checkAccountAccess(): Promise<void> {
    const account = this.selectedAccount();
    if (account) await this.access.checkAccountAccess(account, this.entries());
  }
}
