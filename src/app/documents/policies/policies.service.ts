import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureCode, failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { ErrorConstants } from '../../core/messages/error-constants';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';

/** A policy that a health system wants its representatives to acknowledge. */
export interface UserPolicy {
  customerName: string;
  policyName: string;
  /** "Acknowledged", or any other value until then. */
  docStatus?: string;
  /** The policy has a file to open. */
  docDefHasTemplate?: boolean;
  /** HTML. */
  docDefAckText?: string;
  templateOid: string;
  documentDefinitionOid: string;
  /** 1 until the policy is acknowledged, then 999. */
  sortKey: number;
}

/** The policies of one health system. */
export interface HealthSystemPolicyGroup {
  customerName: string;
  policyList: UserPolicy[];
  /** The lowest `sortKey` of the group's policies. */
  sortKey: number;
}

interface PoliciesReply {
  userPolicies?: UserPolicy[] | null;
  totalNoOfRecords?: number;
}

/** The representative's policies by health system. Health systems with unacknowledged policies come first. */
@Service()
export class PoliciesService {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly errors = inject(ErrorConstants);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  private readonly groups = signal<readonly HealthSystemPolicyGroup[]>([]);
  private readonly error = signal('');

  readonly accountList = this.groups.asReadonly();
  /** The message to show in place of the list. */
  readonly displayErrorContent = this.error.asReadonly();

  readonly docStatusIcons = {
    pass: { icon: 'checkmark-circle-outline', color: 'talmor-green' },
    fail: { icon: 'close-circle-outline', color: 'talmor-red' },
  } as const;

  /** Empties the list and loads it again. Returns whether the server answered, even if it refused. */
  async getUserPolicies(): Promise<boolean> {
    this.groups.set([]);
    this.error.set('');
    const { oid } = this.profiles.getLoginUserProfile();
    if (!oid) return false;
    const entry = forUser(ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_POLICIES, oid);
    const loadingMessage = 'My Health Systems with Policies';
    const answer = await this.http.call<PoliciesReply | null>({ ...entry, loadingMessage }, '');
    if (answer.end === 'refused') {
      this.groups.set([]);
      this.error.set(failureDetail(answer.failure) || this.texts.getValue('common.somethingWentWrong.message'));
    }
    if (answer.end === 'answered') {
      const { userPolicies, totalNoOfRecords = 0 } = answer.value ?? {};
      this.groups.set(byHealthSystem(userPolicies?.slice(0, totalNoOfRecords) ?? []));
      this.sortArrayFromSortkey();
      this.error.set(this.groups().length ? '' : this.texts.getValue('common.errorMessage.noRecordsFound'));
    }
    return answer.end === 'refused' || answer.end === 'answered';
  }

  /**
   * Saves that the representative has read a policy and will follow it, and moves the policy to the end of its group.
   * Returns whether that worked; if the server refuses, the user is told why.
   */
  async acknowledge(policy: UserPolicy, group: HealthSystemPolicyGroup): Promise<boolean> {
    const { SAVE_DOCUMENT_METADATA } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const event = 'Document_Save_MetaData';
    const { oid: userOid = '', vendorOid } = this.profiles.getLoginUserProfile();
    const request = { templateOid: policy.templateOid, isAcknowledge: true, docDefOid: policy.documentDefinitionOid };
    this.analytics.trackRequestEvent(event, { ...request, userOid, vendorOid });
    const entry = forUser(SAVE_DOCUMENT_METADATA, userOid);
    const answer = await this.http.call(entry, { ...request, documentDetail: { userOid, vendorOid } });
    if (answer.end === 'refused') {
      const status = failureCode(answer.failure);
      this.ui.showAlert(this.errors.handleError(status) || failureDetail(answer.failure));
      this.analytics.trackRequestEvent(`${event}_Failure`, { status });
    }
    if (answer.end !== 'answered') return false;

    this.analytics.trackSuccessEvent(`${event}_Success`, { status: 'Success' });
    policy.sortKey = 999;
    const others = group.policyList.filter((other) => other !== policy);
    group.policyList = [...others, policy].sort((a, b) => a.sortKey - b.sortKey);
    group.sortKey = group.policyList[0]!.sortKey;
    this.sortArrayFromSortkey();
    return true;
  }

  private sortArrayFromSortkey(): void {
    this.groups.update((groups) => [...groups].sort((a, b) => a.sortKey - b.sortKey));
  }
}

function byHealthSystem(policies: readonly UserPolicy[]): HealthSystemPolicyGroup[] {
  const groups = new Map<string, HealthSystemPolicyGroup>();
  for (const received of policies) {
    const { customerName, docStatus } = received;
    const sortKey = docStatus === 'Acknowledged' ? 999 : 1;
    const group = groups.get(customerName) ?? { customerName, policyList: [], sortKey };
    group.policyList.push({ ...received, sortKey });
    group.sortKey = Math.min(group.sortKey, sortKey);
    groups.set(customerName, group);
  }
  return [...groups.values()];
}
