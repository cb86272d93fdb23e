import { computed, inject, Service, signal } from '@angular/core';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { noAddress } from '../../kit/address-form/address';
import { CardDetails, CardProfile, cardStanding, displayCardTypeName, holderOf } from '../cards';
import { PayingCard } from '../payment/billing-payment';
import { Purchase } from '../purchase';
import { BillingInfo } from '../store/order-records';
import { newCard, paymentOptions } from './payment-options';

const nobody: BillingInfo = { ...noAddress, email: '' };

/** The card that pays, and whose it is. */
@Service({ autoProvided: false })
export class CardChoice {
  private readonly purchase = inject(Purchase);
  private readonly profiles = inject(LoginProfileService);

  private readonly details = signal<CardDetails>({});
  private readonly choices = computed(() => paymentOptions(this.details(), this.profiles.getLoginUserProfile()));
  readonly options = computed(() => this.choices().options);
  /** There is another way to pay than with a new card. */
  readonly isCardAvailable = computed(() => this.options().some(({ value }) => value !== newCard));

  /** The id of the card, or `newCard`. */
  readonly paymentModeOid = signal('');
  /** Its details are to change before it pays. */
  readonly editedCard = signal<CardProfile | undefined>(undefined);
  readonly isHosted = computed(() => this.paymentModeOid() === newCard || !!this.editedCard());
  /** The holder of a card that is new, or changes. */
  readonly billingInfo = signal(nobody);

  /** For a purchase that is new on the page. */
  reset(): void {
    this.details.set({});
    this.editedCard.set(undefined);
    this.billingInfo.set(nobody);
    this.paymentModeOid.set('');
  }

  /**
   * Resolves with false when the cards don't come. A card that has just been entered is the one to pay with; else the
   * choice stays, if it is still there.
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

  /** Leaves the form. A card that was being edited stays the one that pays. */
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

  /** What analytics calls it. */
  paymentMode(): string {
    const option = this.options().find(({ value }) => value === this.paymentModeOid());
    if (!option || option.value === newCard) return '';
    return option.card ? displayCardTypeName(option.card, false) : "Company's Corporate Card";
  }

  /** The next card begins with an empty form. */
  private endEdit(): void {
    if (!this.editedCard()) return;
    this.editedCard.set(undefined);
    this.billingInfo.set(nobody);
  }
}
