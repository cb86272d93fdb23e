import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { EventsService } from '../core/events/events.service';
import { decodeBase64 } from '../core/http/decode-base64';
import { failureDetail } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { markup } from '../core/localization/escape-html';
import { turns } from '../core/time/turns';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { Device } from '../platform/device';
import { FileViewer } from '../platform/file-viewer';
import { Files } from '../platform/files';
import { representativeStyles, requirementStyles } from './status/status-styles';

/** The types that phones have viewers for, with their extensions. */
const documentFormatsList = new Map([
  ['application/pdf', '.pdf'],
  ['image/jpeg', '.jpeg'],
  ['image/gif', '.gif'],
  ['application/msword', '.doc'],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.document', '.docx'],
  ['application/vnd.ms-pps', '.pps'],
  ['application/vnd.openxmlformats-officedocument.presentationml.slideshow', '.ppsx'],
  ['application/vnd.openxmlformats-officedocument.presentationml.presentation', '.pptx'],
  ['application/excel', '.xls'],
  ['application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', '.xlsx'],
  ['text/xml', '.xml'],
  ['application/zip', '.zip'],
  ['text/plain', '.txt'],
  ['.jrxml', '.jrxml'],
]);

/**
 * Writes documents to files and opens them in the phone's viewer. Tells the user if the phone has no viewer for them.
 */
@Service()
export class DocumentProvider {
  private readonly files = inject(Files);
  private readonly viewer = inject(FileViewer);
  private readonly device = inject(Device);
  private readonly http = inject(HttpService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  private readonly turn = turns();

  readonly statusIconInFormation = requirementStyles;

  documentsColorMappingList(): typeof representativeStyles {
    return representativeStyles;
  }

  /** Where badges are kept, each in a folder named after the day it was written. Ends in "/". */
  storageDirectory(): Promise<string> {
    const { os, osVersion } = this.device;
    if (os === 'ios') return this.files.directory('Documents');
    return this.files.directory(parseInt(osVersion) <= 7 ? 'External' : 'Data');
  }

  /** The path of a visit's badge. Don't store it: an iPhone moves the app's files when it updates the app. */
  async badgePath({ badgeDir, badgeNumber }: { badgeDir: string; badgeNumber: string }): Promise<string> {
    return `${await this.storageDirectory()}${badgeDir}/${clean(badgeNumber)}.pdf`;
  }

  /** Saves a base64 document in a folder of the storage directory. If that fails, tells the user and rejects. */
  async writeCDataDocument(content: string, contentType: string, fileName: string, folder: string): Promise<void> {
    const extension = documentFormatsList.get(contentType);
    try {
      if (!extension) throw new Error(`Phones show no ${contentType}`);
      const path = `${await this.storageDirectory()}${folder}/${clean(fileName)}${extension}`;
      await this.files.write(path, asBlob(content, contentType));
    } catch (error) {
      this.showFileFormateErrorMessage(extension ?? contentType);
      throw error;
    }
  }

  /** Opens a base64 document. `fileName` has no extension. */
  openPolicyDocumentLink(content: string, contentType: string, fileName: string): Promise<void> {
    return this.writeAndOpenFiles(content, contentType, fileName);
  }

  openByteArrayDocument(content: BufferSource, contentType: string, fileName: string): Promise<void> {
    return this.writeAndOpenFiles(content, contentType, fileName);
  }

  /** Opens a stored file, such as a badge. If that fails, tells the user and resolves. */
  async openFile(path: string, mimeType: string): Promise<void> {
    try {
      await this.view(path, mimeType);
    } catch (error) {
      console.error('The file could not be opened', error);
      this.showFileFormateErrorMessage(mimeType);
    }
  }

  /** Fetches the file of a user's document and opens it. Tells the user if that fails. */
  getAttachmentBlob(userOid: string, docMongoKey: string, customerOid?: string): Promise<void> {
    return this.openWhenReceived(this.fetchAttachment(userOid, docMongoKey, customerOid), docMongoKey);
  }

  /** Waits for a file and opens it, unless the user has left the page: the viewer would cover another one. */
  async openWhenReceived(fetched: Promise<Blob | undefined>, fileName: string): Promise<void> {
    const isHere = this.arrivals.stay();
    const content = await fetched;
    if (!content || !isHere()) return;
    // Phones find a viewer only by the bare type, without its character set.
    const type = content.type.split(';')[0]!;
    await this.turn(() => this.writeAndOpen(content, type, `${clean(fileName)}.pdf`));
  }

  /** Tells the user that the phone has no viewer for files of this type or extension. */
  showFileFormateErrorMessage(type: string): void {
    const store = this.device.os === 'ios' ? 'App Store' : 'Google Play Store';
    this.ui.showAlert(
      markup`This (${type}) file cannot be viewed on your device. Please visit the ${store} and download the appropriate app that supports this file format`,
    );
  }

  private async fetchAttachment(userOid: string, docMongoKey: string, customerOid = ''): Promise<Blob | undefined> {
    this.analytics.trackRequestEvent('getAttachmentReq');
    const answer = await this.http.call<Blob>(
      forUser(ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_ATTACHMENT_FILE, userOid),
      `mongoKey=${docMongoKey}&action=PREVIEW${customerOid ? `&customerOid=${customerOid}` : ''}`,
    );
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent('getAttachmentError');
      this.ui.showAlert(failureDetail(answer.failure));
    }
    if (answer.end !== 'answered') return undefined;
    this.analytics.trackSuccessEvent('getAttachmentSuccess');
    return answer.value;
  }

  /** Deletes the document that was opened last. */
  forgetOpened(): Promise<void> {
    return this.turn(async () => this.files.removeFolder(await this.temporaryFolder()));
  }

  private writeAndOpenFiles(content: string | BufferSource, contentType: string, fileName: string): Promise<void> {
    return this.turn(async () => {
      const extension = documentFormatsList.get(contentType);
      if (!extension) return this.showFileFormateErrorMessage(contentType);
      await this.writeAndOpen(content, contentType, `${clean(fileName)}${extension}`);
    });
  }

  /** Opens a document from the temporary folder. Run it within `turn`, since it deletes the previous document. */
  private async writeAndOpen(content: Content, contentType: string, fileName: string): Promise<void> {
    try {
      const folder = await this.temporaryFolder();
      await this.files.removeFolder(folder);
      await this.files.write(`${folder}/${fileName}`, asBlob(content, contentType));
      await this.view(`${folder}/${fileName}`, contentType);
    } catch (error) {
      console.error('The document could not be opened', error);
      this.showFileFormateErrorMessage(documentFormatsList.get(contentType) ?? contentType);
    }
  }

  private view(path: string, mimeType: string): Promise<void> {
    // The session needn't be refreshed when the user returns from the viewer.
    this.events.publish('user:dependantAppOpened', true);
    return this.viewer.open(path, mimeType);
  }

  /** This folder is not copied to the cloud, since it may hold other people's documents. */
  private async temporaryFolder(): Promise<string> {
    return `${await this.files.directory('Data')}svTemp`;
  }
}

type Content = string | BufferSource | Blob;

/** Replaces slashes, so that a file name from the server can't lead out of its folder. */
const clean = (fileName: string) => fileName.replace(/[^A-Za-z0-9 _.-]/g, '-');

/** Throws if a text isn't base64. */
function asBlob(content: Content, type: string): Blob {
  return new Blob([typeof content === 'string' ? decodeBase64(content) : content], { type });
}
