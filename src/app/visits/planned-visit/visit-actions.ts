import { inject, Service } from '@angular/core';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { DigitalBadgingProvider } from '../../badging/issuing/digital-badging-provider';
import { VisitSignIn } from '../../badging/notifications/visit-sign-in';
import { Facilities } from '../../badging/places/facilities';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { accountOf, PlannedVisitRecord } from '../../badging/stored/tables';
import { TodayBadgeEntry } from '../../badging/today-card';
import { findDateDifference } from '../../badging/visit-time';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { CreateVisitArrival } from '../create-visit/visit-draft';
import { visitOptions } from './planned-visits';

/** Asks the representative what to do with a planned visit, and does it. */
@Service()
export class VisitActions {
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly viewer = inject(BadgeViewer);
  private readonly badging = inject(DigitalBadgingProvider);
  private readonly facilities = inject(Facilities);
  private readonly signIn = inject(VisitSignIn);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly sheets = inject(ActionSheets);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private readonly once = singly();

  /** Resolves when the chosen action is done and any modal it opened has closed. */
  async openVisitActionSheet(tapped: TodayBadgeEntry): Promise<void> {
    // Its PIN may have run out since the list was read.
    const [dbObject] = this.visits.expirePins([tapped.dbObject]);
    const card = { ...tapped, dbObject: dbObject! };
    const options = visitOptions(card).map(({ text, value }) => ({ text: this.texts.getValue(text), value }));
    switch (await this.once(() => this.sheets.choose(card.customerCompanyName, options))) {
      case 'view':
        return this.viewDigitalPinAndBadge(card);
      case 'getPin':
        this.analytics.trackRequestEvent('Planned_Visit_Get_PIN', card);
        return this.confirmNotificationExpired(card._id);
      case 'edit':
        this.analytics.trackRequestEvent('Planned_Visit_View_Edit_Visit', card);
        return this.openForm(card.dbObject);
      case 'delete':
        this.analytics.trackRequestEvent('Planned_Visit_Delete_Visit', card);
        return this.deletePlannedVisit(card);
    }
  }

  /**
   * Offers to change the time of a visit whose PIN has expired, or else to get a new PIN. A notification may be about a
   * visit that was deleted or belongs to another user; then the user is asked nothing.
   */
  async confirmNotificationExpired(visitId: number, notification?: LocalNotificationRecord): Promise<void> {
    const [visit] = await this.dao.getPlanAVisitById(visitId);
    if (!visit || visit.userOid !== this.profiles.getLoginUserProfile().oid) return;
    const header = this.texts.getValue('geoVisit.label.notificationExpiredMsg');
    const isMoved = await this.questions.ask({ header }, { 'common.no': false, 'common.yes': true });
    if (isMoved === undefined) return;
    this.analytics.trackRequestEvent(`Planned_Visit_Expiry_Pin_${isMoved ? 'Yes' : 'No'}`, visit);
    if (isMoved) await this.openForm(visit, notification && { notification, pageFrom: 'notification' });
    else await this.generatePin(visit);
  }

  private async viewDigitalPinAndBadge(card: TodayBadgeEntry): Promise<void> {
    const [page, title] = card.dynamicPin ? ['View Pin', 'View PIN'] : ['View Digital Badge', 'View Badge'];
    this.analytics.trackPageView(`Plan a Visit/${page}`);
    this.analytics.trackRequestEvent('Planned_Visit_ActionSheet', { title, account: card });
    await this.viewer.viewDynamicPin(card);
  }

  private async openForm(dbObject: PlannedVisitRecord, origin: Partial<CreateVisitArrival> = {}): Promise<void> {
    const records: CreateVisitArrival = {
      selectedAccount: { ...accountOf(dbObject), dbObject },
      pageFrom: 'viewPlannedVisit',
      returnUrl: this.arrivals.url(),
      ...origin,
    };
    await this.arrivals.open('/create-visit', records);
  }

  private async generatePin(visit: PlannedVisitRecord): Promise<void> {
    if (findDateDifference(visit) <= 0) {
      this.badging.showVisitTimeInvalid();
      return;
    }
    const isHere = this.arrivals.stay();
    this.analytics.trackRequestEvent('Planned_Visit_ReGeneratePin', visit);
    const facility = await this.facilities.getCustomerLocationsByOid(visit.locationOid, 'Planned_Visit');
    if (facility && isHere()) await this.signIn.generatePin(visit._id, facility.enableDigitalBadging);
  }

  private async deletePlannedVisit({ location, dbObject }: TodayBadgeEntry): Promise<void> {
    const header = this.texts.getValue('documents.label.confirmation');
    const message = markup`This planned visit at ${location} will be deleted. Press continue to proceed.`;
    const isSure = await this.questions.ask({ header, message }, { 'common.cancel': false, 'common.continue': true });
    if (!isSure) return;
    try {
      await this.visits.deleteVisit(dbObject);
    } catch (error) {
      console.error('Could not delete a visit', error);
      this.ui.showAlert();
    }
  }
}
