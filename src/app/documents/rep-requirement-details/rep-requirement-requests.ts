import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { completeDetails, DocumentDetails } from '../document-details';
import { RepRequirement } from '../rep-requirement';
import { RequirementRequests } from '../requirement-details/requirement-requests';
import { detailsParameters } from '../requirement-events';
import { SelectedRepDetails } from '../selected-rep-details';

/** What the page of a representative's requirement is opened with. */
export interface RepRequirementArrival {
  selectedDocument: RepRequirement;
  /** The representative's ids, not those of the signed-in user. */
  userOid: string;
  vendorOid: string;
  /** The list of the representative's that the requirement was opened from. */
  docType: 'document' | 'policy';
  selectedRep: SelectedRepDetails;
  /** The page to return to. Defaults to the search for representatives. */
  routerNavigation?: string;
}

/** Hospital staff's requests about one of a representative's requirements. */
@Service()
export class RepRequirementRequests {
  private readonly own = inject(RequirementRequests);
  private readonly http = inject(HttpService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Returns undefined if the details can't be loaded. If the server refuses, the user is told why. */
  async load(arrival: RepRequirementArrival): Promise<DocumentDetails | undefined> {
    const { GET_DOCUMENT_BY_DOCUMENT_ID } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const { selectedDocument: requirement, userOid, vendorOid, selectedRep } = arrival;
    const isSharable = requirement.templateAutoAssignable === true || arrival.docType === 'policy';
    const docType = isSharable ? 'sharable' : 'nonSharable';
    const docOid = requirement.documentOid ?? '';
    const documentOid = requirement.docDefOid || requirement.documentDefinitionOid || '';
    const asked = { docOid, docType, vendorOid, documentOid: documentOid || 'NA', userOid };
    this.analytics.trackRequestEvent('Documents_Get_Document_Details', asked);
    const answer = await this.http.call<Partial<DocumentDetails> | null>(
      fillPath(GET_DOCUMENT_BY_DOCUMENT_ID, { userOid, documentOid }),
      `docOid=${docOid}&docType=${docType}&vendorOid=${vendorOid}&customerOid=${selectedRep.customerOid}`,
    );
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    if (answer.end !== 'answered') return undefined;
    const details = completeDetails(answer.value);
    const parameters = details && detailsParameters(details.DocumentMetaDataSummary);
    this.analytics.trackSuccessEvent('GetDocDetailsSuccess', parameters);
    return details;
  }

  /** Returns whether the document was deleted. If the server refuses, the user is told why. */
  async delete(arrival: RepRequirementArrival, documentOid: string): Promise<boolean> {
    const { selectedDocument, userOid, vendorOid } = arrival;
    const isGone = await this.own.deleteOf({ userOid, vendorOid }, documentOid, selectedDocument);
    if (isGone) this.analytics.trackSuccessEvent('deleteDocumentSuccess', { documentOid, userOid, vendorOid });
    return isGone;
  }
}
