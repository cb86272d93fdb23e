import { computed, inject, Service, signal } from '@angular/core';
import { Facilities, LocationSummary, ProviderDepartment, timezoneOf } from '../../badging/places/facilities';
import { FacilityLists } from '../../badging/places/facility-lists';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { PlannedVisitRecord, shown } from '../../badging/stored/tables';
import { getLocalDateTime, timeOf, TimeThere } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { inFiveMinutes, timeZoneAreaOf } from './facility-clock';
import { VisitAccount, VisitEntries, VisitPlan } from './visit-plan';

/** The data that other pages and notifications pass to the form. */
export interface CreateVisitArrival {
  selectedAccount: VisitAccount & { dbObject?: PlannedVisitRecord };
  /** "viewPlannedVisit" opens the stored visit that comes with the account. */
  pageFrom: 'pin' | 'badge' | 'viewPlannedVisit' | 'notification' | 'notificationUserPreference';
  /** Where "Back" leads. */
  returnUrl?: string;
  /** The notification about an expired PIN. Its id is that of the stored visit, whose time the user changes. */
  notification?: Pick<LocalNotificationRecord, 'id'>;
  /** The notification that the user has arrived at a place without a planned visit. */
  notificationUserPreference?: Pick<LocalNotificationRecord, 'data'>;
}

const nothing: VisitEntries = { visitingContact: '', purpose: '', department: '', dateOfVisit: '', timeOfVisit: '' };

/** The visit in the form: the lists to choose from, the entries, and the stored data that filled them in. */
@Service({ autoProvided: false })
export class VisitDraft {
  private readonly facilities = inject(Facilities);
  private readonly dao = inject(BadgingDao);
  private readonly analytics = inject(AnalyticsService);

  private readonly lists = new FacilityLists(this.facilities, 'Plan_a_Visit');

  readonly arrival = signal<CreateVisitArrival | undefined>(undefined);
  /** Both lists are undefined until they have loaded. */
  readonly accountLocationsList = this.lists.locations;
  readonly accountDepartmentsList = this.lists.departments;

  readonly selectedLocation = signal<LocationSummary | undefined>(undefined);
  readonly entries = signal(nothing);
  readonly selectedDepartment = computed(() => this.departmentOf(this.entries().department));
  /** The name of the facility's time zone at the time of the visit. */
  readonly timeZoneArea = computed(() => {
    const location = this.selectedLocation();
    return location ? timeZoneAreaOf(this.entries(), location) : '';
  });

  /** The department id of the visit or appointment in the form. The list of departments may load later. */
  private knownDepartment: string | undefined;
  private source: Pick<VisitPlan, 'appointment' | 'lookedUp' | 'prePopulatePlanAVisitId'> = {};

  /** Resets the form, and fills in what is already known about the visit. */
  async open(arrival: CreateVisitArrival): Promise<void> {
    const plan = this.plan();
    if (plan && isAbout(plan, arrival)) {
      // The entries stay, except for a time that has passed.
      const now = nowAt(plan.location);
      if (plan.entries.timeOfVisit <= now.timeOfVisit) this.enter(inFiveMinutes(now));
      return;
    }
    this.arrival.set(arrival);
    this.selectedLocation.set(undefined);
    this.entries.set(nothing);
    this.source = {};
    // The departments aren't needed until the user wants to choose one.
    await this.lists.open(arrival.selectedAccount.customerOid, false);
    await this.fillFromArrival(arrival);
  }

  /** Loads the locations if they are still missing, and then fills in what depends on them. */
  loadLocations(): Promise<void> {
    return this.makeUpFor(() => this.lists.loadLocations());
  }
  /** The same for the departments. */
  loadDepartments(): Promise<void> {
    return this.makeUpFor(() => this.lists.loadDepartments());
  }

  /** Selects a location, and fills the form from an appointment there, from today's visit, or with the current time. */
  async choose(location: LocationSummary): Promise<void> {
    // Picking the same location again keeps the entries.
    if (location === this.selectedLocation()) return;
    const customerOid = this.arrival()?.selectedAccount.customerOid ?? '';
    this.selectedLocation.set(location);
    this.source = { lookedUp: this.source.lookedUp };
    const appointment = await this.facilities.findRepByEmail(customerOid, location.oid);
    const [today] = appointment
      ? []
      : await this.dao.getTodayPlanAVisitByCustomerAndLocation(customerOid, location.oid).catch(() => []);
    // The user may have picked another location meanwhile.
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
    // Staff may have written several lines, which the form doesn't allow.
    const purpose = appointment?.purpose.replace(/\s+/g, ' ');
    this.fill(today ?? { ...appointment, purpose, ...nowAt(location) });
  }

  enter(changes: Partial<VisitEntries>): void {
    this.entries.update((entries) => ({ ...entries, ...changes }));
  }

  /** The visit to submit; undefined until a location is selected. */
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
      // With a weak signal, the user may have filled in the form before the lists have loaded.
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

/** Whether the form already holds a new visit for today at the place that a notification is about. */
function isAbout(plan: VisitPlan, { notificationUserPreference }: CreateVisitArrival): boolean {
  const { location, entries, opened, prePopulatePlanAVisitId } = plan;
  const place = notificationUserPreference?.data as { locationOid: string } | undefined;
  const isNew = !opened && !prePopulatePlanAVisitId;
  return isNew && location.oid === place?.locationOid && entries.dateOfVisit === nowAt(location).dateOfVisit;
}

/** The date and time on the clocks of a location. */
const nowAt = (location: LocationSummary): TimeThere => timeOf(getLocalDateTime(timezoneOf(location)));
