/*
 * Carries out the action that hospital staff chose for a representative's document: taking a
 * picture, opening the form, showing a file or policy, or deleting. carryOut picks the method, and
 * the methods ask the user where needed before they call a service or open the next page. The
 * arrival says whose requirement it is and the reply what is stored now; where both name a
 * document or file, the reply comes first. The class keeps no state between calls, so both are
 * passed in each time.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentCapture } from '../document-capture';
import { DocumentDetails, documentDetailsFields, doseKeys, hasVisibleFields, isSeries } from '../document-details';
import { DocumentProvider } from '../document-provider';
import { PolicyFiles } from '../policies/policy-files';
import { templateOidOf } from '../rep-requirement';
import { isBadgePhoto, isCompanyDocument } from '../requirement';
import { RoundButton } from '../round-actions/round-actions.component';
import { RepRequirementArrival, RepRequirementRequests } from './rep-requirement-requests';

/** Carries out what hospital staff want done about a representative's document. */
@Service()
export class RepDocumentActions {
  private readonly requests = inject(RepRequirementRequests);
  private readonly capture = inject(DocumentCapture);
  private readonly files = inject(DocumentProvider);
  private readonly policyFiles = inject(PolicyFiles);
  private readonly profiles = inject(LoginProfileService);
  /**
   * Used with the signed-in user's id, unlike the requests, which use the representative's ids
   * from the arrival.
   */
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * The dose matters only for viewing. The other actions concern the document as a whole.
   */
  async carryOut(
    action: RoundButton,
    arrival: RepRequirementArrival,
    reply: DocumentDetails,
    dose?: number,
  ): Promise<void> {
    switch (action) {
      case 'upload':
        return this.takePicture(arrival, reply);
      case 'edit':
        return this.edit(arrival, reply);
      case 'view':
        return this.openFile(arrival, reply, { dose });
      case 'viewPolicy':
        return this.viewPolicy(arrival, reply);
      case 'delete':
        return this.delete(arrival, reply);
    }
  }

  /** Returns to the page where the representative was opened, which then shows the representative again. */
  async goBack(arrival: Partial<RepRequirementArrival>): Promise<void> {
    // The arrival may be empty if the page was opened without one. Then both records are undefined
    // and the default page opens.
    const { routerNavigation, selectedRep: selectedRepDetails, docType: sourceType } = arrival;
    const records = { selectedRepDetails, sourceType };
    await this.arrivals.open(routerNavigation || '/provider-menu/rep-search', records, 'back');
  }

  /** Opens the stored file that `key` names, or else that of the dose or of the document. */
  async openFile(
    { selectedDocument, userOid, selectedRep }: RepRequirementArrival,
    reply: DocumentDetails,
    { dose, key }: { dose?: number; key?: string },
  ): Promise<void> {
    const { DocumentMetaDataSummary: details } = reply;
    const isSerialFileUploadDocumentType = isSeries(reply);
    // In a series the first dose counts if none is selected. Otherwise the document's own key is
    // used.
    const own = isSerialFileUploadDocumentType ? doseKeys(details)[dose ?? 0] : details.docMongoKey;
    // A key that was passed in wins, then the one from the reply, then the one from the list. With
    // "new" in the reply and "old" in the list, "new" is opened.
    const docMongoKey = key ?? (own || selectedDocument.docMongoKey || '');
    const { customerOid } = selectedRep;
    this.analytics.trackRequestEvent('getAttachedDocument', {
      docOid: selectedDocument.documentOid,
      userOid,
      docMongoKey,
      customerOid,
      userType: 'Buyer',
      selectedAttachmentCount: dose,
      isSerialFileUploadDocumentType,
    });
    await this.files.getAttachmentBlob(userOid, docMongoKey, customerOid);
  }

