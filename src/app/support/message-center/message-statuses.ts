/*
 * Sends new statuses, with deletion as one of them, to the server through a single catalogue
 * entry. One message is named in the path, several are listed in the body.
 */
import { inject, Service } from '@angular/core';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { CallResult, HttpService } from '../../core/http/http.service';
import { MailChange } from './mails';

const { PATCH_INAPP_MESSAGES } = ServiceCatalogue.SUPPLIER_APP_INAPP_MSG;

/** Marks and deletes messages on the server. */
@Service()
export class MessageStatuses {
  private readonly http = inject(HttpService);

  change(messageId: string, status: MailChange, how?: Pick<HttpServiceConfig, 'quiet'>): Promise<CallResult<object>> {
    // The spread makes a copy, so the shared catalogue entry keeps its own settings while this
    // call adds the id.
    return this.http.call({ ...PATCH_INAPP_MESSAGES, ...how, appendPathVar: messageId }, { status });
  }

  changeAll(messageIds: readonly string[], status: MailChange): Promise<CallResult<object>> {
    // The ids 1 and 2 with 'READ' become two items, each with its own id and the status 'READ'.
    const items = messageIds.map((messageId) => ({ messageId, status }));
    return this.http.call(PATCH_INAPP_MESSAGES, items);
  }
}
