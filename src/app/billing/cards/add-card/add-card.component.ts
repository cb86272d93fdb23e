/*
 * Runs the page on which a user gives the billing address for a new card or changes that of a
 * saved one. On entering, the page takes the state that was handed over, and the computed signals
 * derive the choices, hints and labels from it. The form writes into the address signal, and a
 * valid submission reads it from there. With a cardProfile in the state, only the address is
 * saved; otherwise the card goes on to the hosted page, after a confirmation if it replaces the
 * company's card. Both ways return to the saved cards only if the user is still on this page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormRoot } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../../core/catalogue/service-catalogue';
import { HttpService } from '../../../core/http/http.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { addressRules, noAddress } from '../../../kit/address-form/address';
import { AddressFormComponent } from '../../../kit/address-form/address-form.component';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { ChoiceGroupComponent } from '../../../kit/choice-group/choice-group.component';
import { showMessages } from '../../../kit/field-message.directive';
import { CardProfile, holderOf } from '../../../pricing/cards';
import { HostedPaymentHandoff } from '../../../pricing/hosted-payment-handoff';
import { LookupEntry } from '../../../pricing/store/order-records';
import { CardProfilePageHandoff } from '../card-profile-page-handoff';
import { CardInfoButtonComponent } from '../info-popover/card-info-button.component';
import { SavedCardsService } from '../saved-cards.service';
import { AddCardPageState } from './add-card-page-state';

type Category = CardProfile['cardCategory'];

/**
 * Translation keys for each row of the address form. A row without "missing" or "wrong" has no
 * message of that kind: the second address line and the country have neither, and the state only
 * has the one for a missing value.
 */
const rowTexts = {
  address1: {
    label: 'registration.label.address1',
    missing: 'addCard.errormessage.billingAddressRequired',
    wrong: 'addCard.errormessage.inValidBillingAddress',
  },
  address2: { label: 'registration.label.address2' },
  city: {
    label: 'registration.label.city',
    missing: 'addCard.errormessage.billingCityRequired',
    wrong: 'addCard.errormessage.inValidBillingCity',
  },
  country: { label: 'registration.label.country' },
  state: { label: 'registration.label.state', missing: 'registration.errorMessage.stateisRequired' },
  postalCode: {
    label: 'registration.label.zipCode',
    missing: 'addCard.errormessage.zipCodeRequired',
    wrong: 'addCard.errormessage.inValidZipCode',
  },
};

/**
 * Asks for the billing address of a card. A new card is then entered on the hosted page. For a saved card, only the
 * address changes.
 */
