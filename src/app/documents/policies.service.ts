import { inject, Service, signal } from '@angular/core';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureDetail } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { LocalizationService } from '../core/localization/localization.service';
import { LoginProfileService } from '../core/profile/login-profile.service';

/** A policy that a health system wants its representatives to acknowledge. */
export interface UserPolicy {
  customerName: string;
  policyName: string;
  /** "Acknowledged", or anything else while that is still to be done. */
  docStatus?: string;
  /** There is a document to open. */
  docDefHasTemplate?: boolean;
  /** HTML. */
  docDefAckText?: string;
  templateOid: string;
  documentDefinitionOid: string;
  /** 1 while the policy is to be acknowledged, 999 afterwards. */
  sortKey: number;
  /** The switch that acknowledges it. */
  value?: boolean;
}

/** The policies of one health system. */
export interface HealthSystemPolicyGroup {
  customerName: string;
  policyList: UserPolicy[];
  /** The lowest of its policies. */
  sortKey: number;
}

interface PoliciesReply {
  userPolicies?: UserPolicy[] | null;
  totalNoOfRecords?: number;
}

/** The representative's policies by health system, those with something to acknowledge first. */
@Service()
export class PoliciesService {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);

  private readonly groups = signal<readonly HealthSystemPolicyGroup[]>([]);
  private readonly error = signal('');

  readonly accountList = this.groups.asReadonly();
  /** What to show in place of a list. */
  readonly displayErrorContent = this.error.asReadonly();

  readonly docStatusIcons = {
    pass: { icon: 'checkmark-circle-outline', color: 'talmor-green' },
    fail: { icon: 'close-circle-outline', color: 'talmor-red' },
  } as const;

  /** Resolves with whether the server has answered, be it with a refusal. The list is empty until then. */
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

  /** To be called when a policy was acknowledged. */
  sortArrayFromSortkey(): void {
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
