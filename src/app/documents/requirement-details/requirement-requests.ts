/*
 * Sends the requests about a requirement: loading its details, deleting its document and listing
 * the accounts that want it. Each method reads the ids it needs, reports the request to analytics,
 * fills the path of a catalogue entry and then looks at how the call ended. A refused call carries
 * a failure that can be reported, and any end other than 'answered' gives undefined or false.
 * Callers therefore check the result instead of catching an error.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { fillPath } from '../../core/catalogue/fill-path';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { failureCode, failureDetail } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { completeDetails, DocumentDetails } from '../document-details';
import { DocumentRequirement, storedDocument } from '../requirement';
import { detailsParameters } from '../requirement-events';

/** An account that wants a shared document. */
export interface RequiredAccount {
  /**
   * The name is what the list of accounts shows and searches.
   */
  customerName: string;
}

/** The signed-in representative's requests about one requirement. */
@Service()
export class RequirementRequests {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Loads the details with the stored document, or with its renewal. Returns undefined if that fails. */
  async load(requirement: DocumentRequirement, isRenewalDocument = false): Promise<DocumentDetails | undefined> {
    const { GET_DOCUMENT_BY_DOCUMENT_ID: entry } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const { docDefOid = '', userOid = '', featureOid } = requirement;
    // Without a stored document the id is empty and the request is still sent, since the details
    // are needed for an upload too.
    const documentOid = storedDocument(requirement, isRenewalDocument).documentOid ?? '';
    const { vendorOid = '' } = this.profiles.getLoginUserProfile();
    const docType = requirement.templateAutoAssignable ? 'sharable' : 'nonSharable';
    // Two ids are easily mixed up here: docOid is the stored document, whereas documentOid in the
    // event and in the path is the requirement's docDefOid.
    const ids = { docOid: documentOid, vendorOid, userOid };
    // The 'NA' is for the analytics event only. The path gets the plain docDefOid, and the query
    // leaves out a missing featureOid altogether.
    const asked = { featureOid: featureOid || 'NA', documentOid: docDefOid || 'NA' };
    this.analytics.trackRequestEvent(eventOf(entry), { ...ids, docType, ...asked, isRenewalDocument });

    const query = `docOid=${documentOid}&docType=${docType}&vendorOid=${vendorOid}`;
    const answer = await this.http.call<Partial<DocumentDetails> | null>(
      fillPath(entry, { userOid, documentOid: docDefOid }),
      featureOid ? `${query}&featureOid=${featureOid}` : query,
    );
    // Only a refusal has a failure with a code. Other unanswered calls go unreported and return
    // undefined below.
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(`${eventOf(entry)}_Failure`, { status: failureCode(answer.failure) });
    }
    if (answer.end !== 'answered') return undefined;
    // The answer may be partial or null, so the details can be missing even after a successful
    // call. The caller then gets undefined, just as after a failure.
    const details = completeDetails(answer.value);
    const parameters = details && detailsParameters(details.DocumentMetaDataSummary);
    this.analytics.trackSuccessEvent(`${eventOf(entry)}_Success`, parameters);
    return details;
  }

  /** Returns whether the document was deleted. If the server refuses, the user is told why. */
  async delete(requirement: DocumentRequirement, isRenewal = false): Promise<boolean> {
    // Picks the renewal or the document itself, as load does, so the page deletes the one it
    // shows. The user comes from the signed-in profile, though, and not from the requirement.
    const { documentOid } = storedDocument(requirement, isRenewal);
    const { oid: userOid = '', vendorOid = '' } = this.profiles.getLoginUserProfile();
    const isGone = await this.deleteOf({ userOid, vendorOid }, documentOid ?? '', requirement);
    // Success is tracked here and not in deleteOf, so a direct call of deleteOf reports only the
    // request.
    if (isGone) this.analytics.trackSuccessEvent('deleteDocumentSuccess', { status: 'Success' });
    return isGone;
  }

  /** Deletes a document of any user. */
  async deleteOf(
    { userOid, vendorOid }: { userOid: string; vendorOid: string },
    documentOid: string,
    { templateType }: DocumentRequirement,
  ): Promise<boolean> {
    const { DELETE_DOCUMENT } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const isCheck = templateType === 'CBC';
    // Spreading false adds nothing, so templateType is part of the event only for a background
    // check.
    const request = { documentOid, userOid, vendorOid, returnContentType: 'json', ...(isCheck && { templateType }) };
    this.analytics.trackRequestEvent(eventOf(DELETE_DOCUMENT), request);
    const entry = fillPath(DELETE_DOCUMENT, { userOid, documentOid });
    // The parameters belong to the address here, and the body of the call stays empty. For vendor
    // V the address ends in '?vendorOid=V', and for a background check in
    // '?vendorOid=V&templateType=CBC'.
    const url = `${entry.url}?vendorOid=${vendorOid}${isCheck ? '&templateType=CBC' : ''}`;
    const answer = await this.http.call({ ...entry, url }, '');
    // The alert is for refusals only. Any other end without an answer returns false without a
    // message from here.
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    return answer.end === 'answered';
  }

  /** Loads the accounts that require the document. If the server refuses, the user is told why. */
  async accounts({ templateOid = '', requiredDoc }: DocumentRequirement): Promise<RequiredAccount[] | undefined> {
    // The accounts are those of the signed-in user, whatever user the requirement names.
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    this.analytics.trackRequestEvent('View_Accounts_Req', { userOid, templateOid, requiredDoc });
    const { GET_DOCUMENT_REQUIRED_ACCOUNTS_LIST } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
    const entry = fillPath(GET_DOCUMENT_REQUIRED_ACCOUNTS_LIST, { userOid, templateOid });
    const answer = await this.http.call(entry, `isRequired=${requiredDoc}`);
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    // Undefined means that the list couldn't be loaded, which a caller can tell from an empty
    // list.
    if (answer.end !== 'answered') return undefined;
    const accounts = listOf<RequiredAccount>(answer.value);
    // Reports only the number of accounts, not their names.
    this.analytics.trackSuccessEvent('View_Accounts_Success', { userDocAccountsCount: accounts.length });
    return accounts;
  }
}
