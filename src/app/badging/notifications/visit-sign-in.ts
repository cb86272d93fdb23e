import { inject, Service } from '@angular/core';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/questions';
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
import { isSet } from '../stored/tables';
import { findDateDifference } from '../visit-time';

/** Signs the user in where a notification offers it. */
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

  /** Asks first. Without a visit at the place it leads to planning one. */
  async doSignIn(record: LocalNotificationRecord): Promise<void> {
    if (!(await this.questions.ask({ header: record.text }, { 'common.no': false, 'common.yes': true }))) return;
    const { locationOid, customerOid, userPlanVisitOid } = record.data as GeofenceEntry;
    const facility = await this.facilities.getCustomerLocationsByOid(locationOid, 'Notification');
    if (!facility) return;
    const kind = isSet(facility.enableDigitalBadging) ? 'badge' : 'pin';
    if (kind === 'badge' && (await this.badging.showBelowHalfAnHourModal()) !== 'badge') return;
    if (userPlanVisitOid) await this.signIn(userPlanVisitOid, kind);
    else await this.planVisit(record, customerOid);
  }

  /** Issues a new PIN or badge for a visit. Its time stays. */
  async generatePin(visitId: number, enableDigitalBadging: boolean | string | undefined): Promise<void> {
    const visit = await this.locatedVisit(visitId);
    const kind = isSet(enableDigitalBadging) ? 'badge' : 'pin';
    if (visit) await this.issuer.issue(visit, { kind, asker: 'Notification' });
  }

  private async signIn(visitId: number, kind: 'badge' | 'pin'): Promise<void> {
    const visit = await this.locatedVisit(visitId);
    if (!visit) return;
    const minutes = findDateDifference(visit);
    if (minutes <= -60) {
      this.badging.showVisitTimeInvalid();
    } else if (visit.generatedPin && visit.pinExpired !== 'true') {
      await this.visits.offerSignOut(visitId);
      await this.accounts.reloadOrOpen('/supplier-menu/accounts');
    } else {
      await this.issuer.issue(visit, { kind, isMoved: minutes <= 0, asker: 'Notification' });
    }
  }

  /** The tap may have started the app: then the phone takes a moment to find out whether the user is there. */
  private async locatedVisit(visitId: number): Promise<LocatedVisit | undefined> {
    await this.fences.whenLocated();
    return (await this.dao.getPlanAVisitById(visitId))[0];
  }

  private async planVisit(notificationUserPreference: LocalNotificationRecord, customerOid: string): Promise<void> {
    const { GET_VENDOR_REP_ACCOUNT } = ServiceCatalogue.SUPPLIER_DASH_ACCOUNTS_SERVICES_CONFIG;
    const userOid = this.profiles.getLoginUserProfile().oid;
    const result = await this.http.call<{ VendorRepAccount?: RepAccount }>(GET_VENDOR_REP_ACCOUNT, {
      customerOid,
      userOid,
    });
    const account = result.end === 'answered' ? result.value.VendorRepAccount : undefined;
    if (!account) return this.accounts.reloadOrOpen('/supplier-menu/accounts');
    const { repRegistration, vcOid, vendorRepOid, customerCompanyName } = account;
    await this.arrivals.open('/create-visit', {
      selectedAccount: { customerOid: account.customerOid, repRegistration, vcOid, vendorRepOid, customerCompanyName },
      notificationUserPreference,
      pageFrom: 'notificationUserPreference',
    });
  }
}
