import { computed, inject, Service, signal } from '@angular/core';
import { Facilities, LocationSummary, ProviderDepartment } from '../../badging/places/facilities';
import { FacilityLists } from '../../badging/places/facility-lists';
import { isSet } from '../../badging/stored/tables';
import { getLocalDateTime } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { EditScope, SaveAppointmentPayload, StoredAppointment, storedRule } from '../appointment-records';
import { AppointmentRequests } from '../appointment-requests';
import { Appointments } from '../appointments';
import { AppointmentInvitee, invitee } from '../invitee';
import { RecurringAppointmentVO, summaryOf } from '../recurrence';
import { AppointmentChoices, AppointmentEntries, savePayload } from './entered-appointment';
import {
  endDayOf,
  endOn,
  hasPassed,
  movedEnd,
  Schedule,
  startAt,
  startOn,
  startTimesOn,
  storedSchedule,
} from './schedule';
import { deviceZone, storedZone, zoneOf } from './time-zones';

/** The records that other pages hand to the editor. A new appointment needs none. */
export interface AppointmentArrival {
  formType?: 'view' | 'edit';
  appointmentOid?: string;
  /** The oid of the series. */
  parentOid?: string;
  isRecurring?: boolean | string;
  actionEditType?: EditScope;
  /** The start of the chosen occurrence, like "2024-03-05 14:07:00". */
  startDate?: string;
  endDate?: string;
  /** The representative's request that is to become an appointment. */
  apptReqOids?: string;
  /** The page that "Back" leads to. */
  returnUrl?: string;
  /** Whether the user may go on from viewing the appointment to editing it. */
  isEditable?: boolean;
  /** Whether "Back" replaces the menu button. */
  isBack?: boolean;
}

const noEntries: AppointmentEntries = { subject: '', description: '', receiveEmail: true, sendEmail: true };

/** The appointment in the editor, with the lists to choose from and the records that the editor was opened with. */
@Service({ autoProvided: false })
export class AppointmentDraft {
  private readonly appointments = inject(Appointments);
  private readonly requests = inject(AppointmentRequests);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  readonly lists = new FacilityLists(inject(Facilities), 'Create_Appointment');

  readonly arrival = signal<AppointmentArrival | undefined>(undefined);
  /** Undefined until the editor is opened. */
  readonly mode = signal<'create' | 'view' | 'edit' | undefined>(undefined);
  private readonly scope = signal<EditScope | undefined>(undefined);
  /** Whether the stored appointment has loaded. A new one is always "ready". */
  readonly status = signal<'loading' | 'ready' | 'failed'>('ready');

  readonly entries = signal(noEntries);
  private readonly picked = signal(freshChoices());
  readonly choices = this.picked.asReadonly();
  readonly invitedStaffs = signal<readonly AppointmentInvitee[]>([]);
  readonly invitedReps = signal<readonly AppointmentInvitee[]>([]);

  /** Whether the user picks the days. Those of a series come from its rule, unless a single occurrence is edited. */
  readonly hasDays = computed(() => !this.choices().rule || this.scope() === 'thisInstance');
  readonly startTimes = computed(() => {
    const { rule, schedule } = this.choices();
    return startTimesOn(schedule.startDay, this.now(), !!rule);
  });
  readonly summary = computed(() => {
    const { rule, schedule } = this.choices();
    return rule ? summaryOf(rule, schedule.startDay) : '';
  });

  /** Resets the editor. */
  async open(arrival: AppointmentArrival | undefined): Promise<void> {
    const mode = arrival?.formType ?? 'create';
    const profile = this.profiles.getLoginUserProfile();
    this.arrival.set(arrival);
    this.mode.set(mode);
    this.scope.set(arrival?.actionEditType);
    this.status.set('ready');
    this.entries.set(noEntries);
    this.picked.set(freshChoices());
    this.invitedStaffs.set([invitee(profile, profile.buyerOid, profile.companyName)]);
    this.invitedReps.set([]);
    this.analytics.trackPageView('Create Appointment/Locations');
    await Promise.all([this.lists.open(profile.customerOid ?? ''), mode === 'create' || this.load()]);
  }

  /** Loads the stored appointment. */
  async load(): Promise<void> {
    const arrival = this.arrival();
    const { appointmentOid = '', apptReqOids = '', isRecurring, parentOid } = arrival ?? {};
    this.status.set('loading');
    const stored = await (this.scope() === 'manageAppointment'
      ? this.requests.getAppointmentRequestDetails(apptReqOids)
      : this.appointments.getAppointmentDetails(appointmentOid, isRecurring, parentOid));
    // The user may have opened another appointment meanwhile.
    if (arrival !== this.arrival()) return;
    if (stored) this.fill(stored);
    this.status.set(stored ? 'ready' : 'failed');
  }

  /** The time at the chosen location, or the phone's time while the location's time zone is unknown. */
  now(): Date {
    const { location } = this.choices();
    const facility = this.lists.locations()?.find(({ oid }) => oid === location?.oid);
    return facility?.timeZoneGMTDescription ? getLocalDateTime(facility.timeZoneGMTDescription) : new Date();
  }

