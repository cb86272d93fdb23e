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
  /** Their company. */
  legalName: string;
  /** The address that they sign in with. */
  userId: string;
  workPhone: string;
  docAlertStatus?: string;
  /** "FAIL" when requirements are not met, "Blocked" when the hospital has blocked them. */
  reqStatusForReport?: string;
  /** "FAIL" when an important policy is not acknowledged. */
  criticalPolicyStatus?: string;
  blockedStatus?: boolean;
}

/** Which of a hospital's representatives are wanted, in the order of the query's parameters. */
export interface ProviderRepQuery {
  /** The hospital's account. */
  providerOid: string;
  /** From 0. */
  page: number;
  size: number;
  searchString?: string;
  sort: 'firstName,asc' | 'legalName,asc';
  /** The address that the one who is wanted signs in with. */
  userId?: string;
  /** Without those whom the hospital has blocked. */
  filterBlockedRep?: true;
}

interface RepsReply {
  repList?: ProviderRepRecord[] | null;
  totalNoOfRecords?: number;
}

type Loader = Pick<Partial<HttpServiceConfig>, 'isloading' | 'loadingMessage' | 'quiet'>;

/** Lists the representatives who are registered with a hospital. */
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

  /** The same for whoever looks for somebody, by a text or an address. */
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
