import { inject, Service } from '@angular/core';
import { environment } from '../../environments/environment';
import { InAppBrowserService } from '../core/device/in-app-browser.service';
import { CommonService } from '../core/http/common.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { eventStamp } from '../core/time/date-formats';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { HostedPageService } from '../kit/hosted-page.service';
import { sayWhenOffline } from '../kit/say-when-offline';
import { Undisturbed } from '../session/undisturbed';
import { hasSignal } from './payment/signal';
import { BillingInfo } from './store/order-records';

/** How the hosted card page ended, with the details for analytics. */
export type HandoffEnd =
  | { how: 'saved'; cardKey: string; event: object }
  | { how: 'refused'; reason: string; event: object }
  /** The user has already seen an error. */
  | { how: 'notLoaded'; event: object }
  | { how: 'closed' };

/** The page's names for its two results, found in the address that it moves on to or in a message. */
export interface HandoffMarkers {
  saved: string;
  refused: string;
}

/** The card holder's details as URL parameters of the page. */
export function customerParameters(holder: Partial<BillingInfo>): object {
  const parameters = {
    customer_email: holder.email,
    customer_address: holder.address1,
    customer_address2: holder.address2,
    customer_city: holder.city,
    customer_state: holder.state,
    customer_postal_code: holder.postalCode,
    customer_country: holder.country,
  };
  // Missing values would be sent as the text "undefined".
  return Object.fromEntries(Object.entries(parameters).map(([name, value]) => [name, value ?? '']));
}

/** Opens the web application's page for entering cards, so that card numbers never pass through the app. */
@Service()
export class HostedPaymentHandoff {
  private readonly pages = inject(HostedPageService);
  private readonly iabWk = inject(InAppBrowserService);
  private readonly common = inject(CommonService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly undisturbed = inject(Undisturbed);

  private stopWatching: () => void = () => undefined;

  /**
   * Call this in the constructor of a page that opens the card page. If the signal is lost, it tells the user once and
   * closes the card page. It stops watching after a result, or when the returned function is called.
   */
  watchSignal(): () => void {
    return (this.stopWatching = sayWhenOffline(() => this.pages.close()));
  }

  /** Resolves when the page reports its result or is closed. Without a signal, it isn't opened. */
  async open(parameters: object, { saved, refused }: HandoffMarkers): Promise<HandoffEnd> {
    if (!hasSignal(this.ui)) return { how: 'closed' };
    const { userCredential = '' } = this.profiles.getLoginUserProfile();
    const query = this.common.updateObjectToURl({ userCredential, ...parameters });
    const startTime = eventStamp();
    const times = () => ({ startTime, endTime: eventStamp() });
    // The page is of no use after a sign-out.
    const signOut = this.profiles.sessionEnds.subscribe(() => this.pages.close());
    const release = this.undisturbed.hold();
    const end = await new Promise<HandoffEnd>((resolve) => {
      const opener = {
        endings: [saved, refused],
        onEnding: (urlIndex: string, url: string) => {
          const told = (name: string) => this.iabWk.getParameterFromUrl(url, name);
          const event = times();
          if (urlIndex === refused) resolve({ how: 'refused', reason: told('errorMessage'), event });
          else resolve({ how: 'saved', cardKey: told('mongoKey'), event: { ...event, urlIndex } });
        },
        onMessage: ({ message, endFlow, mongoKey, errorMessage }: Readonly<Record<string, unknown>>) => {
          const event = { ...times(), endFlowStatus: endFlow };
          const isSaved = message === 'redirect_to_app' && endFlow === saved;
          if (!message || !(isSaved || endFlow === refused)) return;
          if (isSaved) resolve({ how: 'saved', cardKey: text(mongoKey), event: { ...event, message } });
          else resolve({ how: 'refused', reason: text(errorMessage), event });
          this.pages.close();
        },
        // The failed address isn't passed on, because it holds the credential.
        loadOnErrorCallBack: ({ type, code, message }: { type: string; code: number; message: string }) =>
          resolve({ how: 'notLoaded', event: { type, code, message } }),
        loadOnExitCallBack: () => resolve({ how: 'closed' }),
      };
      void this.pages.open(`${environment.webAppVdbUrl}goToDashboard?${query}`, opener);
    });
    signOut.unsubscribe();
    if (end.how === 'saved' || end.how === 'refused') this.stopWatching();
    release();
    return end;
  }
}

const text = (value: unknown): string => (typeof value === 'string' ? value : '');