@Component({
  selector: 'app-add-card',
  imports: [
    AddressFormComponent,
    BackToolbarComponent,
    CardInfoButtonComponent,
    ChoiceGroupComponent,
    FormRoot,
    IonButton,
    IonButtons,
    IonCheckbox,
    IonContent,
    L10nPipe,
  ],
  templateUrl: './add-card.component.html',
  styleUrl: './add-card.component.scss',
})
export class AddCardComponent {
  private readonly http = inject(HttpService);
  private readonly savedCards = inject(SavedCardsService);
  private readonly handoff = inject(CardProfilePageHandoff);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /**
   * Empty until enter() receives a state, so the signals below must cope with undefined flags. A
   * missing action also tells enter() that the page has never been given one.
   */
  protected readonly state = signal<Partial<AddCardPageState>>({});
  protected readonly isEdit = computed(() => this.state().action === 'EDIT');
  protected readonly cardCategory = signal<Category>('INDIVIDUAL');
  /**
   * The personal choice closes only when both the primary and the secondary place are taken.
   * enter() takes the first entry as the personal one, so the order matters.
   */
  protected readonly categories = computed(() => {
    const { isPrimaryCardAvailable, isSecondaryCardAvailable, hasUserHaveOwnCorporateCard } = this.state();
    const isFull = isPrimaryCardAvailable && isSecondaryCardAvailable;
    return [
      { value: 'INDIVIDUAL', text: 'addCard.label.cardTypePersonal', isDisabled: isFull },
      { value: 'CORPORATE', text: 'addCard.label.cardTypeCorporate', isDisabled: hasUserHaveOwnCorporateCard },
    ] as const;
  });
  /** Only a super admin may add the company's card. */
  protected readonly isForbidden = computed(
    () => !this.isEdit() && this.cardCategory() === 'CORPORATE' && !this.state().isSuperAdminUser,
  );
  /**
   * A hint appears only when exactly one of the two flags is set: an administrator while the
   * company has no card, or another user while it has one. The double negation makes a missing
   * flag equal to false in the comparison.
   */
  protected readonly info = computed(() => {
    const { isSuperAdminUser, isCorporateCardAvailable } = this.state();
    if (this.isEdit() || !!isSuperAdminUser === !!isCorporateCardAvailable) return '';
    return `addCard.label.addCardInfoMsg${isSuperAdminUser ? 'Admin' : 'User'}`;
  });
  protected readonly existingAddress = computed(() => {
    const { existingAddress, isSuperAdminUser } = this.state();
    if (existingAddress?.cardCategory === 'CORPORATE') return 'addCard.label.corporateBillingAddress';
    return `addCard.label.${isSuperAdminUser ? 'personalPrimary' : 'primary'}BillingAddress`;
  });

  protected readonly isExistingAddress = signal(false);
  private readonly address = signal(noAddress);
  /**
   * Submitting a valid form starts the save. An invalid one shows the messages at its fields and a
   * general alert, and nothing is sent.
   */
  protected readonly billingContactInfoForm = form(this.address, addressRules, {
    submission: {
      action: () => this.saveBillingContactInfo(),
      onInvalid: (fields) => {
        showMessages(fields);
        this.ui.showAlert(this.texts.getValue('registration.label.commonErrorInfoMessage'), 'common.OK');
      },
    },
  });
  protected readonly stateLookups = signal<readonly LookupEntry[]>([]);

