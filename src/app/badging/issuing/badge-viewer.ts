import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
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

/** Shows the PINs and badges that are stored on the phone, even without a signal. */
@Service()
export class BadgeViewer {
  private readonly dao = inject(BadgingDao);
  private readonly documents = inject(DocumentProvider);
  private readonly fences = inject(GeofenceProvider);
  private readonly common = inject(CommonProvider);
  private readonly modals = inject(Modals);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Shows the visit's PIN, or its badge if the user is near the facility. Resolves with whether it did, after the PIN
   * page has closed or the badge has opened.
   */
  async viewDynamicPin(card: TodayBadgeEntry): Promise<boolean> {
    if (await this.tellDenied(card)) return false;
    const isPin = hasPinPage(card);
    if (!isPin && !(await this.isNear(card))) return false;
    this.analytics.trackPageView(isPin ? 'View_Pin' : 'View_Digital_Badge');
    await this.showIssued(card);
    return true;
  }

  /** Shows the PIN or badge wherever the user is. Resolves after the PIN page has closed or the badge has opened. */
  async showIssued(card: TodayBadgeEntry): Promise<void> {
    if (hasPinPage(card)) await this.modals.open(pinPage, { selectedAccount: card });
    else await this.openBadge(card.dbObject);
  }

  /** If the visit was denied, tells the user why. Resolves with whether it was. */
  async tellDenied({ dbObject: { badgeStatus, badgeFailedMessage } }: TodayBadgeEntry): Promise<boolean> {
    if (badgeStatus !== 0) return false;
    await this.common.badgeDeniedAlert(badgeFailedMessage ?? '');
    return true;
  }

  /** Opens the PDF of a visit's badge. */
  private async openBadge(visit: PlannedVisitRecord): Promise<void> {
    const path = await this.documents.badgePath(visit);
    await this.ui.whileLoading(() => within(10_000, this.documents.openFile(path, 'application/pdf'), undefined));
  }

  /** Whether the user is near the facility, as badges are only shown there. If not, tells the user. */
  private async isNear({ _id, location }: TodayBadgeEntry): Promise<boolean> {
    const [[visit], isLocated] = await this.ui.whileLoading(() =>
      Promise.all([this.dao.getPlanAVisitById(_id), this.fences.isLocationOn(), this.fences.whenLocated()]),
    );
    if (isLocated && visit && this.fences.isAt(visit)) return true;
    const message = isLocated
      ? markup`Digital badges are accessible only while within proximity of the healthcare facility. You are still signed in as a visitor with ${location}.` +
        this.fences.preciseLocationHint
      : 'Please enable location service in your device to proceed further';
    this.ui.showConfirmAlert({ message, buttons: [this.texts.getValue('common.ok')] });
    return false;
  }
}

/** At a checkpoint, a badge also has a PIN page, because the user gets a PIN first. */
const hasPinPage = ({ dynamicPin, dbObject }: TodayBadgeEntry): boolean =>
  dynamicPin || dbObject.checkpointStatus === 1;
