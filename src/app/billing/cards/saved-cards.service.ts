/*
 * Wraps the card requests of the logged-in user and reports each of them to analytics. Loading
 * hands back the full call result, so the page can tell a refusal from a lost answer. The three
 * kinds of change share one private method, which builds the address, shows a refusal to the user
 * and reduces the outcome to a boolean.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { eventOf } from '../../core/catalogue/event-of';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { failureDetail, failureParams } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Questions } from '../../core/ui/overlays/questions';
import { CardDetails, CardProfile, withCardList } from '../../pricing/cards';

const { GET_CARD_DETAILS, UPDATE_CARD_PROFILE, REMOVE_CARD_PROFILE } = ServiceCatalogue.SUPPLIER_APP_CARD_MGNT_CONFIG;

/** The names of the analytics events for a change and for its refusal. */
interface ChangeEvents {
  done: string;
  refused: string;
}

/** Loads and changes a representative's saved payment cards. Its analytics events never identify a card. */
@Service()
export class SavedCardsService {
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Only a refusal and a success get a second analytics event. Any other end is returned as it
   * came, with no event for the outcome.
   */
  async load(): Promise<CallResult<CardDetails>> {
    const { oid, vendorOid } = this.profiles.getLoginUserProfile();
    // For oid 'REP1' and vendorOid 'VEN1' this gives 'REP1/cards?vendorOid=VEN1'.
    const data = `${oid}/cards?vendorOid=${vendorOid}`;
    this.analytics.trackRequestEvent('CARD_MGNT_GET_LIST', { data });
    const answer = await this.http.call<CardDetails>(GET_CARD_DETAILS, data);
    if (answer.end === 'refused') {
      this.analytics.trackSuccessEvent('GET_CARD_DETAILS_Failure', failureParams(answer.failure));
    }
    if (answer.end !== 'answered') return answer;
    const value = withCardList(answer.value);
    this.analytics.trackSuccessEvent('Get_Card_Details_Success', listEvent(value));
    return { end: 'answered', value };
  }

  /** Resolves with whether the card has changed. If the server refuses, the user reads why. */
  setAsPrimary(card: CardProfile): Promise<boolean> {
    const events = { done: 'Update_Card_Succes', refused: 'Update_Card_Error' };
    return this.change(UPDATE_CARD_PROFILE, card, { primaryCard: true }, events);
  }
  updateAddress(card: CardProfile, address: Partial<CardProfile>): Promise<boolean> {
    const events = { done: 'Update_Address_Success', refused: 'Update_Address_Error' };
    return this.change(UPDATE_CARD_PROFILE, card, address, events);
  }
  remove(card: CardProfile): Promise<boolean> {
    const events = { done: 'Remove_Card_Success', refused: 'Remove_Card_Failure' };
    return this.change(REMOVE_CARD_PROFILE, card, {}, events);
  }

  /**
   * Resolves with true if the server answers, and with false if the call ends without an answer or
   * a refusal. A refusal is shown first and then judged by its text.
   */
  private async change(
    entry: HttpServiceConfig,
    { oid: cardOid }: CardProfile,
    changes: Partial<CardProfile>,
    events: ChangeEvents,
  ): Promise<boolean> {
    const { oid: userId } = this.profiles.getLoginUserProfile();
    // The event carries the user's id and the changed fields. The card's own oid goes only into
    // the request address below.
    this.analytics.trackRequestEvent(eventOf(entry), { userId, ...changes });
    // The catalogue entry is copied with a longer url, so the shared entry keeps its base address
    // for the next call. Removing card 'B' as user 'REP1' appends '/REP1/cards/B'.
    const answer = await this.http.call({ ...entry, url: `${entry.url}/${userId}/cards/${cardOid}` }, changes);
    if (answer.end === 'answered') this.analytics.trackSuccessEvent(events.done, { status: 'success' });
    // Past this line the answer is known to be a refusal, which is what makes its failure
    // available.
    if (answer.end !== 'refused') return answer.end === 'answered';
    this.analytics.trackSuccessEvent(events.refused, failureParams(answer.failure));
    const detail = failureDetail(answer.failure);
    await this.questions.tell(detail);
    // The card is already the primary one, so the list on the page was outdated.
    return detail.includes('Requested card is already a Primary Card');
  }
}

/**
 * Flattens the list into numbered keys for analytics. A first card that is INDIVIDUAL, of type
 * 'VI' and primary becomes cardItem_0 with the value 'INDIVIDUAL#VI#true'. The default covers an
 * undefined list only, so a null one must have been replaced before the call.
 */
function listEvent({ cardList = [], corporateCardRegistered }: CardDetails): object {
  const items = cardList.map(({ cardCategory, cardTypeCode, primaryCard }, i) => [
    `cardItem_${i}`,
    [cardCategory, cardTypeCode, primaryCard].join('#'),
  ]);
  // With no cards, a cardList text stands in for the numbered keys and cardListCount is 0.
  const cards = items.length ? (Object.fromEntries(items) as object) : { cardList: 'No Cards' };
  return { corporateCardRegistered, cardListCount: cardList.length, ...cards };
}
