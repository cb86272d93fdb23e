/*
 * Collects the address and email of a card holder in a signal form whose model is the
 * `billingInfo` signal of `CardChoice`. What the buyer types therefore lands directly in that
 * service, and a reset there empties the form as well. The list of states joins two store lookups,
 * which are requested on creation if neither has entries yet. A valid submit only emits `filled`,
 * so the parent decides what happens next; an invalid one marks the fields and shows an alert.
 */
import { Component, computed, inject, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { form, FormField, FormRoot, maxLength, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { addressRules } from '../../../kit/address-form/address';
import { AddressFormComponent } from '../../../kit/address-form/address-form.component';
import { cardHolderEmail } from '../../../kit/email-rules';
import { FieldMessageDirective, showMessages } from '../../../kit/field-message.directive';
import { LeaveOnEnterDirective } from '../../../kit/leave-on-enter.directive';
import { PricingModelOperations } from '../../store/pricing-model-operations';
import { CardChoice } from '../card-choice';

/**
 * Localization keys by address row. `address2` and `country` have no error keys and `state` has
 * none for a wrong value, so readers must allow for their absence.
 */
const rowTexts = {
  address1: {
    label: 'pricingModel.billingInfo.address1',
    missing: 'pricingModel.billingInfo.error.address.required',
    wrong: 'addCard.errormessage.inValidBillingAddress',
  },
  address2: { label: 'pricingModel.billingInfo.address2' },
  city: {
    label: 'pricingModel.billingInfo.city',
    missing: 'pricingModel.billingInfo.error.city.required',
    wrong: 'addCard.errormessage.inValidBillingCity',
  },
  country: { label: 'pricingModel.billingInfo.country' },
  state: { label: 'pricingModel.billingInfo.state', missing: 'pricingModel.billingInfo.error.state.required' },
  postalCode: {
    label: 'pricingModel.billingInfo.postalCode',
    missing: 'pricingModel.billingInfo.error.postalCode.required',
    wrong: 'addCard.errormessage.inValidZipCode',
  },
};

/** The form for the holder of a new or edited card. */
@Component({
  selector: 'app-billing-address',
  imports: [
    AddressFormComponent,
    FieldMessageDirective,
    FormField,
    FormRoot,
    IonButton,
    IonInput,
    IonItem,
    L10nPipe,
    LeaveOnEnterDirective,
  ],
  templateUrl: './billing-address.component.html',
  styles: `
    h2 {
      margin: 20px 16px 0;
      font-size: 1rem;
      font-weight: 600;
    }
    span {
      color: var(--ion-color-talmor-red);
    }
    .buttons {
      display: flex;
      gap: 12px;
      padding: 0 16px 16px;
    }
    ion-button {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class BillingAddressComponent {
  protected readonly cards = inject(CardChoice);
  private readonly store = inject(PricingModelOperations);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /** Emits when the buyer submits a valid form. */
  readonly filled = output();

  /**
   * Both signals are undefined until their lookup first emits, hence the empty arrays in `states`.
   */
  private readonly usStates = toSignal(this.store.getUSStateLookupDetails$);
  private readonly caStates = toSignal(this.store.getCAStateLookupDetails$);
  protected readonly states = computed(() => [...(this.usStates() ?? []), ...(this.caStates() ?? [])]);

  /**
   * The form edits the service's signal itself, not a copy, so there is nothing to hand over on
   * submit.
   */
  protected readonly holder = form(
    this.cards.billingInfo,
    (path) => {
      addressRules(path);
      required(path.email);
      maxLength(path.email, 100);
      validate(path.email, cardHolderEmail);
    },
    {
      submission: {
        // The action has to return a promise. `emit()` returns nothing, so this resolves with
        // undefined, which reports no submission errors.
        action: () => Promise.resolve(this.filled.emit()),
        onInvalid: (fields) => {
          showMessages(fields);
          this.ui.showAlert(this.texts.getValue('registration.label.commonErrorInfoMessage'), 'common.OK');
        },
      },
    },
  );

  protected readonly rowTexts = rowTexts;

  constructor() {
    // Entries in either of the two lookups are enough to skip the request.
    if (!this.states().length) void this.loadStates();
  }

  /**
   * An arrow function keeps `this` when it is passed on as a value.
   */
  protected readonly loadStates = () => this.store.getLookupDetails();
}
