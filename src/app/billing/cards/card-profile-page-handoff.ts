/*
 * Takes a card to the hosted payment page and reports how that ended. Adding and editing differ
 * only in their parameters, texts and event names; both run through open(), which records the
 * request, waits for the page to end, records the outcome and shows a message for a saved or
 * refused card. The end is returned, so the caller decides where the user goes next.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { escapeHtml } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Questions } from '../../core/ui/overlays/questions';
import { CardProfile, holderOf } from '../../pricing/cards';
import { customerParameters, HandoffEnd, HostedPaymentHandoff } from '../../pricing/hosted-payment-handoff';
import { BillingInfo } from '../../pricing/store/order-records';

/** A card that the user is about to enter. */
export interface NewCard {
  cardCategory: CardProfile['cardCategory'];
  primaryCard: boolean;
  /** The id of the company card that it replaces. */
  replacedOid?: string;
}

/** The texts and events for adding and editing a card. */
const kinds = {
  add: { text: 'addCard.label.cardProfileSaved', event: 'Card_Profile_Created', action: 'addCardProfile' },
  edit: { text: 'savedCard.label.cardProfileUpdated', event: 'Card_Details_Updated', action: 'updateCardProfile' },
};

/** Opens the hosted page to add or edit a card, and tells the user whether that has worked. */
@Service()
export class CardProfilePageHandoff {
  private readonly handoff = inject(HostedPaymentHandoff);
  private readonly profiles = inject(LoginProfileService);
  private readonly messages = inject(Messages);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Replacing is sent as an edit of the old card: with replacedOid "C", isEdit is true and
   * cardProfileOid is "C". For an additional card isEdit is false and the id is the text "null".
   */
  add({ replacedOid, ...card }: NewCard, holder: BillingInfo): Promise<HandoffEnd['how']> {
    const about = { isEdit: !!replacedOid, ...card, cardProfileOid: replacedOid ?? 'null' };
    return this.open(replacedOid ? 'Replace_Card_Req' : 'Card_Profile_Create', about, holder, 'add');
  }

  edit(card: CardProfile): Promise<HandoffEnd['how']> {
    const { oid: cardProfileOid, primaryCard, cardCategory } = card;
    const about = { isEdit: true, cardProfileOid, primaryCard, cardCategory };
    return this.open('Edit_Card_Details_Req', about, holderOf(card), 'edit');
  }

  private async open(
    request: string,
    about: object,
    holder: BillingInfo,
    kind: keyof typeof kinds,
  ): Promise<HandoffEnd['how']> {
    const { oid: userOid, vendorOid } = this.profiles.getLoginUserProfile();
    // The card's own values are spread last, so they win over a parameter of the same name.
    const parameters = { cardprofileFromMobile: true, userOid, vendorOid, ...customerParameters(holder), ...about };
    this.analytics.trackRequestEvent(request, parameters);
    const markers = { saved: 'mobileCardProfileCreated', refused: 'mobileCardProfileCreateError' };
    const end = await this.handoff.open(parameters, markers);

    const { text, event, action } = kinds[kind];
    // A page that the user just closed is neither a success nor a failure, so it gets no outcome
    // event and no message.
    if (end.how === 'saved') {
      this.analytics.trackSuccessEvent(`${event}_Success`, { ...end.event, action });
      // The message's key is the title's key with "SuccessMessage" appended, so a new kind needs
      // both translations.
      const [title, message] = [this.texts.getValue(text), this.texts.getValue(`${text}SuccessMessage`)];
      await this.messages.openMessage('CARD_PROFILE_SUCCESS', { title, message });
    } else if (end.how !== 'closed') {
      // Only a refusal carries a reason; other failures are recorded with an undefined error.
      const error = end.how === 'refused' ? end.reason : undefined;
      this.analytics.trackSuccessEvent(`${event}_Failure`, { ...end.event, error });
    }
    if (end.how === 'refused') {
      const header = this.texts.getValue('addCard.label.cardProfileSaveFailed');
      // The reason is text from outside the app, so it is escaped to keep any markup in it from
      // being rendered.
      await this.questions.tell(escapeHtml(end.reason), { header });
    }
    return end.how;
  }
}
