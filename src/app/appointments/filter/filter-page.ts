/*
 * Holds the logic that the filter pages share: it takes the criteria that a list hands over, lets
 * the user edit them, and returns to the list with the result. Subclasses supply the title, the
 * fields, the record name and the address of the list. The editable values derive from the last
 * arrival. Both ways out end in leave, either with new criteria or with a mere request to refresh.
 */
import { Directive, inject, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { usDate } from '../../core/time/date-formats';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { onBackKey } from '../../kit/on-back-key';
import { Pickers } from '../../kit/pickers';
import { SelectRowComponent } from '../../kit/select-row/select-row.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { Criteria } from '../searched-list';
import { criteriaOf, FilterField, objectionTo, valuesOf } from './filter-fields';

/** The imports for `filter-page.html`. */
export const filterParts = [
  BackToolbarComponent,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  IonIcon,
  IonInput,
  IonItem,
  IonList,
  L10nPipe,
  SelectRowComponent,
  ValueRowComponent,
] as const;

/** The base of the filter pages. Each list has its own filter page, with the same template. */
@Directive()
export abstract class FilterPage {
  private readonly arrivals = inject(Arrivals);
  private readonly pickers = inject(Pickers);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  protected abstract readonly title: string;
  protected abstract readonly fields: readonly FilterField[];
  /** The name under which the list and its filter hand each other the criteria. */
  protected abstract readonly record: string;
  /**
   * The address of the list, to which both search and goBack lead.
   */
  protected abstract readonly list: string;

  /**
   * What was handed over last, by record name. It is empty until the page is first entered, which
   * makes for empty fields.
   */
  private readonly arrival = signal<Readonly<Record<string, Criteria | undefined>>>({});
  /**
   * Computed when first read, not here. That matters because the subclass sets its fields and
   * record only after this base class is initialised.
   */
  protected readonly values = linkedSignal(() => valuesOf(this.fields, this.arrival()[this.record] ?? {}));

  protected readonly usDate = usDate;
  private readonly once = singly();

  constructor() {
    addIcons({ refresh });
    onBackKey(() => this.goBack());
    // If nothing was handed over, the former object stays in place. The signal then counts as
    // unchanged, so the user's edits survive.
    whenEntered(() => this.arrival.update((former) => this.arrivals.take<Record<string, Criteria>>() ?? former));
  }

  protected enter(name: string, value: string | null | undefined): void {
    this.values.update((values) => ({ ...values, [name]: value ?? '' }));
  }

  protected async pickDay({ name, day }: FilterField): Promise<void> {
    const year = new Date().getFullYear();
    const isOfAppointment = day === 'start' || day === 'end';
    // In 2025, the days of an appointment range from 2020-12-31 to 2027-12-31; the days of
    // creation have only an upper limit.
    const days = isOfAppointment ? { min: `${year - 5}-12-31`, max: `${year + 2}-12-31` } : { max: '3000-12-31' };
    const picked = await this.once(() => this.pickers.pickDate(this.values()[name]!, { ...days, isClearable: true }));
    // An empty result differs from undefined and clears the day.
    if (picked !== undefined) this.enter(name, picked);
  }

  protected reset(): void {
    this.values.set(valuesOf(this.fields, {}));
  }

  protected search(): void {
    // An objection keeps the user on the page with all values intact.
    const objection = objectionTo(this.fields, this.values());
    if (objection) this.ui.showAlert(this.texts.getValue(objection), 'common.OK');
    else this.leave({ [this.record]: criteriaOf(this.fields, this.values()) });
  }

  /**
   * Hands over no criteria, so the edits don't reach the list.
   */
  protected goBack(): void {
    this.leave({ isRefresh: true });
  }

  /**
   * Subclasses call this while their own fields are initialised. It works because the fields of
   * this class, such as the texts, are set before theirs.
   */
  protected label(name: string): string {
    return this.texts.getValue(`appointments.label.${name}`);
  }

  private leave(records: object): void {
    void this.arrivals.open(this.list, records, 'back');
  }
}
