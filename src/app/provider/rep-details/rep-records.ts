/*
 * Loads what a hospital can see about one representative: the representative's own record, and
 * three lists of documents, policies and badging events. Callers go through `rep` for the record
 * and through `list` for a list, which picks one private loader by name. Each loader turns its
 * answer into a `RepList` that holds either rows or a message, so a view can show one or the
 * other. A refused request becomes a message, while any other missing answer becomes undefined.
 * The class keeps no state between calls, so the calls can come in any order.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { DayRange } from '../../core/time/day-range';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserPolicy } from '../../documents/policies/policies.service';
import { RepRequirement } from '../../documents/rep-requirement';
import { SelectedRepDetails } from '../../documents/selected-rep-details';
import { BadgingHistoryRecord, badgingHistoryQuery } from '../badging-events';
import { BadgingReport } from '../badging-report';
import { ProviderRepRecord, ProviderReps } from '../provider-reps';
import { RequirementGroup, requirementGroups } from './requirement-groups';

export type RepListName = 'documents' | 'policies' | 'badgingHistory';

/** One of the lists about a representative: rows of one kind, or a message instead, as HTML. */
export interface RepList {
  groups?: readonly RequirementGroup[];
  policies?: readonly UserPolicy[];
  events?: readonly BadgingHistoryRecord[];
  message?: string;
}

/**
 * The list may be null or absent as well as empty. The loader treats all three as no requirements.
 */
interface RequirementsReply {
  requirements?: RepRequirement[] | null;
  totalRecords?: number;
}

interface PoliciesReply {
  userPolicies?: UserPolicy[] | null;
  totalNoOfRecords?: number;
}

/** Loads a hospital's records about one representative. */
@Service()
export class RepRecords {
  private readonly http = inject(HttpService);
  private readonly reps = inject(ProviderReps);
  private readonly report = inject(BadgingReport);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** Resolves with null if the hospital doesn't know the representative, and with undefined if the request fails. */
  async rep({ customerOid, userId }: SelectedRepDetails): Promise<ProviderRepRecord | null | undefined> {
    // The user ID narrows the search to one person, so one row is enough. Pages count from 0 here,
    // unlike in the document and policy requests below, which start at page 1.
    const query = { providerOid: customerOid, page: 0, size: 1, sort: 'firstName,asc', userId } as const;
    const answer = await this.reps.find(query, { isloading: false });
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    // An answer without rows gives null, which callers must keep apart from undefined: null means
    // that the hospital has no such representative, undefined that nothing is known.
    return answer.end === 'answered' ? (answer.value.rows[0] ?? null) : undefined;
  }

  /** Resolves with undefined if the list doesn't arrive. */
  list(name: RepListName, rep: SelectedRepDetails, days: DayRange): Promise<RepList | undefined> {
    // Only the badging history depends on `days`. The other two lists ignore the range.
    if (name === 'documents') return this.documents(rep);
    return name === 'policies' ? this.policies(rep) : this.badgingHistory(rep, days);
  }

  private async documents({ userOid, repOid, customerOid }: SelectedRepDetails): Promise<RepList | undefined> {
    const { GET_ACCOUNT_SPECIFIC_DOCUMENTS } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const event = 'Rep_Documents_and_Policies';
    const asked = { includeBackgroundCheck: true, page: 1, size: 200, docTypes: 'common,account' };
    this.analytics.trackRequestEvent(event, { repOid, ...asked, customerOids: customerOid, sort: 'sortKey,asc' });
    const answer = await this.http.call<RequirementsReply | null>(
      forUser(GET_ACCOUNT_SPECIFIC_DOCUMENTS, userOid),
      `includeBackgroundCheck=true&page=1&size=200&docTypes=common,account,optional&customerOids=${customerOid}`,
    );
    // The event name is shared by the request, its success and its failure, so a refusal is
    // tracked here as `Rep_Documents_and_Policies_Failure`.
    if (answer.end !== 'answered') return this.refusal(answer, `${event}_Failure`);
    // The body itself can be null, hence the optional access before the fallback to an empty list.
    const requirements = answer.value?.requirements ?? [];
    const { totalRecords } = answer.value ?? {};
    this.analytics.trackSuccessEvent(`${event}_Success`, { totalRecords, requirementsCount: requirements.length });
    if (!requirements.length) return { message: 'There are no documents to display.' };
    // Grouping can drop requirements that fit no group, so `groups` may be empty even though there
    // were requirements.
    return { groups: requirementGroups(requirements) };
  }

  private async policies(rep: SelectedRepDetails): Promise<RepList | undefined> {
    const { userOid, repOid, customerOid, firstName, lastName } = rep;
    const page = { startIndex: 0, pagination: true, results: 200, sort: 'sortKey', dir: 'asc' };
    const asked = { userOid, repOid, customerOid, docTypeCode: 'ACK', ...page };
    this.analytics.trackRequestEvent('repsGetPoliciesReq', asked);
    const answer = await this.http.call<PoliciesReply | null>(
      forUser(ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_POLICIES, userOid),
      `page=1&size=200&customerOid=${customerOid}`,
    );
    if (answer.end !== 'answered') return this.refusal(answer, 'repsGetPoliciesFailure');
    const policies = answer.value?.userPolicies ?? [];
    const { totalNoOfRecords } = answer.value ?? {};
    const told = { status: 'success', totalNoOfRecords, listLength: policies.length };
    this.analytics.trackSuccessEvent('repsGetPoliciesSuccess', told);
    if (policies.length) return { policies };
    // The message is shown as HTML, so the names go in through the `markup` tag and not through a
    // plain template string.
    return { message: markup`There were no required Acknowledgments found for ${firstName} ${lastName}` };
  }

  private async badgingHistory(rep: SelectedRepDetails, days: DayRange): Promise<RepList | undefined> {
    const { customerOid, userId: userInformation } = rep;
    const answer = await this.report.load(badgingHistoryQuery({ customerOid, days, userInformation, dir: 'desc' }));
    // Rows win. An answer with no rows falls through to the message below.
    if (answer.end === 'answered' && answer.value.rows.length) return { events: answer.value.rows };
    // An empty history and a refusal give the same text. Any other end, such as a lost connection,
    // gives undefined, so that the caller can tell that the list never arrived.
    const isNone = answer.end === 'answered' || answer.end === 'refused';
    return isNone ? { message: this.texts.getValue('repDetails.label.repBadginHistoryError') } : undefined;
  }

  private refusal(answer: CallResult<unknown>, event: string): RepList | undefined {
    // Only a refusal carries a failure to explain. For the other ends the list stays undefined.
    if (answer.end !== 'refused') return undefined;
    // Uses `||` and not `??`, so that an empty detail also falls back to the general text.
    const message = failureDetail(answer.failure) || this.texts.getValue('common.somethingWentWrong.message');
    this.analytics.trackRequestEvent(event, { status: message });
    return { message };
  }
}
