/*
 * Gives the pages for handing in a document what is particular to a representative: whose document
 * it is, which ids and dose data go into the request, and where to go afterwards. open has to come
 * first, because the other steps read the arrival that it stores. confirm then asks what the file
 * proves and keeps the answer, which complete uses to build the request. After the save, leave
 * finds the way back from the same arrival.
 */
import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { CallEnd } from '../../core/http/http.service';
import { initials } from '../../core/profile/initials';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { within } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { RepAccount } from '../../session/registration/rep-account';
import { DocumentSeriesType, SerialUploadDocumentDetails } from '../document-details';
import { DocumentProvider } from '../document-provider';
import { storedDocument } from '../requirement';
import { DocumentEntries, SaveBadgePhotoRequest, SaveDocumentMetadataRequest } from './document-actor';
import { DoseQuestions } from './dose-questions';
import { withNewDose } from './dose-series';
import { dayOf } from './metadata-form/metadata-rules';
import { HandInRecords, PageActor } from './page-actor';

/** Passed to the pages where representatives hand in a document of their own. */
export interface HandInArrival extends HandInRecords {
  /** The dose that the file is for; empty outside a series. */
  serialUploadDocumentDetails: SerialUploadDocumentDetails | Record<string, never>;
  /**
   * confirm looks for the entry whose code equals the docSeriesType of the dose. Without a match
   * the questions are asked without a type.
   */
  documentSeriesTypes?: readonly DocumentSeriesType[];
  /** The document is the renewal of one that expires. */
  isRenewalDocument?: boolean;
  /** Where the requirement was opened, if not in the list of all documents. */
  accountsFrom?: string;
  /**
   * Handed back to the account's documents on return, under the name selectedDocument.
   */
  selectedFromAccount?: RepAccount;
  /**
   * Handed back to the account's documents as popFrom.
   */
  tabFrom?: string;
}

/** These events are sent with the details of the requirement. */
const eventsOfPage = [
  'documentSaveInitiated',
  'uploadBtnClicked',
  'getUserProfileFailed',
  'uploadFileError',
  'uploadFileFailed',
  'uploadDocFailed',
];

