import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { isoDay } from '../../core/time/date-formats';
import { Arrivals } from '../../core/ui/arrivals';
import { DocumentProvider } from '../../documents/document-provider';
import { AccountsProvider } from '../accounts-provider';
import { GeofenceProvider } from '../places/geofence-provider';
import { BadgingDao, LocatedVisit } from '../stored/badging-dao';
import { StoredVisits } from '../stored/stored-visits';
import { PlannedVisitRecord } from '../stored/tables';
import { todayCard } from '../today-card';
import { soonAt, timeOf, visitTimeFields } from '../visit-time';
import { badgeContent, DigitalBadgeResponse, issuedFields } from './badge-answer';
import { visitForm } from './badge-form';
import { BadgeRequests } from './badge-requests';
import { BadgeViewer } from './badge-viewer';
import { DigitalBadgingProvider } from './digital-badging-provider';

/** The part of the app that asks, by its name in analytics. */
type Asker = 'Notification' | 'Accounts' | 'Plan_a_Visit';

interface IssueOptions {
  kind: 'badge' | 'pin';
  /** Whether to move the visit to two minutes from now, because its time has passed. */
  isMoved?: boolean;
  asker: Asker;
}

interface KeepOptions extends Omit<IssueOptions, 'kind'> {
  /** Whether the phone was at the facility when it asked. If undefined, the visit's fence keeps its last state. */
  isInsideFence?: boolean;
}

/** Requests PINs and badges for stored visits. */
@Service()
export class BadgeIssuer {
  private readonly requests = inject(BadgeRequests);
  private readonly badging = inject(DigitalBadgingProvider);
  private readonly fences = inject(GeofenceProvider);
  private readonly documents = inject(DocumentProvider);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly viewer = inject(BadgeViewer);
  private readonly accounts = inject(AccountsProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Requests a visit's PIN or badge, stores it, shows it, and goes back to the accounts. A badge is issued only at the
   * facility; elsewhere, the user is told so. Does nothing for another user's visit, which an old notification may
   * name.
   */
  async issue(visit: LocatedVisit, { kind, isMoved = false, asker }: IssueOptions): Promise<void> {
    const { _id, userOid, customerOid, locationName } = visit;
    const isOwn = () => userOid === this.profiles.getLoginUserProfile().oid;
    if (!isOwn()) return;
    const isInsideFence = this.fences.isAt(visit);
    if (kind === 'badge' && !isInsideFence) {
      await this.badging.showAboveHalfAnHourModal(true, locationName);
      return;
    }

    const request = { formValue: visitForm(visit), customerOid, isFrom: kind, isInsideFence };
    const result = await this.requests.getDigitalPrintBadgeService(request);
    if (!result || !isOwn()) return;
    if ('refusal' in result) {
      // The user has read the refusal, and is already on the way to the accounts.
      await this.dao.updatePlanAVisitBadgeStatus(_id, result.refusal);
      return;
    }
    const isHere = this.arrivals.stay();
    await this.keepAndShow(visit, result.answer, { isMoved, isInsideFence, asker });
    // A notification may have opened another page meanwhile.
    if (isHere()) await this.accounts.reloadOrOpen('/supplier-menu/accounts');
  }

  /** Stores and shows a PIN or badge. Resolves with false if a badge can't be stored and the user has been told. */
  async keepAndShow(visit: LocatedVisit, answer: DigitalBadgeResponse, options: KeepOptions): Promise<boolean> {
    const { isMoved, isInsideFence, asker } = options;
    const fields = await this.handleIssuedAnswer(answer, asker);
    if (!fields) return false;
    const changes = isMoved ? { ...fields, ...visitTimeFields(timeOf(soonAt(visit.timezone))) } : fields;
    this.analytics.trackRequestEvent(`${asker}_Update_Storage`, { ...changes, _id: visit._id });
    try {
      await this.visits.keepIssued(visit, changes, isInsideFence);
    } catch (error) {
      // Show it anyway: the user may be standing at the door.
      console.error('Could not store a PIN or badge', error);
    }
    await this.viewer.showIssued(todayCard({ ...visit, ...changes }));
    return true;
  }

  /** Stores a badge's PDF. Resolves with the changes to the visit's row, or undefined if it can't be stored. */
  async handleIssuedAnswer(
    answer: DigitalBadgeResponse,
    asker: Asker,
  ): Promise<Partial<PlannedVisitRecord> | undefined> {
    const badgeNumber = answer.badgeNumber ?? '';
    const now = new Date();
    const content = badgeContent(answer);
    if (content) {
      this.analytics.trackSuccessEvent(`${asker}_Badge_Success`, { badgeNumber });
      try {
        await this.documents.writeCDataDocument(
          content,
          answer.ContentType ?? 'application/pdf',
          badgeNumber,
          isoDay(now),
        );
      } catch {
        return undefined;
      }
    } else {
      this.analytics.trackSuccessEvent(`${asker}_Pin_Success`);
    }
    return issuedFields(answer, now, await this.documents.storageDirectory());
  }
}
