import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { eventOf } from '../core/catalogue/event-of';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { CommonService } from '../core/http/common.service';
import { CallFailure, failureDetail, failureParams } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { Questions } from '../core/ui/overlays/questions';
import { Page } from '../kit/paged-list/paged-list';

/** A health system as the search describes it. One from the saved cart has only its id and its name. */
export interface IdnEntry {
  oid: string;
  companyName: string;
  /** The same name, with markup around the part that matches the search. */
  companyNameHighlighted?: string;
  /** "RESUME": a registration was started, but not completed. */
  registrationStatus?: 'UNREGISTERED' | 'REGISTERED' | 'RESUME';
  /** The company has registered there without visits in person. */
  expressRegistered?: boolean;
  /** The company has registered there. */
  supplierRegisteredIDN?: boolean;
  /** The representative's record there, once there is one. */
  repOid?: string;
}

/** Where the search looks for the text. */
export type SearchField = 'ALL' | 'COMPANY_NAME_SEARCH' | 'LOCATION_SEARCH' | 'CITY_SEARCH' | 'STATE_SEARCH';

export interface HealthSystemQuery {
  searchText: string;
  searchField: SearchField;
}

export interface ProviderSearchPage {
  providerList: IdnEntry[];
  /** The total over all pages. */
  totalNoOfRecords: number;
  /** The company has not registered with any health system yet. */
  newSupplier: boolean;
}

/** A facility. All its texts may hold markup. */
export interface ProviderLocation {
  id: string;
  city?: string;
  stateName?: string;
}

interface ProviderLocationPage {
  providerLocationList?: ProviderLocation[];
  totalNoOfRecords: number;
}

const { SEARCH_MULTI_CUSTOMER, GET_PROVIDER_LOCATIONS } = ServiceCatalogue.SUPPLIER_APP_MULTI_SEARCH_CONFIG;
export const PAGE_SIZE = 25;
export const LOCATIONS_PAGE_SIZE = 10;

/** Finds health systems to register with, and their facilities. */
@Service()
export class HealthSystemSearch {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Works quietly while the user is typing, because a loader or an alert would close the keyboard. */
  async suggest(query: HealthSystemQuery): Promise<readonly IdnEntry[] | undefined> {
    const request = { page: 0, size: PAGE_SIZE, ...query, responseFields: 'companyName' };
    const answer = await this.ask<ProviderSearchPage>({ ...SEARCH_MULTI_CUSTOMER, quiet: true }, request);
    return answer.end === 'answered' ? (answer.value.providerList ?? []) : undefined;
  }

  /** Resolves with a page of results, or with undefined after a failure. The user is told about a refusal first. */
  async search(query: HealthSystemQuery, page = 0): Promise<ProviderSearchPage | undefined> {
    const { vendorOid: supplierOid = '', oid: userOid = '' } = this.profiles.getLoginUserProfile();
    const request = { page, size: PAGE_SIZE, ...query, responseFields: 'companyAddress', supplierOid, userOid };
    // Later pages load quietly, because the user has rows to look at already.
    const answer = await this.ask<ProviderSearchPage>({ ...SEARCH_MULTI_CUSTOMER, quiet: page > 0 }, request);
    if (answer.end === 'refused') {
      const message = this.texts.getValue('searchAccounts.errorMessage.noRecordsFound');
      await this.tellRefusal(page ? 'Search_Customer_Error' : 'Search_Accounts_Error', answer.failure, message);
    }
    if (answer.end !== 'answered') return undefined;
    const { providerList, totalNoOfRecords, newSupplier } = answer.value;
    return { providerList: providerList ?? [], totalNoOfRecords: totalNoOfRecords ?? 0, newSupplier };
  }

  /** Resolves with a page of a health system's facilities; failures are handled as in `search()`. */
  async locations({ oid, companyName }: IdnEntry, page = 0): Promise<Page<ProviderLocation> | undefined> {
    const query = { searchText: companyName, searchField: 'ALL', responseFields: 'companyLocations' };
    const entry = {
      ...GET_PROVIDER_LOCATIONS,
      url: `${GET_PROVIDER_LOCATIONS.url}/${encodeURIComponent(oid)}/locations`,
      quiet: page > 0,
    };
    const answer = await this.ask<ProviderLocationPage>(entry, { page, size: LOCATIONS_PAGE_SIZE, ...query });
    if (answer.end === 'refused') {
      await this.tellRefusal('Get_Customer_Locations_Error', answer.failure, failureDetail(answer.failure));
    }
    if (answer.end !== 'answered') return undefined;
    return { rows: answer.value.providerLocationList ?? [], total: answer.value.totalNoOfRecords ?? 0 };
  }

  private ask<T>(entry: HttpServiceConfig, request: object) {
    this.analytics.trackRequestEvent(eventOf(entry), { pagination: true, ...request });
    return this.http.call<T>(entry, this.common.updateObjectToURl(request));
  }

  private async tellRefusal(event: string, failure: CallFailure, message: string): Promise<void> {
    this.analytics.trackRequestEvent(event, { status: failureParams(failure) });
    await this.questions.tell(message);
  }
}
