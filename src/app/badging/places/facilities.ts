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

/** A facility, as the server describes it. */
export interface LocationSummary {
  oid: string;
  /** The name that the screens show. */
  id: string;
  /** The full name. */
  name: string;
  /** The oid of the health system. */
  customerOid: string;
  /** "40.7128,-74.0060" */
  geoCode?: string | null;
  /** The radius within which a phone counts as being at the facility. */
  preferredRadius?: number | string;
  /** "miles", "km", or anything else for metres. */
  preferredRadiusUnit?: string;
  /** Whether the facility accepts digital badges. Other facilities print a badge for a PIN. */
  enableDigitalBadging?: boolean | string;
  /** "America/Chicago" */
  timeZoneGMTDescription?: string;
  /** The facility's own name for the time zone. */
  timeZoneGMTSubDescription?: string;
}

export interface ProviderDepartment {
  oid: string;
  /** The name that the screens show. */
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

export const timezoneOf = ({ timeZoneGMTDescription }: LocationSummary): string =>
  timeZoneGMTDescription || DEFAULT_TIMEZONE;

const services = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;

/** The part of the app that asks, by its name in analytics. */
type Asker = 'Notification' | 'Plan_a_Visit' | 'Planned_Visit';
/** The pages that report their lists to analytics. Others don't. */
export type ListAsker = 'Plan_a_Visit' | 'Create_Appointment';

/** Loads facilities and their departments from the server. */
@Service()
export class Facilities {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads all locations of a health system. Resolves with undefined if that fails; the user has been told by then. */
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

  /**
   * Loads the departments of a health system, sorted by name. Resolves with undefined if that fails; a refusal is shown
   * only if the user needs them now.
   */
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
      if (isAskedFor) this.ui.showAlert(failureDetail(result.failure));
    }
    if (result.end !== 'answered') return undefined;
    const departments = result.value?.departments ?? [];
    if (asker) this.analytics.insertArrayOfObjectForAnalytics(`${asker}_Departments_Success`, departments);
    // A department may have no name.
    return [...departments].sort((a, b) => (a.departmentId ?? '').localeCompare(b.departmentId ?? ''));
  }

  /**
   * Finds the user's current appointment at a facility. Resolves with undefined if there is none or that fails. The user
   * isn't told about a failure: they have only picked the facility, and can fill in the form themselves.
   */
  async findRepByEmail(customerOid: string, locationOid: string): Promise<VendorSignInSummary | undefined> {
    const { FIND_REP_BY_EMAIL } = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG;
    const request = {
      locationOid,
      customerOid,
      localTime: deviceStamp(new Date()),
      emailId: this.profiles.getLoginUserProfile().userId,
    };
    // The loader keeps the user from typing what the appointment would replace.
    const result = await this.ui.whileLoading(() =>
      this.http.call<{ VendorSignInSummary?: VendorSignInSummary }>({ ...FIND_REP_BY_EMAIL, quiet: true }, request),
    );
    const summary = result.end === 'answered' ? result.value.VendorSignInSummary : undefined;
    return summary?.departmentOid && summary.purpose && summary.locationOid ? summary : undefined;
  }

  /**
   * Loads the current data of a location. Resolves with undefined if that fails. The user sees a loader, and learns of a
   * failure, only if they need the data now.
   */
  async getCustomerLocationsByOid(
    customerLocationOid: string,
    asker: Asker,
    isAskedFor = true,
  ): Promise<LocationSummary | undefined> {
    const request = { customerLocationOid };
    this.analytics.trackRequestEvent(`${asker}_LocationsByOID`, request);
    const entry = { ...services.GET_CUSTOMER_LOCATIONS_BY_OIDS, quiet: !isAskedFor };
    const result = await this.http.call<LocationSummary>(entry, request);
    if (result.end === 'answered') {
      const { oid, customerOid, enableDigitalBadging } = result.value;
      const event = `${asker === 'Notification' ? asker : 'Planned_Visit'}_LocationsByOID_Success`;
      this.analytics.trackSuccessEvent(event, { oid, customerOid, enableDigitalBadging });
      return result.value;
    }
    if (result.end === 'refused') {
      const { errorCode } = result.failure as ResponseErrorItem;
      this.analytics.trackSuccessEvent('Planned_Visit_LocationsByOID_Failure', { errorCode });
      if (isAskedFor) this.ui.showAlert(failureDetail(result.failure));
    }
    return undefined;
  }
}
