import { inject, Service } from '@angular/core';
import { BadgeIssuer } from '../../badging/issuing/badge-issuer';
import { BadgeRequests } from '../../badging/issuing/badge-requests';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { DigitalBadgingProvider } from '../../badging/issuing/digital-badging-provider';
import { VisitReminders } from '../../badging/notifications/visit-reminders';
import { Facilities, timezoneOf } from '../../badging/places/facilities';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { CheckedRegistration } from '../../badging/registration-check/registration';
import { RegistrationCheck } from '../../badging/registration-check/registration-check';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { FormerVisits, NewVisit, StoredVisits } from '../../badging/stored/stored-visits';
import { isSet, PlannedVisitRecord, shown } from '../../badging/stored/tables';
import { todayCard } from '../../badging/today-card';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { usDate } from '../../core/time/date-formats';
import { within } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { badgeForm, isUnchanged, placeOfPlan, plannedVisit, prevalidationRequest, VisitPlan } from './visit-plan';

/** Where a submitted form leads: on to an up-to-date list, back to where the user came from, or nowhere. */
export type PlanEnd = 'refresh' | 'back' | 'stay';

/** How long to wait for a facility's data once the registration is checked, in milliseconds, before asking again. */
const PATIENCE = 10_000;

/** Plans a visit, and requests its PIN or badge when it is time. The user is told about any failure. */
@Service()
export class VisitPlanning {
  private readonly registration = inject(RegistrationCheck);
  private readonly facilities = inject(Facilities);
  private readonly badging = inject(DigitalBadgingProvider);
  private readonly requests = inject(BadgeRequests);
  private readonly issuer = inject(BadgeIssuer);
  private readonly viewer = inject(BadgeViewer);
  private readonly fences = inject(GeofenceProvider);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly reminders = inject(VisitReminders);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  async submitVisitForm(submitted: VisitPlan): Promise<PlanEnd> {
    const { account, location } = submitted;
    const hasStayed = this.arrivals.stay();
    // The phone finds its position while the requests below run.
    const isLocated = this.fences.whenLocated();
    // The list of locations may be outdated, so this checks again whether the facility offers digital badges. It does so
    // silently: a loader or an error would cover the question about the registration.
    const asked = this.facilities.getCustomerLocationsByOid(location.oid, 'Plan_a_Visit', false);
    const request = prevalidationRequest(submitted, this.profiles.getLoginUserProfile());
    const checked = await this.registration.checkRtcPrevalidations(request, account.customerOid);
    if (!checked) return 'stay';
    // An update of the registration takes long, so the answer may be outdated by then.
    const isCurrent = !checked.rtcTriggered;
    const known = isCurrent && (await this.ui.whileLoading(() => within(PATIENCE, asked, undefined)));
    // If the user has left the form, or opened another visit in it, this visit is no longer wanted.
    if (!hasStayed()) return 'stay';
    const facility = known || (await this.facilities.getCustomerLocationsByOid(location.oid, 'Plan_a_Visit'));
    if (!facility || !hasStayed()) return 'stay';
    const plan = { ...submitted, location: { ...location, enableDigitalBadging: facility.enableDigitalBadging } };

    if (!(await this.leaveOldLocation(plan))) return 'refresh';
    const former = await this.formerVisits(plan);
    if (!former) return 'refresh';

    const window = this.badging.selectInterval({ ...plan.entries, timezone: timezoneOf(location) });
    if (!window) return 'stay';
    if (window === 'beyond36Hours') return this.planFarAhead(plan, former);

    if (this.fences.userCurrentLocation) await isLocated;
    else await this.ui.whileLoading(() => isLocated);
    const isSoon = window === 'withinHalfAnHour';
    const isDigital = isSet(plan.location.enableDigitalBadging);
    const hasArrived = this.isHere(plan) && (isSoon || (await this.fences.isLocationOn()));
    if (hasArrived || (isSoon && !isDigital)) return this.issue(plan, former, checked);
    return this.planForArrival(plan, former);
  }

  private isHere(plan: VisitPlan): boolean {
    return this.fences.isAt(placeOfPlan(plan));
  }

  /** If the opened visit was moved to another location, removes the old one. False if the user wants to keep it. */
  private async leaveOldLocation({ opened, location, account }: VisitPlan): Promise<boolean> {
    if (!opened || opened.locationOid === location.oid) return true;
    // An earlier attempt to submit the form may have removed it already.
    const [visit] = await this.dao.getPlanAVisitById(opened._id).catch(() => [opened]);
    if (!visit) return true;
    const { dateOfVisit, locationName } = opened;
    const isSure = await this.mayReplace(dateOfVisit, account.customerCompanyName, shown(locationName));
    this.analytics.trackRequestEvent(isSure ? 'Planned_Visit_Prompt_Yes' : 'Planned_Visit__Prompt_No');
    if (isSure) {
      await this.visits
        .removeVisit(opened._id)
        .catch((error: unknown) => console.error('The visit at the old location stays', error));
    }
    return isSure;
  }

