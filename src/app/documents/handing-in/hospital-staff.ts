import { inject, Service, signal } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { DocumentProvider } from '../document-provider';
import { RepRequirement, templateOidOf } from '../rep-requirement';
import { SelectedRepDetails } from '../selected-rep-details';
import { SaveBadgePhotoRequest, SaveDocumentMetadataRequest } from './document-actor';
import { HandInRecords, PageActor } from './page-actor';

/** Passed to the pages where hospital staff hand in a representative's document. */
export interface StaffHandInArrival extends HandInRecords {
  selectedDocument: RepRequirement;
  /** The representative's ids, not those of the signed-in user. */
  userOid: string;
  vendorOid: string;
  repDetails: SelectedRepDetails;
}

/**
 * Hospital staff who hand in one of the hospital's own documents for a representative. Each page has its own instance.
 */
@Service({ autoProvided: false })
export class HospitalStaff implements PageActor {
  private readonly profiles = inject(LoginProfileService);
  private readonly files = inject(DocumentProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  readonly screens = { pictures: 'Provider/DocumentRepImageSelection', form: 'Provider/DocumentRepUploadMetadata' };
  readonly formPage = '/document-rep-upload-metadata';
  readonly home = '/provider-menu/rep-search';
  readonly savesZero = true;

  private readonly handed = signal<StaffHandInArrival | undefined>(undefined);

  open(arrival: StaffHandInArrival): void {
    this.handed.set(arrival);
  }

  owner(): { userOid: string; vendorOid: string } {
    const { userOid, vendorOid } = this.arrival;
    return { userOid, vendorOid };
  }

  userId(): string {
    return this.profiles.getLoginUserProfile().userId ?? '';
  }

  requirement() {
    const { selectedDocument, documentDetails } = this.arrival;
    const { documentDefinitionOid, docDefOid = '', name, templateName = '', documentOid } = selectedDocument;
    return {
      templateOid: templateOidOf(selectedDocument),
      docDefOid: documentDefinitionOid || docDefOid,
      name: name || templateName,
      // A photo may have been handed in since the list was loaded.
      oid: documentDetails.docOid || documentOid || undefined,
    };
  }

  /** Marks the document as verified, since hospital staff have seen it. */
  complete(request: SaveDocumentMetadataRequest): SaveDocumentMetadataRequest {
    const documentDetail = { ...request.documentDetail, docVerificationStatusCode: 'VER' };
    return { ...request, documentDetail, customerOid: this.customerOid };
  }

  completePhoto(request: SaveBadgePhotoRequest): SaveBadgePhotoRequest {
    return request;
  }

  confirm(): Promise<boolean> {
    return Promise.resolve(true);
  }

  /** Returns to the representative, or from a photo to its requirement. */
  async leave(after: 'document' | 'photo', oid?: string): Promise<void> {
    // The requirement's page has the same object, and loads the document with this id when it is shown again.
    if (oid) this.arrival.selectedDocument.documentOid = oid;
    const isHere = this.arrivals.stay();
    await wait(after === 'photo' ? 2000 : 1500);
    if (!isHere()) return;
    if (after === 'photo') await this.arrivals.back();
    else await this.arrivals.open(this.home, { selectedRepDetails: this.arrival.repDetails }, 'back');
  }

  async openFile(docMongoKey: string): Promise<void> {
    const { userOid } = this.arrival;
    const { customerOid } = this;
    const parameters = { userOid, docMongoKey, customerOid, userType: 'Provider' };
    this.analytics.trackRequestEvent('getViewDocument', parameters);
    await this.files.getAttachmentBlob(userOid, docMongoKey, customerOid);
  }

  track(event: string, parameters?: object): void {
    if (event === 'Document_Save_MetaData_Success') this.analytics.trackRequestEvent(event, parameters);
    const isLost = ['uploadFileFailed', 'uploadDocFailed'].includes(event);
    if (isLost) this.analytics.trackRequestEvent('uploadFileFailed', this.owner());
  }

  trackSave(request: SaveDocumentMetadataRequest): void {
    const { userOid, vendorOid } = request.documentDetail;
    this.analytics.trackRequestEvent('Document_Save_MetaData', { ...request, documentDetail: { userOid, vendorOid } });
  }

  private get arrival(): StaffHandInArrival {
    return this.handed()!;
  }

  private get customerOid(): string {
    return this.profiles.getLoginUserProfile().customerOid ?? '';
  }
}
