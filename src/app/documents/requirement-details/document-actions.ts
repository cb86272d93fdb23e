/*
 * Turns the action chosen on a requirement's page into questions, requests and the opening of the
 * next page. `carryOut` is the entry: it picks a private method, which gets the arrival records,
 * the loaded details and, for a series, the chosen dose. Uploads, edits, deletions and first
 * renewals pass through `DocumentConsent` before anything is changed. The service keeps no state
 * of its own between calls, so what the next page needs is handed over in the records of
 * `Arrivals.open`. Where an answer may come after the user has left, a check taken from `stay`
 * beforehand stops the rest.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentCapture } from '../document-capture';
import {
  DocumentDetails,
  documentDetailsFields,
  DocumentSeriesType,
  doseKeys,
  hasVisibleFields,
  isSeries,
  serialUpload,
} from '../document-details';
import { DocumentProvider } from '../document-provider';
import { DocumentRequirement, isBadgePhoto, storedDocument } from '../requirement';
import { DocumentConsent } from './document-consent';
import { RoundAction, RowAction } from './offered-actions';
import { RequirementRequests } from './requirement-requests';

/** What the page of a requirement is opened with. */
export interface RequirementArrival {
  selectedDocument: DocumentRequirement;
  /** Set only if the requirement was opened from the list of all documents, where the user then returns. */
  returnUrl?: string;
  /** "accountSpecific" or "accountSpecificCommon" from one account's documents. */
  accountsFrom?: string;
  /**
   * The account whose documents were open. After a delete it is handed back, so that the same
   * account's page can open again.
   */
  selectedFromAccount?: RepAccount;
  /** The segment that was open in the account's documents. */
  tabFrom?: string;
  /** Where a course purchase returns to, such as "manage-accounts-Optional". The third part is the segment. */
  isFrom?: string;
  /** The page is about the renewal of a document that expires. */
  isRenewalDocument?: boolean;
}

/** The selected dose series and dose. */
export interface ChosenDose {
  /**
   * Used together with `dose` when a new picture is taken; viewing a file needs the dose alone.
   */
  series?: DocumentSeriesType;
  /** The index of the dose. */
  dose?: number;
}

/**
 * The import runs when this function is called, so the modal's code needn't be loaded together
 * with this service.
 */
const accountsPage: LazyPage = () =>
  import('./documents-account-modal.component').then((m) => m.DocumentsAccountModalComponent);

