/*
 * Shows the rows of an address and writes the picked country and state straight into the fields of
 * the parent's form. The parent owns the fields, the texts and the list of states; this component
 * only derives from them what to display. The states on offer follow from the country, so a change
 * of country clears the state and the postal code. Both choosers run through the same `once`.
 */
import { Component, computed, inject, input } from '@angular/core';
import { FieldTree, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { FieldMessageDirective } from '../field-message.directive';
import { LeaveOnEnterDirective } from '../leave-on-enter.directive';
import { Pickers } from '../pickers';
import { ValueRowComponent } from '../value-row/value-row.component';
import { Address, AddressState, lengths } from './address';

/** The keys of a row's texts: its label, and the messages for a missing and for a wrong value. */
export interface AddressRowTexts {
  label: string;
  missing?: string;
  wrong?: string;
}

/**
 * The codes are what the form stores. They have to match `parentOid` of the states and the "CA"
 * that `isPostalCode` checks for. The names are keys of texts.
 */
const countries = [
  { code: 'US', name: 'accounts.label.unitedStates' },
  { code: 'CA', name: 'accounts.label.canada' },
];

/**
 * The country and the state have no `autocomplete` or `length`, because they are picked from a
 * list. The postal code has no maximum length, but `isPostalCode` limits it by its pattern.
 */
const rows = [
  { name: 'address1', autocomplete: 'address-line1', length: lengths.address1 },
  { name: 'address2', autocomplete: 'address-line2', length: lengths.address2 },
  { name: 'city', autocomplete: 'address-level2', length: lengths.city },
  { name: 'country' },
  { name: 'state' },
  { name: 'postalCode', autocomplete: 'postal-code', length: undefined },
] as const;

/** The rows of an address in the US or Canada, for forms with `addressRules`. The form can add more rows below. */
@Component({
  selector: 'app-address-form',
  imports: [
    FieldMessageDirective,
    FormField,
    IonInput,
    IonItem,
    IonList,
    L10nPipe,
    LeaveOnEnterDirective,
    ValueRowComponent,
  ],
  templateUrl: './address-form.component.html',
  styles: `
    span {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class AddressFormComponent {
  private readonly sheets = inject(ActionSheets);
  private readonly pickers = inject(Pickers);
  private readonly texts = inject(LocalizationService);

  readonly address = input.required<Readonly<Record<keyof Address, FieldTree<string>>>>();
  readonly rowTexts = input.required<Readonly<Record<keyof Address, AddressRowTexts>>>();
  /** The states of both countries, in the order to show them. */
  readonly states = input.required<readonly AddressState[]>();
  /** Loads the states again if they are missing. */
  readonly loadStates = input.required<() => Promise<unknown>>();
  /** Whether the address belongs to another record, and can't be changed here. */
  readonly isLocked = input(false);

  protected readonly country = computed(() => this.address().country().value());
  protected readonly countryName = computed(() => countries.find(({ code }) => code === this.country())?.name ?? '');
  /**
   * A state without a `parentOid` matches neither country, so it is never offered.
   */
  private readonly countryStates = computed(() =>
    this.states().filter(({ parentOid }) => parentOid === this.country()),
  );
  /**
   * Undefined while the list is empty, while no state is chosen, or if the code isn't one of the
   * chosen country's.
   */
  private readonly state = computed(() => {
    const chosen = this.address().state().value();
    return this.countryStates().find(({ code }) => code === chosen);
  });
  /** Shows the state's code until the list is loaded. */
  protected readonly stateName = computed(() => this.state()?.description ?? this.address().state().value());

  /**
   * A state that is still empty in a fresh form is invalid too, but isn't reported until the field
   * is dirty.
   */
  protected readonly isStateMissing = computed(() => {
    const field = this.address().state();
    return field.invalid() && field.dirty();
  });

  protected readonly rows = rows;
  private readonly once = singly();

  protected async chooseCountry(): Promise<void> {
    const options = countries.map(({ code, name }) => ({ value: code, text: this.texts.getValue(name) }));
    const title = this.texts.getValue(this.rowTexts().country.label);
    const country = await this.once(() => this.sheets.choose(title, options));
    // Picking the same country again must not wipe the state and the postal code.
    if (!country || country === this.country()) return;
    this.set('country', country);
    // Both values depend on the country: after a change from "US" to "CA", the postal code "12345"
    // would no longer be valid.
    this.set('state', '');
    this.set('postalCode', '');
  }

  protected async chooseState(): Promise<void> {
    const state = await this.once(() =>
      this.pickers.pickRow(async () => {
        // The first call reads the input, the second one runs the function it holds. Its result is
        // ignored, since the states arrive through the `states` input, which is checked again
        // after the wait.
        if (!this.states().length) await this.loadStates()();
        if (!this.states().length) return undefined;
        return {
          title: this.texts.getValue(this.rowTexts().state.label),
          rows: this.countryStates(),
          label: ({ description }) => description,
          chosen: this.state(),
        };
      }),
    );
    // Only the code goes into the form; `stateName` looks up its description.
    if (state) this.set('state', state.code);
  }

  /**
   * Calling a field gives its state, whose `value` is a writable signal bound to the parent's
   * form.
   */
  private set(name: keyof Address, value: string): void {
    this.address()[name]().value.set(value);
  }
}
