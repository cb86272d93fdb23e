import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureDetail, ResponseErrorItem } from '../core/http/failures';
import { HttpService } from '../core/http/http.service';
import { UiHelperService } from '../core/ui/ui-helper.service';

/** A facility as the server knows it. */
export interface LocationSummary {
  oid: string;
  customerOid: string;
  /** It takes badges on a phone; the others print them for a PIN. */
  enableDigitalBadging?: boolean | string;
}

/** Who asks, as analytics calls it. */
type Asker = 'Notification' | 'Plan_a_Visit' | 'Planned_Visit';

/** Asks the server about facilities. */
@Service()
export class Facilities {
  private readonly http = inject(HttpService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  /** What the server knows now; nothing when it doesn't say, and the user has been told. */
  async getCustomerLocationsByOid(customerLocationOid: string, asker: Asker): Promise<LocationSummary | undefined> {
    const request = { customerLocationOid };
    this.analytics.trackRequestEvent(`${asker}_LocationsByOID`, request);
    const entry = ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_CUSTOMER_LOCATIONS_BY_OIDS;
    const result = await this.http.call<LocationSummary>(entry, request);
    if (result.end === 'answered') {
      const { oid, customerOid, enableDigitalBadging } = result.value;
      const event = `${asker === 'Notification' ? asker : 'Planned_Visit'}_LocationsByOID_Success`;
      this.analytics.trackSuccessEvent(event, { oid, customerOid, enableDigitalBadging });
      return result.value;
    }
    if (result.end === 'refused') {
      const { errorCode } = result.failure as ResponseErrorItem;
      this.analytics.trackSuccessEvent('Planned_Visit_LocationsByOID_Failure', { errorCode });
      this.ui.showAlert(failureDetail(result.failure));
    }
    return undefined;
  }
}