/** Carries out what a representative wants done about a requirement's document. */
@Service()
export class DocumentActions {
  private readonly requests = inject(RequirementRequests);
  private readonly consent = inject(DocumentConsent);
  private readonly capture = inject(DocumentCapture);
  private readonly files = inject(DocumentProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * The returned promise settles when the chosen action is over, including its questions and the
   * opening of a page. `chosen` may be left out for a document that isn't a series.
   */
  async carryOut(
    action: RoundAction | RowAction,
    arrival: RequirementArrival,
    reply: DocumentDetails,
    chosen: ChosenDose = {},
  ): Promise<void> {
    switch (action) {
      case 'viewAccounts':
        return this.viewAccounts(arrival.selectedDocument);
      case 'upload':
        return this.upload(arrival, reply, chosen);
      case 'edit':
        return this.edit(arrival, reply, chosen);
      case 'renew':
        return this.renew(arrival, reply);
      case 'view':
        return this.view(arrival, reply, chosen);
      case 'delete':
        return this.delete(arrival);
    }
  }

  /** Returns to the list that the requirement was opened from. */
  async goBack({ returnUrl }: Partial<RequirementArrival>): Promise<void> {
    // A `returnUrl` skips the step back and opens the list directly; only its presence counts
    // here, not its value. Without one the list is the fallback, for when `back` reports that it
    // couldn't go back.
    if (!returnUrl && (await this.arrivals.back())) return;
    await this.arrivals.open('/supplier-menu/documents', { refreshPage: true }, 'back');
  }

  private async viewAccounts(requirement: DocumentRequirement): Promise<void> {
    // Has to be taken before the request, while the user is surely still on this page. Otherwise
    // the modal could open over another page.
    const isHere = this.arrivals.stay();
    const accountsObject = await this.requests.accounts(requirement);
    if (accountsObject && isHere()) await this.modals.open(accountsPage, { accountsObject });
  }

  private async upload(arrival: RequirementArrival, reply: DocumentDetails, chosen: ChosenDose): Promise<void> {
    if (await this.consent.toUpload(arrival.selectedDocument)) await this.takePicture(arrival, reply, chosen);
  }

  /** Replaces the file, or only changes the values of the form. */
  private async edit(arrival: RequirementArrival, reply: DocumentDetails, chosen: ChosenDose): Promise<void> {
    const { selectedDocument, isRenewalDocument } = arrival;
    if (!(await this.consent.toUpload(selectedDocument))) return;
    const { DocumentMetaDataSummary: documentDetails } = reply;
    const { docMongoKey } = documentDetails;
    // Has three outcomes: true for a new file, false to keep the stored one, and undefined if the
    // question ended without an answer. Without a stored file there is nothing to replace, so it
    // is true at once and no question is asked.
    const isReplaced = !docMongoKey || (await this.askReplacement());
    if (isReplaced) return this.takePicture(arrival, reply, chosen);
    // Keeping the file makes sense only if there are values to change. A series, a badge photo or
    // a document without visible fields has no form to open, so the edit ends here.
    const hasForm = !isSeries(reply) && !isBadgePhoto(selectedDocument) && hasVisibleFields(documentDetails);
    // Compares with false on purpose: `!isReplaced` would also open the form after undefined, when
    // the user has answered nothing.
    if (isReplaced === false && hasForm) {
      const { accountsFrom, selectedFromAccount, tabFrom } = arrival;
      const from = { accountsFrom, selectedFromAccount, tabFrom };
      const about = { selectedDocument, isRenewalDocument, docMongoKey, documentDetails, documentDetailsFields };
      // The dose details are empty because a series never gets this far.
      await this.arrivals.open('/document-upload-metadata', { ...about, ...from, serialUploadDocumentDetails: {} });
    }
  }

  private askReplacement(): Promise<boolean | undefined> {
    const question = {
      header: this.texts.getValue('documents.label.confirmation'),
      message: this.texts.getValue('documents.label.replaceExistingDocument'),
    };
    return this.questions.ask(question, { 'common.no': false, 'common.yes': true });
  }

  /** Takes the first picture of a new document. */
  private async takePicture(arrival: RequirementArrival, reply: DocumentDetails, chosen: ChosenDose): Promise<void> {
    const imagePath = await this.capture.takePicture();
    // Without a picture nothing has been changed yet, so the user simply stays on the page.
    if (!imagePath) return;
    const { selectedDocument, isRenewalDocument, accountsFrom, selectedFromAccount } = arrival;
    const { DocumentMetaDataSummary: documentDetails, DocumentSeriesType: documentSeriesTypes } = reply;
    // The details and series types go along as they were loaded. The chosen dose is passed on as
    // it is, since index 0 is a valid dose: for the first dose of "a,b", `serialUpload` gets 0 and
    // not "no dose".
    await this.arrivals.open('/document-image-selection', {
      imagePath,
      selectedDocument,
      isRenewalDocument,
      accountsFrom,
      selectedFromAccount,
      documentDetails,
      documentDetailsFields,
      documentSeriesTypes,
      serialUploadDocumentDetails: serialUpload(documentDetails, chosen.series, chosen.dose),
    });
  }

  /** Opens the renewal's own page. The expiring document stays valid meanwhile. */
  private async renew(arrival: RequirementArrival, reply: DocumentDetails): Promise<void> {
    const { selectedDocument, accountsFrom, returnUrl, selectedFromAccount } = arrival;
    // The question comes only before the first renewal. Once there is a summary, even an empty
    // one, the renewal's page opens straight away.
    if (!reply.DocumentMetaDataSummary.renewalDocSummary && !(await this.consent.toRenew())) return;
    const from = { accountsFrom, returnUrl, selectedFromAccount };
    await this.arrivals.open('/renewal-document-details', { selectedDocument, isRenewalDocument: true, ...from });
  }

  private async view(
    { selectedDocument, isRenewalDocument }: RequirementArrival,
    reply: DocumentDetails,
    { dose }: ChosenDose,
  ): Promise<void> {
    const isSerialFileUploadDocumentType = isSeries(reply);
    // Each dose of a series has its own key, so with the keys "a,b" and dose 1 the file "b" is
    // fetched. Without a chosen dose the first key is taken. Other documents have one key, which
    // depends on whether the page is about the renewal.
    const docMongoKey = isSerialFileUploadDocumentType
      ? doseKeys(reply.DocumentMetaDataSummary)[dose ?? 0]
      : storedDocument(selectedDocument, isRenewalDocument).docMongoKey;
    const { oid: userOid = '' } = this.profiles.getLoginUserProfile();
    const about = { docOid: selectedDocument.documentOid, userOid, docMongoKey, selectedAttachmentCount: dose };
    const parameters = { ...about, isSerialFileUploadDocumentType, userType: 'Supplier' };
    // Sent before the file is fetched, so the event is recorded even if the fetch fails.
    this.analytics.trackRequestEvent('getAttachedDocument', parameters);
    await this.files.getAttachmentBlob(userOid, docMongoKey ?? '');
  }

  private async delete(arrival: RequirementArrival): Promise<void> {
    const { selectedDocument, isRenewalDocument, accountsFrom, selectedFromAccount, tabFrom } = arrival;
    // Taken before the question, so that leaving at any time from here to the end of the wait is
    // noticed.
    const isHere = this.arrivals.stay();
    if (!(await this.consent.toDelete(selectedDocument, isRenewalDocument))) return;
    // The loader stays until the user is back, since this page shows a document that no longer exists.
    await this.ui.whileLoading(async () => {
      // After a failed delete the document still exists, so the page stays open and only the
      // loader goes.
      if (!(await this.requests.delete(selectedDocument, isRenewalDocument))) return;
      await wait(1500);
      // The user may have left during the request or the wait. Opening a page now would pull them
      // away from where they are.
      if (!isHere()) return;
      if (accountsFrom) {
        // Here `selectedDocument` carries the account, not the requirement that was deleted.
        const records = { selectedDocument: selectedFromAccount, accountsFrom, popFrom: tabFrom };
        await this.arrivals.open('/account-specific-documents', records, 'back');
        return;
      }
      await this.arrivals.open('/supplier-menu/documents', { popFrom: 'Common', refreshPage: true }, 'back');
    }, 'Please wait');
  }
}
