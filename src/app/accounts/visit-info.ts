/*
 * A check goes from the stored visit to its time window, then to the facility and the user's
 * position, and ends in a PIN, a badge, a message or nothing. The time is judged first, so a visit
 * outside its window costs no lookup of the facility. Checks share one guard, so a tap during a
 * running check starts no second one.
 */
import { inject, Service } from '@angular/core';
import { BadgeIssuer } from '../badging/issuing/badge-issuer';
import { DigitalBadgingProvider } from '../badging/issuing/digital-badging-provider';
import { Facilities } from '../badging/places/facilities';
import { GeofenceProvider } from '../badging/places/geofence-provider';
import { BadgingDao } from '../badging/stored/badging-dao';
import { isSet } from '../badging/stored/tables';
import { findDateDifference } from '../badging/visit-time';
import { singly } from '../core/time/turns';

/** Requests the PIN or badge for one of today's visits. */
@Service()
export class VisitInfo {
  private readonly dao = inject(BadgingDao);
  private readonly badging = inject(DigitalBadgingProvider);
  private readonly facilities = inject(Facilities);
  private readonly fences = inject(GeofenceProvider);
  private readonly issuer = inject(BadgeIssuer);

  private readonly once = singly();

  /**
   * Resolves after the user has seen the result. With `isLateServed`, a visit that should have started less than half
   * an hour ago still gets its PIN or badge.
   */
  async checkPlanAVisitInterval(visitId: number, isLateServed: boolean): Promise<void> {
    await this.once(() => this.check(visitId, isLateServed));
  }

  private async check(visitId: number, isLateServed: boolean): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(visitId);
    if (!visit) return;
    const minutes = findDateDifference(visit);
    // With 0 or -29 minutes the visit counts as moved, with 1 or -30 it does not.
    const isMoved = isLateServed && minutes > -30 && minutes <= 0;
    // A moved visit has to bypass `selectInterval`, which turns down visits whose time has passed.
    const window = isMoved ? 'withinHalfAnHour' : this.badging.selectInterval(visit);
    if (!window || window === 'beyond36Hours') return;

    // The two waits run side by side. The position has to be settled before `isAt` is asked below.
    const [facility] = await Promise.all([
      this.facilities.getCustomerLocationsByOid(visit.locationOid, 'Plan_a_Visit'),
      this.fences.whenLocated(),
    ]);
    if (!facility) return;
    const isHere = this.fences.isAt(visit);
    if (isSet(facility.enableDigitalBadging)) {
      // At the facility the user is asked first, and an answer other than 'badge' ends the check.
      // Elsewhere the badge is issued without a question.
      if (isHere && (await this.badging.showBelowHalfAnHourModal()) !== 'badge') return;
      await this.issuer.issue(visit, { kind: 'badge', isMoved, asker: 'Accounts' });
    } else if (isHere || window === 'withinHalfAnHour') {
      await this.issuer.issue(visit, { kind: 'pin', isMoved, asker: 'Accounts' });
    } else {
      await this.badging.showAboveHalfAnHourModal(false, visit.locationName);
    }
  }
}
