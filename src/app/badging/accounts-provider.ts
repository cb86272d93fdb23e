import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { deviceStamp } from '../core/time/date-formats';
import { turns } from '../core/time/turns';
import { Arrivals } from '../core/ui/arrivals';
import { radiusInMetres, splitGeoCode } from './fences';
import { SqlService } from './sql.service';
import { RecentSignInLocationRecord, stored } from './tables';

/** A place where the user signed in lately, as the server lists it. */
export interface RecentSignInLocation {
  locationOid: string;
  customerOid: string;
  customerName: string;
  /** Its name. */
  locationId?: string;
  /** "40.7128,-74.0060" */
  geoCode?: string | null;
  radius?: number | string | null;
  /** "miles", "km", or anything else for metres. */
  radiusUnit?: string | null;
  enableDigitalBadging?: boolean | string | null;
}

type RecentSignInLocationsReply =
  RecentSignInLocation[] | { CorvinResponse?: { recentSignInLocations?: RecentSignInLocation[] } };

/** What is read here of a service package. */
interface ServicePackage {
  currentPlan?: boolean;
  /** The user is to be shown what there is to buy. */
  showBuyout?: boolean;
}

@Service()
export class AccountsProvider {
  private readonly http = inject(HttpService);
  private readonly sql = inject(SqlService);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);
  /** Two refills at once would list every place twice. */
  private readonly turn = turns();

  /** Replaces the fences around the places where the user signed in lately. What fails is logged. */
  setRecentSignInLocationsToDB(reply: RecentSignInLocationsReply): Promise<void> {
    const { signOuts } = this.profiles;
    const userOid = this.profiles.getLoginUserProfile().oid;
    const locations = Array.isArray(reply) ? reply : (reply.CorvinResponse?.recentSignInLocations ?? []);
    return this.turn(async () => {
      const isOver = () => signOuts !== this.profiles.signOuts;
      if (isOver()) return;
      try {
        await this.sql.truncateTableData('geo_caching');
      } catch (error) {
        console.error('Could not clear the recent sign-in locations', error);
        return;
      }
      for (const location of locations) {
        if (isOver()) return;
        await this.sql.insert('geo_caching', { ...recordOf(location), userOid });
      }
      if (!isOver()) this.events.publish('user:geoLocationUpdate');
    });
  }

  /** Opens the buyout page when the server wants the user to see it; in the pricing flow there is no way back from it. */
  async getEligiblePackages(isPricingModelFlow = false): Promise<void> {
    const { oid, prepaidSupplier = 'NA', paidUser = 'NA' } = this.profiles.getLoginUserProfile();
    if (!oid) return;
    const serviceComponent = 'accounts-provider.service';
    this.analytics.trackRequestEvent('getEligiblePackages_req', {
      userOid: oid,
      preOrder: false,
      isPricingModelFlow: String(isPricingModelFlow),
      prepaidSupplier,
      paidUser,
      serviceComponent,
    });
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_ELIGIBLE_PACKAGES, oid);
    const answer = await this.http.call<ServicePackage[] | null>({ ...entry, isloading: false }, '');
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('GetEligiblePackages_Error', failureParams(answer.failure));
    }
    if (answer.end !== 'answered') return;

    // An empty answer is no list.
    const current = [answer.value ?? []].flat().find(({ currentPlan }) => currentPlan);
    const confirmedPreorder = current?.showBuyout;
    const name = confirmedPreorder === undefined ? 'unexpected_response' : 'GetEligiblePackages_Success';
    this.analytics.trackSuccessEvent(name, { confirmedPreorder, serviceComponent });
    if (confirmedPreorder) {
      await this.arrivals.open('/package-buyout', undefined, isPricingModelFlow ? 'root' : 'forward');
    }
  }
}

function recordOf(location: RecentSignInLocation): Partial<RecentSignInLocationRecord> {
  const { locationOid, customerOid, customerName, locationId, geoCode, radius, radiusUnit } = location;
  return {
    locationOid,
    customerOid,
    customerName: stored(customerName),
    locationName: stored(locationId),
    ...splitGeoCode(geoCode),
    enableDigitalBadge: String(location.enableDigitalBadging || false),
    radius: Number(radius) && radiusUnit ? radiusInMetres(radius, radiusUnit) : '',
    createdOn: deviceStamp(new Date()),
    isGeofenceDone: 0,
  };
}
