import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { RepAccount } from '../../session/registration/rep-account';
import { AccountsProvider } from '../accounts-provider';
import { BadgeIssuer } from '../issuing/badge-issuer';
import { DigitalBadgingProvider } from '../issuing/digital-badging-provider';
import { Facilities } from '../places/facilities';
import { GeofenceEntry } from '../places/fences';
import { GeofenceProvider } from '../places/geofence-provider';
import { BadgingDao, LocatedVisit } from '../stored/badging-dao';
import { StoredVisits } from '../stored/stored-visits';
import { isSet, PlannedVisitRecord } from '../stored/tables';
import { findDateDifference, isPinOver } from '../visit-time';

/** Signs the user in at a facility after they have tapped a notification. */
@Service()
export class VisitSignIn {
  private readonly facilities = inject(Facilities);
  private readonly badging = inject(DigitalBadgingProvider);
  private readonly issuer = inject(BadgeIssuer);
  private readonly accounts = inject(AccountsProvider);
  private readonly fences = inject(GeofenceProvider);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);

  /** Asks the user first. If no visit is planned at the place, opens the form for one. */
  async doSignIn(record: LocalNotificationRecord): Promise<void> {
    if (!(await this.questions.ask({ header: record.text }, { 'common.no': false, 'common.yes': true }))) return;
    const { locationOid, customerOid, userPlanVisitOid } = record.data as GeofenceEntry;
    const visit = userPlanVisitOid ? await this.ownVisit(userPlanVisitOid) : undefined;
    // An account's row only knows the name of the place, so the user picks it in the form.
    if (!visit && !locationOid) return this.planVisit(record, customerOid);
    const known = visit ?? (await this.todaysVisit(customerOid, locationOid));
    // A PIN or badge that is already on the phone needs no signal.
    if (known && isIssued(known)) {
      await this.visits.offerSignOut(known._id);
      return this.accounts.reloadOrOpen('/supplier-menu/accounts');
    }
    const facility = await this.facilities.getCustomerLocationsByOid(locationOid, 'Notification');
    if (!facility) return;
    const kind = isSet(facility.enableDigitalBadging) ? 'badge' : 'pin';
    if (kind === 'badge' && (await this.badging.showBelowHalfAnHourModal()) !== 'badge') return;
    if (visit) await this.signIn(visit, kind);
    else await this.planVisit(record, customerOid);
  }

  /** Issues a new PIN or badge for a visit without changing its time. */
  async generatePin(visitId: number, enableDigitalBadging: boolean | string | undefined): Promise<void> {
    const visit = await this.ownVisit(visitId);
    if (visit) await this.issue(visit, isSet(enableDigitalBadging) ? 'badge' : 'pin', false);
  }

  private async signIn(visit: LocatedVisit, kind: 'badge' | 'pin'): Promise<void> {
    const minutes = findDateDifference(visit);
    if (minutes <= -60) this.badging.showVisitTimeInvalid();
    else await this.issue(visit, kind, minutes <= 0);
  }

  /** Waits for the position first: if the tap has started the app, the phone doesn't have one yet. */
  private async issue(visit: LocatedVisit, kind: 'badge' | 'pin', isMoved: boolean): Promise<void> {
    await this.ui.whileLoading(() => this.fences.whenLocated());
    await this.issuer.issue(visit, { kind, isMoved, asker: 'Notification' });
  }

  /** Resolves with undefined if the visit no longer exists or belongs to another user. */
  private async ownVisit(visitId: number): Promise<LocatedVisit | undefined> {
    const [visit] = await this.dao.getPlanAVisitById(visitId);
    return visit?.userOid === this.profiles.getLoginUserProfile().oid ? visit : undefined;
  }

  /** Finds the visit that the user has planned by hand since a notification about the place, unless it was denied. */
  private async todaysVisit(customerOid: string, locationOid: string): Promise<PlannedVisitRecord | undefined> {
    const visits = await this.dao.getTodayPlanAVisitByCustomerAndLocation(customerOid, locationOid).catch(() => []);
    return visits.find(({ badgeStatus }) => badgeStatus !== 0);
  }

  private async planVisit(notificationUserPreference: LocalNotificationRecord, customerOid: string): Promise<void> {
    const { GET_VENDOR_REP_ACCOUNT } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const userOid = this.profiles.getLoginUserProfile().oid;
    const isHere = this.arrivals.stay();
    const result = await this.http.call<{ VendorRepAccount?: RepAccount }>(GET_VENDOR_REP_ACCOUNT, {
      customerOid,
      userOid,
    });
    if (!isHere()) return;
    const account = result.end === 'answered' ? result.value.VendorRepAccount : undefined;
    if (!account) {
      // The form may be open already, with entries that must stay.
      if (this.arrivals.url() !== '/create-visit') await this.accounts.reloadOrOpen('/supplier-menu/accounts');
      return;
    }
    const { repRegistration, vcOid, vendorRepOid, customerCompanyName } = account;
    await this.arrivals.open('/create-visit', {
      selectedAccount: { customerOid: account.customerOid, repRegistration, vcOid, vendorRepOid, customerCompanyName },
      notificationUserPreference,
      pageFrom: 'notificationUserPreference',
    });
  }
}

/** Whether the visit has a badge, or a PIN that has not expired. */
const isIssued = (visit: PlannedVisitRecord): boolean =>
  visit.badgeStatus === 1 || (!!visit.generatedPin && visit.pinExpired !== 'true' && !isPinOver(visit));