  chooseLocation(location: LocationSummary): void {
    this.pick({ location, timeZone: zoneOf(location) });
    const { rule, schedule } = this.choices();
    // The chosen start may already have passed in the location's time zone.
    if (this.mode() === 'create' && !rule && hasPassed(schedule, this.now())) this.chooseStartDay(schedule.startDay);
  }
  chooseDepartment(department: ProviderDepartment): void {
    this.pick({ department });
  }

  /** A new appointment gets the day's first start time. A stored one keeps its hour, unless that has passed today. */
  chooseStartDay(day: string): void {
    const { rule, schedule } = this.choices();
    const now = this.now();
    const first = startOn(day, now, !!rule);
    const kept = { ...schedule, startDay: first.startDay };
    if (this.mode() === 'edit') this.move(!rule && hasPassed(kept, now) ? first : kept);
    else this.pick({ schedule: first });
  }
  chooseEndDay(day: string): void {
    this.pick({ schedule: endOn(this.choices().schedule, day) });
  }
  chooseStartTime(startTime: string): void {
    const { schedule } = this.choices();
    if (this.mode() === 'edit') this.move({ ...schedule, startTime });
    else this.pick({ schedule: startAt(schedule, startTime) });
  }
  chooseEndTime(endTime: string): void {
    this.pick({ schedule: { ...this.choices().schedule, endTime } });
  }

  /** Makes the appointment a series. If it is one already, it gets the new rule and keeps its times. */
  repeat(rule: RecurringAppointmentVO, firstDay: string): void {
    const { rule: former, schedule } = this.choices();
    const days = { startDay: firstDay, endDay: firstDay };
    this.pick({ rule, schedule: former ? { ...schedule, ...days } : startOn(firstDay, this.now(), true) });
  }
  repeatNoMore(): void {
    this.pick({ rule: undefined });
    this.chooseStartDay(this.choices().schedule.startDay);
  }

  /** Goes on from viewing the appointment to editing it. */
  edit(scope: EditScope): void {
    this.mode.set('edit');
    this.scope.set(scope);
    const { startDate, endDate } = this.arrival() ?? {};
    // The view may have shown the first day of the series instead of the chosen occurrence.
    if (scope !== 'oneTime' && startDate && endDate) this.pick({ schedule: this.scheduleOf(startDate, endDate) });
  }

  /** Whether the appointment has ended already, or the series would start on a past day. */
  isOver(): boolean {
    const { rule, schedule } = this.choices();
    const now = this.now();
    if (rule) return schedule.startDay < isoDay(now);
    return hasPassed({ startDay: endDayOf(schedule), startTime: schedule.endTime }, now);
  }

  payload(): SaveAppointmentPayload {
    const { appointmentOid, parentOid, apptReqOids } = this.arrival() ?? { apptReqOids: '' };
    const [invitedStaffs, invitedReps] = [this.invitedStaffs(), this.invitedReps()];
    return savePayload(
      { ...this.entries(), ...this.choices(), invitedStaffs, invitedReps },
      this.profiles.getLoginUserProfile(),
      { appointmentOid, parentOid, apptReqOids, scope: this.scope() },
    );
  }

  private pick(choices: Partial<AppointmentChoices>): void {
    this.picked.update((picked) => ({ ...picked, ...choices }));
  }

  private fill({ AppointmentDetails: stored, RecurrenceDetails }: StoredAppointment): void {
    const { syncCalendar, sendEmail, timeZone } = stored;
    const { locationOid, locationName, departmentOid, departmentName } = stored;
    this.entries.set({
      subject: stored.subject ?? '',
      description: stored.description ?? '',
      receiveEmail: isSet(syncCalendar),
      sendEmail: isSet(sendEmail),
    });
    this.pick({
      location: locationOid ? { oid: locationOid, id: locationName ?? '' } : undefined,
      department: departmentOid ? { oid: departmentOid, departmentId: departmentName ?? '' } : undefined,
      timeZone: storedZone(timeZone),
      rule: isSet(stored.recurring) && RecurrenceDetails ? storedRule(RecurrenceDetails) : undefined,
    });
    // A series is stored with the times of its first occurrence, but the user has chosen a particular one.
    const occurrence = this.scope() && this.scope() !== 'oneTime' ? this.arrival() : undefined;
    const [start, end] = [occurrence?.startDate || stored.startTime, occurrence?.endDate || stored.endTime];
    this.pick({ schedule: this.scheduleOf(start, end) });
    this.invitedStaffs.set(
      (stored.invitedBuyerList ?? []).map((buyer) => invitee(buyer, buyer.buyerOid, buyer.companyName)),
    );
    this.invitedReps.set(
      (stored.invitedRepList ?? []).map((rep) => invitee(rep, rep.vendorRepOid, rep.legalName, rep.bcDocAlertStatus)),
    );
  }

  /** Gives a stored appointment another start, and keeps its length. */
  private move({ startDay, startTime }: Schedule): void {
    const start = `${startDay} ${startTime}`;
    this.pick({ schedule: this.scheduleOf(start, movedEnd(this.choices().schedule, start)) });
  }

  private scheduleOf(start: string, end: string): Schedule {
    // Each occurrence of a series ends within a day.
    return storedSchedule(start, this.hasDays() ? end : start.slice(0, 10) + end.slice(10));
  }
}

/** Starts with today, in the phone's time zone. */
function freshChoices(): AppointmentChoices {
  const now = new Date();
  return { timeZone: deviceZone(), schedule: startOn(isoDay(now), now, false) };
}
