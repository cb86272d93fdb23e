/*
 * Fetches the file of a policy and hands it to `DocumentProvider` to be shown. The two ways to
 * open a file differ in their request and in the shape of their reply, so each passes `show` a
 * function that makes the call and turns the reply into a `PolicyFile`. That function also reports
 * a refusal and returns undefined when there is nothing to open. `show` wraps it in the loading
 * message and opens the result if the user is still on the page.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { forUser } from '../../core/catalogue/for-user';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CommonService } from '../../core/http/common.service';
import { failureCode, failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { ErrorConstants } from '../../core/messages/error-constants';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { base64Content } from '../base64-content';
import { DocumentProvider } from '../document-provider';

interface PolicyReference {
  docDefOid: string;
  vendorOid: string;
  templateOid: string;
  customerOid?: string;
}

interface PolicyTemplateFile {
  /** Base64. */
  theFile?: string | null;
  theFileMimeType?: string | null;
  name?: string | null;
}

/**
 * The names are those of the reply, capitals included, so they cannot be changed here alone.
 */
interface EmergencyPolicyFile {
  ContentType?: string | null;
  CustomerConfigDoc?: { name?: string | null; docFileContent?: string | null };
}

/**
 * The common shape to which both replies are reduced before `show` sees them.
 */
interface PolicyFile {
  /** Base64. */
  content?: string | null;
  contentType?: string | null;
  name?: string | null;
}

/** Opens the files of policies in the phone's viewer. Tells the user if that fails. */
@Service()
export class PolicyFiles {
  private readonly http = inject(HttpService);
  private readonly common = inject(CommonService);
  private readonly documents = inject(DocumentProvider);
  private readonly errors = inject(ErrorConstants);
  private readonly texts = inject(LocalizationService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** Opens a policy that the user `userOid` has to acknowledge. Hospital staff also pass `customerOid`. */
  async open(userOid: string, { customerOid, ...policy }: PolicyReference): Promise<void> {
    const entry = forUser(ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_POLICY_ATTACHMENT_FILE, userOid);
    // Spreading a missing or empty `customerOid` adds nothing, so the key is sent only if it has a
    // value. The order of the keys is also their order in the encoded string.
    const request = { ...policy, docType: 'DTMPL', ...(customerOid && { customerOid }) };
    this.analytics.trackRequestEvent('getPolicyDocumentReq', { userOid, ...request });
    await this.show(entry, async () => {
      const answer = await this.http.call<PolicyTemplateFile>(entry, this.common.updateObjectToURl(request));
      if (answer.end === 'refused') {
        this.analytics.trackRequestEvent('getPolicyDocError', failureParams(answer.failure));
        this.ui.showAlert(failureDetail(answer.failure));
      }
      // A refusal has been reported above. Other ends without an answer pass without a message
      // from here, and undefined tells `show` to stop.
      if (answer.end !== 'answered') return undefined;
      const { theFile, theFileMimeType, name } = answer.value;
      // Tracks the type and the name only, not the content of the file.
      this.analytics.trackSuccessEvent('getPolicyDocSuccess', { theFileMimeType, name });
      return { content: theFile, contentType: theFileMimeType, name };
    });
  }

  /**
   * Unlike `open`, this sends the request as an object rather than an encoded string, and the URL
   * carries no user.
   */
  async openEmergencyPolicy(ownerOid: string): Promise<void> {
    const { GET_MY_POLICY_DOC_FILE: entry } = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
    await this.show(entry, async () => {
      const request = { ownerOid, docType: 'DTMPL', returnContentType: 'xml' };
      const answer = await this.http.call<EmergencyPolicyFile>(entry, request);
      if (answer.end === 'refused') {
        const code = failureCode(answer.failure);
        // This code gets the same text as a policy without a file. For others, a text known for
        // the code goes before the detail sent by the server.
        if (code === '5030') this.tellUnavailable();
        else this.ui.showAlert(this.errors.handleError(code) || failureDetail(answer.failure));
      }
      if (answer.end !== 'answered') return undefined;
      const { ContentType: contentType, CustomerConfigDoc: file } = answer.value;
      // The content can come inside a CDATA section and with line breaks, which `base64Content`
      // removes. `open` passes its content on as received.
      return { content: base64Content(file?.docFileContent), contentType, name: file?.name };
    });
  }

  /** Tells the user whom to ask for a policy that has no file. */
  tellUnavailable(): void {
    this.ui.showAlert(this.texts.getValue('documents.label.plociyAcknowledgedMsg'));
  }

  /** Opens the file unless the user has left the page: the viewer would cover another one. */
  private async show(
    { loadingMessage }: HttpServiceConfig,
    fetch: () => Promise<PolicyFile | undefined>,
  ): Promise<void> {
    // Taken before the request, so that it stands for the page on which the user asked for the
    // file. After the wait it might stand for another one.
    const isHere = this.arrivals.stay();
    await this.ui.whileLoading(async () => {
      const file = await fetch();
      // Checked only after the reply is in, because the user can leave at any time while waiting.
      if (!file || !isHere()) return;
      const name = file.name ?? '';
      // Cuts the name at its last dot: in `masks.pdf` the dot is at 5, which leaves `masks`.
      // Without a dot the index is -1, and `Math.max` turns it into 0, giving an empty name. A
      // bare -1 would make `slice` drop just the last letter.
      const baseName = name.slice(0, Math.max(0, name.lastIndexOf('.')));
      // An empty file is still passed on, as empty strings, and it is left to the viewer to say
      // so. Waiting for it here keeps the opening within the loading work.
      await this.documents.openPolicyDocumentLink(file.content ?? '', file.contentType ?? '', baseName);
    }, loadingMessage);
  }
}
