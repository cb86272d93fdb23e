import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Page, PageStart } from '../../kit/paged-list/paged-list';

/** A health system with emergency policies. */
export interface GlobalPolicyCustomer {
  customerOid: string;
  /** The representative's record at the health system. */
  repOid: string;
  customerName: string;
  /** 1 if all policies are acknowledged. */
  statusCode?: number;
}

export interface GlobalPolicy {
  credDefname: string;
  definitionOid: string;
  /** 1 if the policy is acknowledged. */
  statusCode?: number;
  /** HTML. */
  why?: string;
  how?: string;
}

interface CustomersReply {
  globalPolicyEnabledCustomerList?: GlobalPolicyCustomer[];
  totalNoOfRecords?: number;
}

/** The number of health systems on a page. */
export const PAGE_SIZE = 10;

const credTempTypeCode = 'ACK';

/**
 * The policies that health systems want all their representatives to acknowledge. If a request fails, the user is told.
 */
@Service()
export class EmergencyPolicies {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads one page of health systems. Returns undefined if that fails. */
  async customers({ startIndex, quiet }: PageStart): Promise<Page<GlobalPolicyCustomer> | undefined> {
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    const { GET_ACCOUNT_REQUESTS } = ServiceCatalogue.EMERGENCY_POLICIES_SERVICES_CONFIG;
    const request = { userOid, credTempTypeCode, startIndex, results: PAGE_SIZE, pagination: true };
    this.track(GET_ACCOUNT_REQUESTS, request);
    const reply = await this.http.answerTo<CustomersReply>({ ...GET_ACCOUNT_REQUESTS, quiet }, request);
    return reply && { rows: reply.globalPolicyEnabledCustomerList ?? [], total: reply.totalNoOfRecords ?? 0 };
  }

  /** Returns undefined if the policies can't be loaded. */
  async policies(customerOid: string, repOid: string): Promise<GlobalPolicy[] | undefined> {
    const { GET_GLOBAL_POLICIES } = ServiceCatalogue.EMERGENCY_POLICIES_SERVICES_CONFIG;
    const request = { repOid, customerOid, credTempTypeCode };
    this.track(GET_GLOBAL_POLICIES, request);
    const reply = await this.http.answerTo<object>(GET_GLOBAL_POLICIES, request);
    return reply && listOf(reply);
  }

  /** Returns whether the acknowledgement was saved. */
  async acknowledge({ definitionOid }: GlobalPolicy, parentOid: string): Promise<boolean> {
    const { SAVE_CREDENTIALING_USER_DEFINITION } = ServiceCatalogue.EMERGENCY_POLICIES_SERVICES_CONFIG;
    const definition = { parentOid, credentialingDefinitionOid: definitionOid, userType: 'SUPPLIER', statusCode: 1 };
    const request = { CredentialingUserDefinition: definition };
    this.track(SAVE_CREDENTIALING_USER_DEFINITION, request);
    return !!(await this.http.answerTo(SAVE_CREDENTIALING_USER_DEFINITION, request));
  }

  private track(entry: HttpServiceConfig, request: object): void {
    this.analytics.trackRequestEvent(eventOf(entry), request);
  }
}