  /** Resolves with the stored visits to replace, or with undefined if the new visit should not be stored. */
  private async formerVisits(plan: VisitPlan): Promise<FormerVisits | undefined> {
    const { account, location, entries, prePopulatePlanAVisitId: replaced } = plan;
    const [sameDay] = await this.dao
      .getPlanAVisitByCustomerAndLocationAndDate(account.customerOid, location.oid, entries.dateOfVisit)
      .catch(() => []);
    if (!sameDay) return { replaced };

    // If no stored visit was looked up for the form, it replaces an existing one without a question.
    if (plan.lookedUp !== undefined) {
      if (isUnchanged(plan)) return undefined;
      const isSure = await this.mayReplace(entries.dateOfVisit, account.customerCompanyName, location.id);
      this.analytics.trackRequestEvent(isSure ? 'Plan_a_Visit_Prompt_Yes' : 'Plan_a_Visit_Prompt_No');
      if (!isSure) return undefined;
    }
    return { overwritten: sameDay._id, replaced: replaced === sameDay._id ? undefined : replaced };
  }

  private async mayReplace(date: string, customer: string, location: string): Promise<boolean> {
    const header = this.texts.getValue('geoVisit.label.warning');
    const message = markup`You have already planned a visit on ${usDate(date)} at ${customer} ${location}. Would you like to replace it?`;
    return !!(await this.questions.ask({ header, message }, { 'common.no': false, 'common.yes': true }));
  }

  private async planFarAhead(plan: VisitPlan, former: FormerVisits): Promise<PlanEnd> {
    const visit = await this.store(plan, former);
    if (!visit) return 'stay';
    const isWanted = await this.badging.showAAbove36HourModal();
    if (isWanted === undefined) return 'stay';
    if (isWanted) {
      void this.reminders.remindDayBefore(visit);
      void this.reminders.remindOfVisit(visit);
    }
    const message = this.texts.getValue('geoVisit.label.enableLocalNotification');
    await this.questions.tell(message, { header: undefined, button: 'common.ok' });
    return 'refresh';
  }

  /** Stores a visit that gets its PIN or badge when the representative arrives. */
  private async planForArrival(plan: VisitPlan, former: FormerVisits): Promise<PlanEnd> {
    const visit = await this.store(plan, former);
    if (!visit) return 'stay';
    void this.reminders.remindOfVisit(visit);
    await this.badging.showAboveHalfAnHourModalFromVisit(visit.enableDigitalBadge, visit.locationName);
    return 'refresh';
  }

  /** Gets the PIN or badge at once. */
  private async issue(plan: VisitPlan, former: FormerVisits, checked: CheckedRegistration): Promise<PlanEnd> {
    const isDigital = isSet(plan.location.enableDigitalBadging);
    if (isDigital && (await this.badging.showBelowHalfAnHourModal()) !== 'badge') return 'refresh';
    const isInsideFence = this.isHere(plan);
    // The user may have left the facility while the question was open.
    if (isDigital && !isInsideFence) return this.planForArrival(plan, former);

    const { signOuts } = this.profiles;
    const result = await this.requests.getDigitalPrintBadgeService({
      formValue: badgeForm(plan, checked),
      customerOid: plan.account.customerOid,
      isFrom: isDigital ? 'badge' : 'pin',
      isInsideFence,
    });
    if (!result || signOuts !== this.profiles.signOuts) return 'stay';
    if ('refusal' in result) {
      // The user has read the refusal, and the accounts are opening.
      if (former.overwritten) await this.dao.updatePlanAVisitBadgeStatus(former.overwritten, result.refusal);
      return 'stay';
    }
    const issued = await this.issuer.handleIssuedAnswer(result.answer, 'Plan_a_Visit');
    if (!issued) return 'back';
    const row = { ...this.rowOf(plan), ...issued };
    const place = { ...placeOfPlan(plan), isInside: isInsideFence };
    const visit = await this.visits.keepPlanned(row, place, former).catch((error: unknown) => {
      // The PIN or badge is shown anyway, because the user may be standing at the entrance.
      console.error('Could not store a PIN or badge', error);
      return { ...row, _id: 0 };
    });
    this.analytics.trackPageView(`Plan a Visit/View ${visit.generatedPin ? 'Pin' : 'Digital Badge'}`);
    await this.viewer.showIssued(todayCard(visit));
    return 'refresh';
  }

  private async store(plan: VisitPlan, former: FormerVisits): Promise<PlannedVisitRecord | undefined> {
    try {
      return await this.visits.keepPlanned(this.rowOf(plan), { ...placeOfPlan(plan), isInside: false }, former);
    } catch (error) {
      console.error('Could not store a visit', error);
      this.ui.showAlert();
      return undefined;
    }
  }

  private rowOf(plan: VisitPlan): NewVisit {
    const row = plannedVisit(plan, this.profiles.getLoginUserProfile().oid ?? '', new Date());
    this.analytics.trackRequestEvent('Plan_a_Visit_Save_Storage', row);
    return row;
  }
}
