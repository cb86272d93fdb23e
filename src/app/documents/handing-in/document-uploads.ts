import { inject, Service } from '@angular/core';
import { forUser } from '../../core/catalogue/for-user';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CameraService } from '../../core/device/camera.service';
import { EventsService } from '../../core/events/events.service';
import { decodeBase64 } from '../../core/http/decode-base64';
import {
  CallFailure,
  failureDetail,
  failureMessage,
  failureParams,
  HttpFailure,
  offlineMessage,
} from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentActor, DocumentEntries } from './document-actor';
import { FileUpload } from './file-upload';
import { picturesPdf } from './pictures-pdf';

/** A picture of a document. `name` is a data URL. */
export interface Picture {
  name: string;
}

/** The id of the saved document, which the server may leave out. */
type SaveReply = { documentOid?: string } | null;

const { SAVE_DOCUMENT_METADATA, SAVE_BADGE_PHOTO } = ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG;
const saveEvent = 'Document_Save_MetaData';
const photoEvent = 'Document_Save_BadgePhoto';

/**
 * Hands in documents: uploads the file, refreshes the profile, then saves the document. If a step fails, the user stays
 * on the page and can start again.
 */
@Service()
export class DocumentUploads {
  private readonly files = inject(FileUpload);
  private readonly http = inject(HttpService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly profiles = inject(LoginProfileService);
  private readonly camera = inject(CameraService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly events = inject(EventsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** The pictures as the PDF that is handed in. */
  pdfOf(pictures: readonly Picture[]): Uint8Array<ArrayBuffer> {
    // Not the window's height, since an open keyboard takes half of that.
    const box = { width: this.ui.getDeviceWidth(), height: screen.height };
    return picturesPdf(
      pictures.map(({ name }) => name),
      box,
    );
  }

  /** Saves a document with a new file. */
  async handIn(actor: DocumentActor, pictures: readonly Picture[], entries?: DocumentEntries): Promise<void> {
    await this.carryOut(actor, 'document', 'Uploading...', async () => {
      const file = new File([this.pdfOf(pictures)], 'myDocument.pdf', { type: 'application/pdf' });
      const stored = await this.upload(actor, file, entries ? 'uploadFileFailed' : 'uploadDocFailed');
      return stored.end === 'answered' ? this.saveDocument(actor, stored.value, entries) : stored;
    });
  }

  /** Saves new values of a document's form and keeps its file. */
  async amend(actor: DocumentActor, docMongoKey: string, entries: DocumentEntries): Promise<void> {
    await this.carryOut(actor, 'document', SAVE_DOCUMENT_METADATA.loadingMessage, () =>
      this.saveDocument(actor, docMongoKey, entries),
    );
  }

  async handInPhoto(actor: DocumentActor, { name }: Picture): Promise<void> {
    await this.carryOut(actor, 'photo', 'Uploading...', async () => {
      const bytes = decodeBase64(name.slice(name.indexOf(',') + 1));
      const stored = await this.upload(actor, new File([bytes], 'badge_photo.jpeg', { type: 'image/jpeg' }));
      return stored.end === 'answered' ? this.savePhoto(actor, stored.value, name) : stored;
    });
  }

  /** Keeps the loader until the next page is open, so that the user can't hand in the same document twice. */
  private async carryOut(
    actor: DocumentActor,
    what: 'document' | 'photo',
    loadingMessage: string,
    work: () => Promise<CallResult<SaveReply>>,
  ): Promise<void> {
    const isHere = this.arrivals.stay();
    const result = await this.ui.whileLoading(async () => {
      const result = await work();
      if (result.end !== 'answered') return result;
      if (what === 'document') {
        this.ui.showDone(this.texts.getValue('documents.label.documentUploadedSuccessfully'), 5000);
      }
      // The user may have tapped a notification that opened another page.
      if (isHere()) await actor.leave(what, result.value?.documentOid);
      return result;
    }, loadingMessage);
    if (result.end === 'refused') await this.tellRefusal(actor, result.failure);
  }

  private async tellRefusal(actor: DocumentActor, failure: CallFailure): Promise<void> {
    const message = failureDetail(failure) || this.texts.getValue('common.somethingWentWrong.message');
    const { error_detail = 'NA', error_status = 'NA' } = failureParams(failure) as Record<string, unknown>;
    actor.track(`${saveEvent}_Failure`, { status: 'Failure', errorMessage: message, error_detail, error_status });
    await this.questions.tell(message);
  }

  /** Resolves with the file's key. */
  private async upload(actor: DocumentActor, file: File, lost = 'uploadFileFailed'): Promise<CallResult<string>> {
    const { signOuts } = this.profiles;
    const stored = await this.files.send(file, actor.userId());
    // If another user has signed in since, the upload is none of their business.
    if (signOuts !== this.profiles.signOuts) return { end: 'signedOut' };
    if (stored instanceof HttpFailure) {
      actor.track(lost);
      await this.tellLost(actor, stored);
      return { end: 'reported' };
    }
    if (stored) {
      const { type: mimeType, name: fileName } = file;
      const uploadFileIdValue = mimeType === 'image/jpeg' ? 'badgephoto' : '';
      const parameters = { docMongoKey: stored, mimeType, uploadFileIdValue, fileName };
      actor.track('uploadFileSuccess', { ...actor.owner(), ...parameters });
      return { end: 'answered', value: stored };
    }
    actor.track('uploadFileError', { status: 'Error', errorMessage: 'Upload failed without docMongoKey' });
    const detail = this.texts.getValue('common.somethingWentWrong.message');
    return { end: 'refused', failure: new HttpFailure(500, '', '', '', { detail, status: 500 }) };
  }

  /**
   * The server may have refused only the file, or the session is over because the user signed in on another phone.
   * Refreshing the profile finds out: it signs the user out if the session is over.
   */
  private async tellLost(actor: DocumentActor, failure: HttpFailure): Promise<void> {
    const mayBeOver = failure.status === 401 || failure.status === 403;
    if (mayBeOver && !(await this.refreshProfile(actor))) return;
    this.ui.showAlert(this.ui.isNetworkConnected() ? failureMessage(failure) : offlineMessage);
  }

  private async saveDocument(
    actor: DocumentActor,
    docMongoKey: string,
    entries: DocumentEntries = {},
  ): Promise<CallResult<SaveReply>> {
    if (!(await this.refreshProfile(actor))) return { end: 'reported' };
    const owner = actor.owner();
    const { templateOid, docDefOid, name, oid } = actor.requirement();
    const documentDetail = { ...entries, ...owner, name, ...(oid !== undefined && { oid }) };
    const request = actor.complete({ templateOid, docDefOid, documentDetail, docMongoKey });
    actor.trackSave(request, docMongoKey);
    const answer = await this.http.call<SaveReply>(forUser(SAVE_DOCUMENT_METADATA, owner.userOid), request);
    if (answer.end === 'answered') actor.track(`${saveEvent}_Success`, { status: 'Success' });
    return answer;
  }

  private async savePhoto(actor: DocumentActor, docMongoKey: string, photo: string): Promise<CallResult<SaveReply>> {
    if (!(await this.refreshProfile(actor))) return { end: 'reported' };
    const { userOid, vendorOid } = actor.owner();
    const { docDefOid, oid } = actor.requirement();
    const { width: badgePhotoWidth, height: badgePhotoHeight } = await this.camera.getImageDimensions(photo);
    const request = actor.completePhoto({
      docDefOid,
      vendorOid,
      docMongoKey,
      badgePhotoHeight,
      badgePhotoWidth,
      badgePhotoLeftPosition: 0,
      badgePhotoTopPosition: 0,
      ...(oid !== undefined && { oid }),
    });
    actor.track(photoEvent, { docDefOid, vendorOid, userOid, docMongoKey, documentOid: oid });
    const answer = await this.http.call<SaveReply>(forUser(SAVE_BADGE_PHOTO, userOid), request);
    if (answer.end === 'answered') actor.track(`${photoEvent}_Success`, { status: 'Success' });
    return answer;
  }

  /** The profile tells whose document it is and whether the user may hand it in. Both may have changed. */
  private async refreshProfile(actor: DocumentActor): Promise<boolean> {
    const failure = this.events.subscribe('userProfile:ErrorCb', (error) => {
      if (error) actor.track('getUserProfileFailed', { error: error.errorCode });
    });
    const profile = await this.refresher.authSvUserProfileCC(actor.userId());
    failure.unsubscribe();
    return !!profile;
  }
}
