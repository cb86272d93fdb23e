import { computed, inject, Service, signal } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { noAddress } from '../../kit/address-form/address';
import { CardDetails, CardProfile, cardStanding, displayCardTypeName, holderOf } from '../cards';
import { PayingCard } from '../payment/billing-payment';
import { Purchase } from '../purchase';
import { BillingInfo } from '../store/order-records';
import { newCard, paymentOptions } from './payment-options';

const nobody: BillingInfo = { ...noAddress, email: '' };

/** The card that the buyer has chosen, and the holder's details if it is new or edited. */
@Service({ autoProvided: false })
export class CardChoice {
  private readonly purchase = inject(Purchase);
  private readonly profiles = inject(LoginProfileService);

  private readonly details = signal<CardDetails>({});
  private readonly choices = computed(() => paymentOptions(this.details(), this.profiles.getLoginUserProfile()));
  readonly options = computed(() => this.choices().options);
  /** Whether the buyer can pay with a saved card. */
  readonly isCardAvailable = computed(() => this.options().some(({ value }) => value !== newCard));

  /** The id of the chosen card, or `newCard`. */
  readonly paymentModeOid = signal('');
  /** The saved card whose details the buyer is editing. */
  readonly editedCard = signal<CardProfile | undefined>(undefined);
  readonly isHosted = computed(() => this.paymentModeOid() === newCard || !!this.editedCard());
  /** The holder of the new or edited card. */
  readonly billingInfo = signal(nobody);

  /** Starts over for a new order. */
  reset(): void {
    this.details.set({});
    this.editedCard.set(undefined);
    this.billingInfo.set(nobody);
    this.paymentModeOid.set('');
  }

  /**
   * Resolves with false if the cards can't be loaded. Chooses a card that was added since the last time; otherwise the
   * choice stays, if that card still exists.
   */
  async load(): Promise<boolean> {
    const details = await this.purchase.cards();
    if (!details) return false;
    const former = this.details().cardList;
    const fresh = former && details.cardList?.find(({ oid }) => !former.some((card) => card.oid === oid));
    this.details.set(details);
    this.endEdit();
    const { options, first } = this.choices();
    const isThere = options.some(({ value }) => value === this.paymentModeOid());
    if (fresh || !isThere) this.paymentModeOid.set(fresh?.oid ?? first);
    return true;
  }

  choose(value: string): void {
    if (value === this.editedCard()?.oid) return;
    this.endEdit();
    this.paymentModeOid.set(value);
  }

  edit(card: CardProfile): void {
    this.paymentModeOid.set(card.oid);
    this.editedCard.set(card);
    this.billingInfo.set(holderOf(card));
  }

  /** Closes the form. A card that was being edited stays chosen. */
  cancel(): void {
    if (this.paymentModeOid() === newCard) this.paymentModeOid.set(this.choices().first);
    this.editedCard.set(undefined);
    this.billingInfo.set(nobody);
  }

  payingCard(): PayingCard {
    const value = this.paymentModeOid();
    const { isPrimaryCardAvailable } = cardStanding(this.details(), this.profiles.getLoginUserProfile());
    return {
      ...(value !== newCard && { oid: value }),
      isHosted: this.isHosted(),
      isFirst: !isPrimaryCardAvailable,
    };
  }

  /** The chosen card's name for analytics. */
  paymentMode(): string {
    const option = this.options().find(({ value }) => value === this.paymentModeOid());
    if (!option || option.value === newCard) return '';
    return option.card ? displayCardTypeName(option.card, false) : "Company's Corporate Card";
  }

  /** Empties the form, so that the next card doesn't start with this holder. */
  private endEdit(): void {
    if (!this.editedCard()) return;
    this.editedCard.set(undefined);
    this.billingInfo.set(nobody);
  }
}
