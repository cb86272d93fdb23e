import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { HttpServiceConfig } from '../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { CommonService } from '../core/http/common.service';
import { failureCode } from '../core/http/failures';
import { CallResult, HttpService } from '../core/http/http.service';
import { Page } from '../kit/paged-list/paged-list';

/** A representative who is registered with a hospital. */
export interface ProviderRepRecord {
  oid: string;
  userOid: string;
  vendorOid: string;
  firstName: string;
  lastName: string;
  /** The representative's company. */
  legalName: string;
  /** The e-mail address that the representative signs in with. */
  userId: string;
  workPhone: string;
  docAlertStatus?: string;
  /** "FAIL" if requirements are not met, "Blocked" if the hospital has blocked the representative. */
  reqStatusForReport?: string;
  /** "FAIL" if a critical policy is not acknowledged. */
  criticalPolicyStatus?: string;
  blockedStatus?: boolean;
}

/** The query for a hospital's representatives. Its parameters are sent in this order. */
export interface ProviderRepQuery {
  /** The hospital's account. */
  providerOid: string;
  /** The first page is 0. */
  page: number;
  size: number;
  searchString?: string;
  sort: 'firstName,asc' | 'legalName,asc';
  /** The e-mail address of one representative, to get only them. */
  userId?: string;
  /** Leaves out the representatives whom the hospital has blocked. */
  filterBlockedRep?: true;
}

interface RepsReply {
  repList?: ProviderRepRecord[] | null;
  totalNoOfRecords?: number;
}

type Loader = Pick<Partial<HttpServiceConfig>, 'isloading' | 'loadingMessage' | 'quiet'>;

/** Loads the representatives who are registered with a hospital. */
@Service()
export class ProviderReps {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly analytics = inject(AnalyticsService);

  async load(query: ProviderRepQuery, loader: Loader = {}): Promise<CallResult<Page<ProviderRepRecord>>> {
    const { GET_ALL_REPS_BY_PROVIDER_OID } = ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;
    const entry = { ...GET_ALL_REPS_BY_PROVIDER_OID, ...loader };
    const answer = await this.http.call<RepsReply | null>(entry, this.common.updateObjectToURl(query));
    if (answer.end !== 'answered') return answer;
    const { repList, totalNoOfRecords = 0 } = answer.value ?? {};
    return { end: 'answered', value: { rows: repList ?? [], total: totalNoOfRecords } };
  }

  /** Does the same as `load`, and reports the search to analytics. */
  async find(query: ProviderRepQuery, loader?: Loader): Promise<CallResult<Page<ProviderRepRecord>>> {
    const event = 'Rep_Search_Rep_Search_List';
    const { providerOid: customerOid, searchString, userId } = query;
    this.analytics.trackRequestEvent(event, { customerOid, searchString: searchString ?? userId });
    const answer = await this.load(query, loader);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(`${event}_Failure`, { status: failureCode(answer.failure) });
    }
    if (answer.end === 'answered') {
      this.analytics.trackSuccessEvent(`${event}_Success`, { totalNoOfRecords: answer.value.total });
    }
    return answer;
  }
}
