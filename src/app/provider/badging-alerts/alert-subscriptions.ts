import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { failureCode, failureDetail } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';

const { ENABLE_ALERTS, GET_BUYER_SUBSCRIPTION, GET_DECLARATION_ACTIVE_STATUS, SAVE_BUYER_SUBSCRIPTIONS } =
  ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG;

/** The server's error code for a user without a default location. */
const NO_LOCATION = '5007';

/** The user's choice to get e-mails about one kind of event, or not. */
interface BuyerSubscription {
  subscription: boolean;
  eventName: string;
  email?: string;
  parentOid?: string;
  customerOid?: string;
  mailFrequency: 'realTime';
  /** The server's id; missing until the server has stored a choice for the event. */
  id?: string | number;
}

interface SubscriptionsReply {
  enableAlert?: boolean;
  BuyerSubscriptionList?: BuyerSubscription[];
}

/** 'noLocation' if the user must choose a default location first. After 'failed', the user has been told. */
export type SaveEnd = 'saved' | 'noLocation' | 'failed';

/** Loads and saves a staff member's e-mail alerts. Each page that changes them has its own instance. */
@Service({ autoProvided: false })
export class AlertSubscriptions {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  private readonly ids = new Map<string, BuyerSubscription['id']>();

  /** Loads whether alerts are on, and for which events. Resolves with undefined if that fails. */
  async load(): Promise<{ isEnabled: boolean; eventNames: string[] } | undefined> {
    const { buyerOid } = this.profiles.getLoginUserProfile();
    // The catalogue's entry would treat a refusal as an answer.
    const entry = { ...GET_BUYER_SUBSCRIPTION, apiParentNodeName: 'CorvinResponse', responseProperty: undefined };
    const answer = await this.ask<SubscriptionsReply>(entry, { buyerOid }, { buyerOid });
    if (answer.end === 'refused') this.ui.showAlert(failureDetail(answer.failure));
    if (answer.end !== 'answered') return undefined;

    const subscriptions = listOf<BuyerSubscription>(answer.value.BuyerSubscriptionList);
    for (const { eventName, id } of subscriptions) this.ids.set(eventName, id);
    const events = subscriptions.map(({ id, parentOid, email, customerOid, eventName }) => ({
      id,
      parentOid,
      email,
      customerOid,
      eventName,
    }));
    this.analytics.insertArrayOfObjectForAnalytics('Alerts_BuyerSubscription_List_Success', events);
    const eventNames = subscriptions.filter(({ subscription }) => subscription).map(({ eventName }) => eventName);
    return { isEnabled: answer.value.enableAlert === true, eventNames };
  }

  /** Whether the user's location asks representatives for a declaration, or undefined if the request fails. */
  async isDeclarationEnabled(): Promise<boolean | undefined> {
    const { customerOid, defaultLocationOid } = this.profiles.getLoginUserProfile();
    if (!customerOid) return undefined;
    const location = defaultLocationOid ? `&locationOid=${defaultLocationOid}&client=KIOSK` : '';
    const entry = { ...GET_DECLARATION_ACTIVE_STATUS, quiet: true };
    const answer = await this.http.call<{ declarationEnabled?: boolean }>(
      entry,
      `customerOid=${customerOid}${location}`,
    );
    return answer.end === 'answered' ? !!answer.value.declarationEnabled : undefined;
  }

  async enableAlerts(enableAlert: boolean): Promise<SaveEnd> {
    const request = { buyerOid: this.profiles.getLoginUserProfile().buyerOid, enableAlert };
    const answer = await this.ask(ENABLE_ALERTS, request, request);
    if (answer.end === 'answered') {
      this.analytics.trackRequestEvent('Alerts_Enable_Alerts_success', { status: 'Success' });
    }
    return this.saveEnd(answer);
  }

  async subscribe(eventName: string, subscription: boolean): Promise<SaveEnd> {
    const { userId: email, buyerOid: parentOid, customerOid } = this.profiles.getLoginUserProfile();
    const id = this.ids.get(eventName);
    const about = { eventName, email, parentOid, customerOid };
    const record: BuyerSubscription = { subscription, ...about, mailFrequency: 'realTime', ...(id && { id }) };
    const request = { BuyerSubscription: [record], parentOid };
    const answer = await this.ask<unknown>(SAVE_BUYER_SUBSCRIPTIONS, request, { subscription, ...about, id });
    if (answer.end === 'answered') {
      const [saved] = listOf<BuyerSubscription>(answer.value);
      if (saved) this.ids.set(eventName, saved.id);
      this.analytics.trackRequestEvent('Alerts_BuyerSubscription_success', { ...about, id: saved?.id });
    }
    return this.saveEnd(answer);
  }

  private async ask<T>(entry: HttpServiceConfig, request: object, parameters: object): Promise<CallResult<T>> {
    const event = eventOf(entry);
    this.analytics.trackRequestEvent(event, parameters);
    const answer = await this.http.call<T>(entry, request);
    if (answer.end === 'refused') {
      this.analytics.trackRequestEvent(`${event}_Failure`, { error_code: failureCode(answer.failure) });
    }
    return answer;
  }

  private async saveEnd(answer: CallResult<unknown>): Promise<SaveEnd> {
    if (answer.end !== 'refused') return answer.end === 'answered' ? 'saved' : 'failed';
    if (failureCode(answer.failure) !== NO_LOCATION) {
      this.ui.showAlert(failureDetail(answer.failure));
      return 'failed';
    }
    await this.profiles.update({ defaultLocationOid: '', locationId: '', locationName: '' });
    return 'noLocation';
  }
}
