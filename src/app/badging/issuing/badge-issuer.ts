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

/** Who asks, as analytics calls it. */
type Asker = 'Notification' | 'Accounts' | 'Plan_a_Visit';

interface IssueOptions {
  kind: 'badge' | 'pin';
  /** The visit's time has passed: it is moved to the present. */
  isMoved?: boolean;
  asker: Asker;
}

interface KeepOptions extends Omit<IssueOptions, 'kind'> {
  /** The phone was at the facility when it asked. Without it the visit's fence goes by what it saw last. */
  isInsideFence?: boolean;
}

/** Gets stored visits their PIN or badge. */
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
   * Asks for a visit's PIN or badge, keeps it, shows it, and goes back to the accounts. A badge is issued only at the
   * facility: elsewhere the user is told so. Somebody else's visit, which a notification may still name, gets nothing.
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
      // The user has read it, and is on the way to the accounts.
      await this.dao.updatePlanAVisitBadgeStatus(_id, result.refusal);
      return;
    }
    const isHere = this.arrivals.stay();
    await this.keepAndShow(visit, result.answer, { isMoved, isInsideFence, asker });
    // A notification may have led elsewhere meanwhile.
    if (isHere()) await this.accounts.reloadOrOpen('/supplier-menu/accounts');
  }

  /** Keeps what the service has issued and shows it. Resolves with false when the user was told why that fails. */
  async keepAndShow(visit: LocatedVisit, answer: DigitalBadgeResponse, options: KeepOptions): Promise<boolean> {
    const { isMoved, isInsideFence, asker } = options;
    const fields = await this.handleIssuedAnswer(answer, asker);
    if (!fields) return false;
    const changes = isMoved ? { ...fields, ...visitTimeFields(timeOf(soonAt(visit.timezone))) } : fields;
    this.analytics.trackRequestEvent(`${asker}_Update_Storage`, { ...changes, _id: visit._id });
    try {
      await this.visits.keepIssued(visit, changes, isInsideFence);
    } catch (error) {
      // Whoever stands at the door gets in all the same.
      console.error('Could not store a PIN or badge', error);
    }
    await this.viewer.showIssued(todayCard({ ...visit, ...changes }));
    return true;
  }

  /** Keeps the PDF of a badge. Resolves with what changes in the visit's row; nothing when the user was told of a failure. */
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