  /** Replaces the file, or only changes the values of the form. */
  private async edit(arrival: RepRequirementArrival, reply: DocumentDetails): Promise<void> {
    // The order of the checks matters: the warning about a shared document comes before everything
    // else, and the question about replacing a file comes only once it is clear that there is a
    // single file to replace.
    const { selectedDocument } = arrival;
    const isShared = isCompanyDocument(selectedDocument) && selectedDocument.templateAutoAssignable === true;
    if (isShared && !(await this.confirm('common.alert', 'editDocConfirmation'))) return;
    const { DocumentMetaDataSummary: details } = reply;
    // With no file stored there is nothing to replace, so the picture is taken without a question.
    if (!details.docMongoKey) return this.takePicture(arrival, reply);
    // A series goes straight to the form, because a new file would replace those of all doses.
    if (isSeries(reply)) return this.openForm(arrival, reply);
    // Gives true, false or, if no answer was chosen, undefined. The last two must be told apart
    // below.
    const isReplaced = await this.ask('documents.label.confirmation', 'replaceExistingDocument', {
      'common.no': false,
      'common.yes': true,
    });
    if (isReplaced) return this.takePicture(arrival, reply);
    // No answer ends the edit, while "No" goes on to the form. A badge photo ends here even if it
    // has visible fields.
    if (isReplaced === undefined || isBadgePhoto({ templateOid: templateOidOf(selectedDocument) })) return;
    if (hasVisibleFields(details)) return this.openForm(arrival, reply);
    // The file stays and there is no form to fill in, so no page opens. Only the signed-in user's
    // profile is refreshed.
    await this.refresher.authSvUserProfileCC(this.profiles.getLoginUserProfile().userId ?? '');
  }

  /** Opens the form for a document that keeps its file. */
  private async openForm(arrival: RepRequirementArrival, reply: DocumentDetails): Promise<void> {
    // The key of the kept file is passed beside the details, where takePicture passes the path of
    // a new picture instead.
    const { docMongoKey } = reply.DocumentMetaDataSummary;
    await this.arrivals.open('/document-rep-upload-metadata', { docMongoKey, ...handedOn(arrival, reply) });
  }

  /** Takes the first picture of a new document. */
  private async takePicture(arrival: RepRequirementArrival, reply: DocumentDetails): Promise<void> {
    const imagePath = await this.capture.takePicture();
    // Without a picture the user stays on this page.
    if (!imagePath) return;
    await this.arrivals.open('/document-rep-image-selection', { imagePath, ...handedOn(arrival, reply) });
  }

  private async viewPolicy({ userOid, vendorOid, selectedRep }: RepRequirementArrival, reply: DocumentDetails) {
    // Missing ids become empty texts, so PolicyFiles is not handed undefined for them.
    const { defOid: docDefOid = '', templateOid = '' } = reply.DocumentMetaDataSummary;
    const { customerOid } = selectedRep;
    await this.policyFiles.open(userOid, { docDefOid, vendorOid, templateOid, customerOid });
  }

  /**
   * Asks first, then deletes, waits and goes back. Cancelling leaves before any request or loader
   * starts.
   */
  private async delete(arrival: RepRequirementArrival, reply: DocumentDetails): Promise<void> {
    if (!(await this.confirm('documents.label.confirmation', 'deleteProviderDocument'))) return;
    // The list may be older than the reply, so its id is only the fallback. With NEW in the reply
    // and OLD in the list, NEW is deleted.
    const documentOid = reply.DocumentMetaDataSummary.docOid || arrival.selectedDocument.documentOid || '';
    // Has to be taken before the request, while the user is surely still on this page.
    const isHere = this.arrivals.stay();
    // The loader stays until the user is back, since this page shows a document that no longer exists.
    await this.ui.whileLoading(async () => {
      // After a failed deletion the page stays open, as its document still exists.
      if (!(await this.requests.delete(arrival, documentOid))) return;
      await wait(1500);
      // Checked after the wait, because the user may have left in the meantime and must not be
      // pulled away from another page.
      if (isHere()) await this.goBack(arrival);
    }, 'Please wait');
  }

  /**
   * Closing the question without an answer counts as cancelling.
   */
  private async confirm(header: string, message: string): Promise<boolean> {
    return !!(await this.ask(header, message, { 'common.cancel': false, 'common.continue': true }));
  }

  /**
   * The header is a complete text key, the message only the end of one: "editDocConfirmation"
   * becomes "documents.label.editDocConfirmation". The keys of the answers are text keys of the
   * buttons, their values what is returned.
   */
  private ask(header: string, message: string, answers: Record<string, boolean>): Promise<boolean | undefined> {
    const question = {
      header: this.texts.getValue(header),
      message: this.texts.getValue(`documents.label.${message}`),
    };
    return this.questions.ask(question, answers);
  }
}

/** Passed to the pages for pictures and for the form. */
function handedOn(
  arrival: RepRequirementArrival,
  { DocumentMetaDataSummary: documentDetails }: DocumentDetails,
): object {
  // The pages get the representative as repDetails, whereas goBack passes the same record as
  // selectedRepDetails.
  const { selectedDocument, userOid, vendorOid, selectedRep: repDetails } = arrival;
  return { selectedDocument, documentDetails, documentDetailsFields, userOid, vendorOid, repDetails };
}
