import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { within } from '../../core/time/wait';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentProvider } from '../../documents/document-provider';
import { CommonProvider } from '../../session/common-provider';
import { GeofenceProvider } from '../places/geofence-provider';
import { BadgingDao } from '../stored/badging-dao';
import { PlannedVisitRecord } from '../stored/tables';
import { TodayBadgeEntry } from '../today-card';

const pinPage: LazyPage = () => import('../dynamic-pin/dynamic-pin.page').then((m) => m.DynamicPinPage);

/** Shows the PINs and badges that are on the phone. It needs no signal. */
@Service()
export class BadgeViewer {
  private readonly dao = inject(BadgingDao);
  private readonly documents = inject(DocumentProvider);
  private readonly fences = inject(GeofenceProvider);
  private readonly common = inject(CommonProvider);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Shows the visit's PIN, or its badge as long as the user is near the facility. Resolves with whether it did, once
   * the PIN page has closed or the badge is open.
   */
  async viewDynamicPin(card: TodayBadgeEntry): Promise<boolean> {
    if (await this.tellDenied(card)) return false;
    const isPin = hasPinPage(card);
    if (!isPin && !(await this.isNear(card))) return false;
    this.analytics.trackPageView(isPin ? 'View_Pin' : 'View_Digital_Badge');
    await this.showIssued(card);
    return true;
  }

  /** Shows the PIN or badge wherever the user is. Resolves once the PIN page has closed or the badge is open. */
  async showIssued(card: TodayBadgeEntry): Promise<void> {
    if (hasPinPage(card)) await this.modals.open(pinPage, { selectedAccount: card });
    else await this.openBadge(card.dbObject);
  }

  /** Whether the visit was denied, which the user then has read. */
  async tellDenied({ dbObject: { badgeStatus, badgeFailedMessage } }: TodayBadgeEntry): Promise<boolean> {
    if (badgeStatus !== 0) return false;
    await this.common.badgeDeniedAlert(badgeFailedMessage ?? '');
    return true;
  }

  /** Opens the PDF of a visit's badge. */
  private async openBadge(visit: PlannedVisitRecord): Promise<void> {
    this.events.publish('user:dependantAppOpened', true);
    const path = await this.documents.badgePath(visit);
    await this.ui.whileLoading(() => within(10_000, this.documents.openFile(path, 'application/pdf'), undefined));
  }

  /** A badge is worth something only on the spot; the user is told. */
  private async isNear({ _id, location }: TodayBadgeEntry): Promise<boolean> {
    const [[visit], isLocated] = await this.ui.whileLoading(() =>
      Promise.all([this.dao.getPlanAVisitById(_id), this.fences.isLocationOn(), this.fences.whenLocated()]),
    );
    if (isLocated && visit && this.fences.isAt(visit)) return true;
    const message = isLocated
      ? markup`Digital badges are accessible only while within proximity of the healthcare facility. You are still signed in as a visitor with ${location}.`
      : 'Please enable location service in your device to proceed further';
    this.ui.showConfirmAlert({ message, buttons: [this.texts.getValue('common.ok')] });
    return false;
  }
}

/** Also at a checkpoint, where the PIN comes before the badge. */
const hasPinPage = ({ dynamicPin, dbObject }: TodayBadgeEntry): boolean =>
  dynamicPin || dbObject.checkpointStatus === 1;