  protected readonly rowTexts = rowTexts;
  /** Whether the user has agreed to replace the company's card. */
  private isReplaceCorpCard = false;
  /**
   * Watching begins when the page is created, as inject() needs that context. The returned
   * function is kept so that leaving the page can end it.
   */
  private readonly stopWatching = inject(HostedPaymentHandoff).watchSignal();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Card-Management/AddCard');
    whenEntered(() => this.enter());
  }

  ionViewWillLeave(): void {
    this.stopWatching();
  }

  /**
   * Ticking the box copies the saved address into the form and unticking empties it, so what was
   * typed before is lost either way. Resetting, rather than just setting the value, also clears
   * the touched and dirty marks, so that the new values start without old errors.
   */
  protected setAsExistingAddress(isWanted: boolean): void {
    this.isExistingAddress.set(isWanted);
    const { existingAddress } = this.state();
    this.billingContactInfoForm().reset(isWanted && existingAddress ? addressOf(existingAddress) : noAddress);
  }

  /**
   * Sorts a copy, because sort() changes its array in place. An entry without "seq" counts as 0,
   * and without an answer the list is empty.
   */
  protected readonly getStateLookups = async (): Promise<void> => {
    const answer = await this.http.answerTo<{ STATE?: LookupEntry[] }>(
      ServiceCatalogue.LOOKUP.GET_COUNTRY_STATES_LOOKUP,
      '',
    );
    this.stateLookups.set([...(answer?.STATE ?? [])].sort((a, b) => (a.seq ?? 0) - (b.seq ?? 0)));
  };

  private enter(): void {
    // A page that already has a state stays as it is when it is entered again without a new one,
    // which keeps the address typed so far.
    const state = this.arrivals.take<AddCardPageState>();
    if (!state) {
      // Without a state, the page wasn't opened from the list of cards.
      if (!this.state().action) void this.goBack();
      return;
    }
    // Must come before categories() is read below, as that is computed from this state.
    this.state.set(state);
    const { isSuperAdminUser, isCorporateCardAvailable, cardProfile } = state;
    const [personal] = this.categories();
    // Preselects the company's card for an administrator if there is none yet or if the personal
    // places are full. With one personal card and a company card, the choice starts at personal.
    // Other users start at personal in any case.
    const isCorporate = isSuperAdminUser && (!isCorporateCardAvailable || personal.isDisabled);
    this.cardCategory.set(isCorporate ? 'CORPORATE' : 'INDIVIDUAL');
    if (cardProfile) this.address.set(addressOf(cardProfile));
    void this.getStateLookups();
  }

  private async saveBillingContactInfo(): Promise<void> {
    const { cardProfile } = this.state();
    if (cardProfile) return this.saveAddress(cardProfile);
    // Taken before the first wait, so that it stands for the visit to the page in which the user
    // submitted.
    const isHere = this.arrivals.stay();
    const cardCategory = this.cardCategory();
    const { corporateCardOid, hasExistingAdminHaveCorporateCard, isPrimaryCardAvailable } = this.state();
    const isReplaced = cardCategory === 'CORPORATE' && hasExistingAdminHaveCorporateCard;
    // The question is asked only until the user agrees once. A refusal leaves the flag false and
    // stops here, so the next submission asks again.
    if (isReplaced && !(this.isReplaceCorpCard ||= await this.mayReplace())) return;
    // A company card is sent as primary, a personal one only if the user has no primary card yet.
    // The key replacedOid is absent, not undefined, when nothing is replaced.
    const card = {
      cardCategory,
      primaryCard: cardCategory === 'CORPORATE' || !isPrimaryCardAvailable,
      ...(isReplaced && { replacedOid: corporateCardOid }),
    };
    // The form has no email field, so the address is completed with the user id from the profile.
    const { userId: email = '' } = this.profiles.getLoginUserProfile();
    const end = await this.handoff.add(card, { ...this.address(), email });
    // A refused card also leads back to the list, since the handoff has already told the user why.
    // After any other end, such as closing the hosted page, the form stays for another try.
    if ((end === 'saved' || end === 'refused') && isHere()) await this.goBack();
  }

  /**
   * Maps the form's names back to the billing names of a card. If the update fails, the user stays
   * here with the changed address; after a success the page waits for the message to be answered
   * before it goes back.
   */
  private async saveAddress(card: CardProfile): Promise<void> {
    const { address1, address2, city, state, country, postalCode } = this.address();
    const isHere = this.arrivals.stay();
    const isSaved = await this.savedCards.updateAddress(card, {
      billingAddress1: address1,
      billingAddress2: address2,
      billingCity: city,
      billingStateCode: state,
      billingCountryCode: country,
      billingZip: postalCode,
    });
    if (!isSaved) return;
    const header = this.texts.getValue('addCard.label.creditCardBillingAddress');
    const message = this.texts.getValue('addCard.label.creditCardBillingAddressMsg');
    if ((await this.questions.tell(message, { header })) && isHere()) await this.goBack();
  }

  private async mayReplace(): Promise<boolean> {
    const header = this.texts.getValue('addCard.label.title');
    const message = this.texts.getValue('addCard.label.existingCorporateCardReplaceConfirmationMessage');
    const answers = { 'common.cancel': false, 'common.ok': true };
    // Only OK counts as consent. The double negation turns a missing answer into false as well.
    return !!(await this.questions.ask({ header, message, backdropDismiss: true }, answers));
  }

  private async goBack(): Promise<void> {
    await this.arrivals.open('/saved-cards', undefined, 'back');
  }
}

/**
 * Leaves out the email, which the form's address doesn't have and a new card gets from the
 * profile.
 */
function addressOf(card: CardProfile) {
  const { email: _, ...address } = holderOf(card);
  return address;
}
