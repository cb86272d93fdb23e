import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { failureDetail, failureParams, ResponseErrorItem } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { deviceStamp } from '../../core/time/date-formats';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DEFAULT_TIMEZONE } from '../visit-time';

/** A facility as the server knows it. */
export interface LocationSummary {
  oid: string;
  /** The name that stands for it on every screen. */
  id: string;
  /** Its full name. */
  name: string;
  /** The health system. */
  customerOid: string;
  /** "40.7128,-74.0060" */
  geoCode?: string | null;
  /** Of the circle in which a phone counts as being there. */
  preferredRadius?: number | string;
  /** "miles", "km", or anything else for metres. */
  preferredRadiusUnit?: string;
  /** It takes badges on a phone; the others print them for a PIN. */
  enableDigitalBadging?: boolean | string;
  /** "America/Chicago" */
  timeZoneGMTDescription?: string;
  /** What the zone is called there. */
  timeZoneGMTSubDescription?: string;
}

export interface ProviderDepartment {
  oid: string;
  /** The name that stands for it on every screen. */
  departmentId: string;
  id: string;
}

/** An appointment with the representative, as hospital staff have entered it. */
export interface VendorSignInSummary {
  locationOid: string;
  departmentOid: string;
  purpose: string;
  visitingContact?: string;
}

/** The time zone that a facility goes by. */
export const timezoneOf = ({ timeZoneGMTDescription }: LocationSummary): string =>
  timeZoneGMTDescription || DEFAULT_TIMEZONE;

const services = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** Who asks, as analytics calls it. */
type Asker = 'Notification' | 'Plan_a_Visit' | 'Planned_Visit';
/** The same for the lists, of which not every page tells analytics. */
export type ListAsker = 'Plan_a_Visit' | 'Create_Appointment';

/** Asks the server about facilities. */
@Service()
export class Facilities {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** All locations of a health system; nothing when they don't come, and the user has been told. */
  async getCustomerLocationsIds(customerOid: string, asker?: ListAsker): Promise<LocationSummary[] | undefined> {
    const request = { customerOid };
    if (asker) this.analytics.trackRequestEvent(`${asker}_Locations`, request);
    const result = await this.http.call<unknown>(services.GET_CUSTOMER_LOCATIONS_IDS, request);
    if (result.end === 'refused') {
      const { errorCode } = result.failure as ResponseErrorItem;
      const params = asker === 'Plan_a_Visit' ? { errorCode } : { status: errorCode };
      if (asker) this.analytics.trackSuccessEvent(`${asker}_Locations_Failure`, params);
      this.ui.showAlert(failureDetail(result.failure));
    }
    if (result.end !== 'answered') return undefined;
    const locations = listOf<LocationSummary>(result.value);
    if (asker) this.analytics.insertArrayOfObjectForAnalytics(`${asker}_Locations_Success`, locations);
    return locations;
  }

  /** The departments of a health system by their names; undefined if they don't come. */
  async getCustomerDepartmentsIds(
    customerOid: string,
    asker?: ListAsker,
    isAskedFor = true,
  ): Promise<ProviderDepartment[] | undefined> {
    if (asker) this.analytics.trackRequestEvent(`${asker}_Departments`, { customerOid });
    const entry = fillPath(services.GET_PROVIDER_DEPARTMENTS, { customerOid });
    const result = await this.http.call<{ departments?: ProviderDepartment[] | null } | null>(entry, '');
    if (result.end === 'refused') {
      if (asker) this.analytics.trackSuccessEvent(`${asker}_Departments_Failure`, failureParams(result.failure));
      // The form for a visit does without them, until the user wants to choose one.
      if (asker !== 'Plan_a_Visit' || isAskedFor) this.ui.showAlert(failureDetail(result.failure));
    }
    if (result.end !== 'answered') return undefined;
    const departments = result.value?.departments ?? [];
    if (asker) this.analytics.insertArrayOfObjectForAnalytics(`${asker}_Departments_Success`, departments);
    // One may come without its name.
    return [...departments].sort((a, b) => (a.departmentId ?? '').localeCompare(b.departmentId ?? ''));
  }

  /** The user's appointment at a facility about now, if it can be found. */
  async findRepByEmail(customerOid: string, locationOid: string): Promise<VendorSignInSummary | undefined> {
    const { FIND_REP_BY_EMAIL } = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG;
    const result = await this.http.call<{ VendorSignInSummary?: VendorSignInSummary }>(FIND_REP_BY_EMAIL, {
      locationOid,
      customerOid,
      localTime: deviceStamp(new Date()),
      emailId: this.profiles.getLoginUserProfile().userId,
    });
    const summary = result.end === 'answered' ? result.value.VendorSignInSummary : undefined;
    return summary?.departmentOid && summary.purpose && summary.locationOid ? summary : undefined;
  }

  /** What the server knows of a location now; nothing when it doesn't say, and the user has been told. */
  async getCustomerLocationsByOid(customerLocationOid: string, asker: Asker): Promise<LocationSummary | undefined> {
    const request = { customerLocationOid };
    this.analytics.trackRequestEvent(`${asker}_LocationsByOID`, request);
    const result = await this.http.call<LocationSummary>(services.GET_CUSTOMER_LOCATIONS_BY_OIDS, request);
    if (result.end === 'answered') {
      const { oid, customerOid, enableDigitalBadging } = result.value;
      const event = `${asker === 'Notification' ? asker : 'Planned_Visit'}_LocationsByOID_Success`;
      this.analytics.trackSuccessEvent(event, { oid, customerOid, enableDigitalBadging });
      return result.value;
    }
    if (result.end === 'refused') {
      const { errorCode } = result.failure as ResponseErrorItem;
      this.analytics.trackSuccessEvent('Planned_Visit_LocationsByOID_Failure', { errorCode });
      this.ui.showAlert(failureDetail(result.failure));
    }
    return undefined;
  }
}
