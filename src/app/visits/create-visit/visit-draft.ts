import { computed, inject, Service, signal } from '@angular/core';
import { Facilities, LocationSummary, ProviderDepartment, timezoneOf } from '../../badging/places/facilities';
import { FacilityLists } from '../../badging/places/facility-lists';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { PlannedVisitRecord, shown } from '../../badging/stored/tables';
import { getLocalDateTime, timeOf } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { inFiveMinutes, timeZoneAreaOf } from './facility-clock';
import { VisitAccount, VisitEntries, VisitPlan } from './visit-plan';

/** What other pages and notifications hand to the form. */
export interface CreateVisitArrival {
  selectedAccount: VisitAccount & { dbObject?: PlannedVisitRecord };
  /** "viewPlannedVisit" opens the stored visit that comes with the account. */
  pageFrom: 'pin' | 'badge' | 'viewPlannedVisit' | 'notification' | 'notificationUserPreference';
  /** Where "Back" leads. */
  returnUrl?: string;
  /** Of the visit whose time is to be changed. */
  notification?: Pick<LocalNotificationRecord, 'id'>;
  /** Of the place where the user has arrived without a visit. */
  notificationUserPreference?: Pick<LocalNotificationRecord, 'data'>;
}

const nothing: VisitEntries = { visitingContact: '', purpose: '', department: '', dateOfVisit: '', timeOfVisit: '' };

/** The visit in the form: what there is to choose from, what is entered, and what it was filled from. */
@Service({ autoProvided: false })
export class VisitDraft {
  private readonly facilities = inject(Facilities);
  private readonly dao = inject(BadgingDao);
  private readonly analytics = inject(AnalyticsService);

  private readonly lists = new FacilityLists(this.facilities, 'Plan_a_Visit');

  readonly arrival = signal<CreateVisitArrival | undefined>(undefined);
  /** None until they have come. */
  readonly accountLocationsList = this.lists.locations;
  readonly accountDepartmentsList = this.lists.departments;

  readonly selectedLocation = signal<LocationSummary | undefined>(undefined);
  readonly entries = signal(nothing);
  readonly selectedDepartment = computed(() => this.departmentOf(this.entries().department));
  /** What the facility's time zone is called at that time. */
  readonly timeZoneArea = computed(() => {
    const location = this.selectedLocation();
    return location ? timeZoneAreaOf(this.entries(), location) : '';
  });

  /** That of the visit or appointment in the form; the departments may come later. */
  private knownDepartment: string | undefined;
  private source: Pick<VisitPlan, 'appointment' | 'lookedUp' | 'prePopulatePlanAVisitId'> = {};

  /** Begins anew, with all that is known of the visit already. */
  async open(arrival: CreateVisitArrival): Promise<void> {
    this.arrival.set(arrival);
    this.selectedLocation.set(undefined);
    this.entries.set(nothing);
    this.source = {};
    await this.lists.open(arrival.selectedAccount.customerOid);
    await this.fillFromArrival(arrival);
  }

  /** Loads the locations if they have not come yet, and makes up for what the form could not be filled with before. */
  loadLocations(): Promise<void> {
    return this.makeUpFor(() => this.lists.loadLocations());
  }
  /** The same for the departments. */
  loadDepartments(): Promise<void> {
    return this.makeUpFor(() => this.lists.loadDepartments());
  }

  /** Takes a location, and fills the form from an appointment there, from today's visit, or with the present time. */
  async choose(location: LocationSummary): Promise<void> {
    // Picked once more, it changes nothing: what was entered stays.
    if (location === this.selectedLocation()) return;
    const customerOid = this.arrival()?.selectedAccount.customerOid ?? '';
    this.selectedLocation.set(location);
    this.source = { lookedUp: this.source.lookedUp };
    const appointment = await this.facilities.findRepByEmail(customerOid, location.oid);
    const [today] = appointment
      ? []
      : await this.dao.getTodayPlanAVisitByCustomerAndLocation(customerOid, location.oid).catch(() => []);
    // The user may have gone on to another one.
    if (this.selectedLocation() !== location) return;

    if (appointment) {
      this.source.appointment = {
        ...appointment,
        locationName: this.locationOf(appointment.locationOid)?.name,
        departmentName: this.departmentOf(appointment.departmentOid)?.id,
      };
    } else {
      this.source.lookedUp = today ?? null;
    }
    this.fill(today ?? { ...appointment, ...timeOf(getLocalDateTime(timezoneOf(location))) });
  }

  enter(changes: Partial<VisitEntries>): void {
    this.entries.update((entries) => ({ ...entries, ...changes }));
  }

  /** What is to be submitted, once there is a location. */
  plan(): VisitPlan | undefined {
    const arrival = this.arrival();
    const location = this.selectedLocation();
    if (!arrival || !location) return undefined;
    const { selectedAccount: account, pageFrom } = arrival;
    return {
      account,
      location,
      entries: this.entries(),
      timeZoneArea: this.timeZoneArea(),
      opened: pageFrom === 'viewPlannedVisit' ? account.dbObject : undefined,
      ...this.source,
    };
  }

  private async makeUpFor(load: () => Promise<void>): Promise<void> {
    const arrival = this.arrival();
    await load();
    if (arrival) await this.fillFromArrival(arrival);
  }

  private async fillFromArrival(arrival: CreateVisitArrival): Promise<void> {
    if (this.arrival() !== arrival || !this.accountLocationsList()) return;
    if (this.selectedLocation()) {
      // With a weak signal the user may have got further on their own.
      if (!this.entries().department) this.enter({ department: this.departmentOf(this.knownDepartment)?.oid ?? '' });
      return;
    }
    const { notification, notificationUserPreference, selectedAccount, pageFrom } = arrival;
    const storedId = notification?.id ?? (pageFrom === 'viewPlannedVisit' ? selectedAccount.dbObject?._id : undefined);
    if (notificationUserPreference) {
      const { locationOid } = notificationUserPreference.data as { locationOid: string };
      const location = this.locationOf(locationOid);
      if (location) await this.choose(location);
    } else if (storedId) {
      await this.fillFromVisit(storedId, !notification);
    }
  }

  /** A visit at a location that the account no longer has leaves the form empty. */
  private async fillFromVisit(visitId: number, isToBeCompared: boolean): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(visitId).catch(() => []);
    const location = this.locationOf(visit?.locationOid);
    if (!visit || !location) return;
    this.selectedLocation.set(location);
    this.source = { prePopulatePlanAVisitId: visitId, lookedUp: isToBeCompared ? visit : undefined };
    this.fill(visit);
  }

  /** Leaves out a department that the account no longer has. */
  private fill(
    known: Partial<Pick<PlannedVisitRecord, 'visitingContact' | 'purpose' | 'departmentOid'>> &
      Pick<PlannedVisitRecord, 'dateOfVisit' | 'timeOfVisit'>,
  ): void {
    this.analytics.trackPageView('Plan a Visit/Details Page');
    this.knownDepartment = known.departmentOid;
    this.entries.set({
      visitingContact: shown(known.visitingContact),
      purpose: shown(known.purpose),
      department: this.departmentOf(known.departmentOid)?.oid ?? '',
      ...inFiveMinutes(known),
    });
  }

  private locationOf(locationOid: string | undefined): LocationSummary | undefined {
    return this.accountLocationsList()?.find(({ oid }) => oid === locationOid);
  }
  private departmentOf(departmentOid: string | undefined): ProviderDepartment | undefined {
    return this.accountDepartmentsList()?.find(({ oid }) => oid === departmentOid);
  }
}