/** A representative who hands in a document of their own. Each page has its own instance. */
@Service({ autoProvided: false })
export class Representative implements PageActor {
  private readonly profiles = inject(LoginProfileService);
  private readonly photos = inject(BadgePhotoService);
  private readonly files = inject(DocumentProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(DoseQuestions);
  private readonly analytics = inject(AnalyticsService);

  readonly screens = { pictures: 'Document Image Selection', form: 'Document Upload Metadata' };
  readonly formPage = '/document-upload-metadata';
  readonly home = '/supplier-menu/documents';
  readonly savesZero = false;

  /**
   * Undefined until open is called.
   */
  private readonly handed = signal<HandInArrival | undefined>(undefined);
  /**
   * Details of the requirement, prepared by open and added by track to the events in eventsOfPage.
   */
  private parameters: object = {};
  /**
   * Written by confirm and read by complete. Until a question is answered with yes, the file
   * counts for a single dose.
   */
  private isEntireSeries = false;

  open(arrival: HandInArrival, parameters: { component: string }): void {
    const { templateOid, docDefOid, customerName, docDefName, docStatus, docName, documentOid } =
      arrival.selectedDocument;
    // Missing or empty ids are reported as 'NA', but documentOid is passed on as it is.
    const ids = { templateOid: templateOid || 'NA', docDefOid: docDefOid || 'NA', documentOid };
    this.parameters = { ...ids, customerName, docDefName, docStatus, docName, ...parameters };
    this.handed.set(arrival);
  }

  owner(): { userOid: string; vendorOid: string } {
    const { oid = '', vendorOid = '' } = this.profiles.getLoginUserProfile();
    return { userOid: oid, vendorOid };
  }

  userId(): string {
    return this.profiles.getLoginUserProfile().userId ?? '';
  }

  /**
   * The oid tells three cases apart: a string replaces a stored document, null is a renewal with
   * nothing stored yet, and undefined is a first document. A renewal of OLD without a
   * renewalDocSummary gives null here, while OLD is sent as its parent.
   */
  requirement() {
    const { selectedDocument, isRenewalDocument } = this.arrival;
    const { templateOid = '', docDefOid = '', docName, templateName = '' } = selectedDocument;
    const { documentOid } = storedDocument(selectedDocument, isRenewalDocument);
    const oid = documentOid || (isRenewalDocument ? null : undefined);
    return { templateOid, docDefOid, name: docName || templateName, oid };
  }

  /**
   * Spreading false or undefined adds nothing, so outside a renewal and a series the request is
   * merely copied. The series comes last because it replaces docMongoKey: with a subdescription of
   * 3 and no earlier files, K becomes K,K,K for the entire series, and attachmentCount is 3.
   */
  complete(request: SaveDocumentMetadataRequest): SaveDocumentMetadataRequest {
    const { series } = this;
    return {
      ...request,
      ...this.renewal,
      ...(series && {
        docSeriesType: series.docSeriesType,
        attachmentCount: series.subdescription,
        docMongoKey: withNewDose(series, request.docMongoKey, this.isEntireSeries),
      }),
    };
  }

  completePhoto(request: SaveBadgePhotoRequest): SaveBadgePhotoRequest {
    return { ...request, ...this.renewal };
  }

  /**
   * Resolves with whether the save may go on. Outside a series there is nothing to ask. Both true
   * and false are valid answers about the dose; undefined alone means that the user cancelled.
   */
  async confirm({ effectiveDate }: DocumentEntries): Promise<boolean> {
    const { series } = this;
    if (!series) return true;
    const type = this.arrival.documentSeriesTypes?.find(({ code }) => code === series.docSeriesType);
    // A missing date becomes an empty text, since String would otherwise turn it into the word
    // "undefined".
    const isEntire = await this.questions.ask(series, type, dayOf(String(effectiveDate ?? '')));
    this.isEntireSeries = !!isEntire;
    return isEntire !== undefined;
  }

  /** Returns to the dose series, or to the list that the requirement was opened from. */
  async leave(after: 'document' | 'photo', oid?: string): Promise<void> {
    // Taken before the wait for the photo, so that isHere can tell afterwards whether the user has
    // moved on meanwhile.
    const isHere = this.arrivals.stay();
    // For a document the photo is not read at all. Of the outcomes of reading it, just 'signedOut'
    // prevents the return; a failure does not.
    const isGone = after === 'photo' && (await this.rereadPhoto()) === 'signedOut';
    if (isGone || !isHere()) return;
    const { selectedDocument, accountsFrom, selectedFromAccount, tabFrom } = this.arrival;
    if (this.series) {
      // The requirement's page has the same object, and loads the document with this id when it is shown again.
      if (oid) selectedDocument.documentOid = oid;
      await this.arrivals.open('/document-requirement-details', undefined, 'back');
    } else if (accountsFrom) {
      // selectedDocument holds the account here, not the document that was handed in.
      const records = { selectedDocument: selectedFromAccount, accountsFrom, popFrom: tabFrom };
      await this.arrivals.open('/account-specific-documents', records, 'back');
    } else {
      await this.arrivals.open('/supplier-menu/documents', { popFrom: 'Common', refreshPage: true }, 'back');
    }
  }

  async openFile(docMongoKey: string): Promise<void> {
    const { userOid } = this.owner();
    this.track('getViewDocument', { userOid, docMongoKey, userType: 'Supplier' });
    await this.files.getAttachmentBlob(userOid, docMongoKey);
  }

  /**
   * Picks the ids one by one, so that values entered in the form, such as a date or a signer's
   * name, do not reach analytics.
   */
  trackSave({ templateOid, docDefOid, documentDetail }: SaveDocumentMetadataRequest, documentMongoKey: string): void {
    const { userOid, vendorOid } = documentDetail;
    this.track('Document_Save_MetaData', { documentMongoKey, templateOid, docDefOid, userOid, vendorOid });
  }

  /**
   * For the events in eventsOfPage the owner is spread last and wins over parameters of the same
   * name. Other events are sent with nothing but their own parameters.
   */
  track(event: string, parameters: object = {}): void {
    const isOfPage = eventsOfPage.includes(event);
    this.analytics.trackRequestEvent(
      event,
      isOfPage ? { ...this.parameters, ...parameters, ...this.owner() } : parameters,
    );
  }

  /**
   * Must not be read before open: the assertion hides an undefined, and taking a property from it
   * would throw.
   */
  private get arrival(): HandInArrival {
    return this.handed()!;
  }

  /**
   * The details are an empty object outside a series, so docSeriesType decides whether there is
   * one.
   */
  private get series(): SerialUploadDocumentDetails | undefined {
    const { serialUploadDocumentDetails: series } = this.arrival;
    return series.docSeriesType ? (series as SerialUploadDocumentDetails) : undefined;
  }

  /**
   * False outside a renewal, which the callers can spread without effect. The parent is the
   * expiring document, even if a renewal is already stored.
   */
  private get renewal() {
    const { isRenewalDocument, selectedDocument } = this.arrival;
    return (
      isRenewalDocument && ({ renewableDocument: true, parentDocOid: selectedDocument.documentOid || null } as const)
    );
  }

  /** Reloads the photo for the menu. It is saved already, so without a signal the user waits ten seconds at most. */
  private rereadPhoto(): Promise<CallEnd> {
    const read = this.photos.getUserBadgePhoto(
      this.owner().userOid,
      initials(this.profiles.getLoginUserProfile()),
      'DocumentImageSelectionComponent',
    );
    // 'reported' differs from 'signedOut', so leave still goes on to the next page with it.
    return within(10_000, read, 'reported');
  }
}
