/*
 * Lets the user edit the conditions of a list in a form whose fields and current criteria come
 * from the parent. The values start out from these criteria, change with each entry, and turn into
 * criteria again on submit, provided that the days fit together. Until then the parent hears
 * nothing of the edits.
 */
import { Component, inject, input, linkedSignal, output } from '@angular/core';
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
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { Pickers } from '../../kit/pickers';
import { SelectRowComponent } from '../../kit/select-row/select-row.component';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { Criteria } from '../searched-list';
import { criteriaOf, FilterField, objectionTo, valuesOf } from './filter-fields';

/** A whole page to narrow a list down on. */
@Component({
  selector: 'app-filter-form',
  imports: [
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
  ],
  templateUrl: './filter-form.component.html',
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FilterFormComponent {
  private readonly pickers = inject(Pickers);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  readonly title = input.required<string>();
  readonly fields = input.required<readonly FilterField[]>();
  /** What the list is narrowed down by already. */
  readonly criteria = input.required<Criteria>();

  /** All conditions, also those that are empty. */
  readonly search = output<Criteria>();
  /** The list is to stay as it is. */
  readonly back = output();

  /**
   * Derived, yet writable: the user's edits last until the fields or the criteria change, which
   * computes the values anew and drops the edits.
   */
  protected readonly values = linkedSignal(() => valuesOf(this.fields(), this.criteria()));

  protected readonly usDate = usDate;
  private readonly once = singly();

  constructor() {
    addIcons({ refresh });
  }

  /**
   * Puts a new object into the signal, because changing the old one in place would notify nobody.
   * A missing value becomes an empty text, so that the values remain texts.
   */
  protected enter(name: string, value: string | null | undefined): void {
    this.values.update((values) => ({ ...values, [name]: value ?? '' }));
  }

  protected async pickDay({ name, day }: FilterField): Promise<void> {
    const year = new Date().getFullYear();
    // In 2025, an appointment's days can be picked from 2020-12-31 to 2027-12-31. The days of
    // creation have only an upper limit.
    const days =
      day === 'start' || day === 'end' ? { min: `${year - 5}-12-31`, max: `${year + 2}-12-31` } : { max: '3000-12-31' };
    const picked = await this.once(() => this.pickers.pickDate(this.values()[name]!, { ...days, isClearable: true }));
    // Tests for undefined and not for any falsy value, so that an empty result still gets through
    // and clears the day.
    if (picked !== undefined) this.enter(name, picked);
  }

  /**
   * Reading the fields from no criteria empties them all. The list is not affected until submit.
   */
  protected reset(): void {
    this.values.set(valuesOf(this.fields(), {}));
  }

  protected submit(): void {
    // With an objection, the user gets an alert and the values stay as they are, ready to be
    // corrected.
    const objection = objectionTo(this.fields(), this.values());
    if (objection) this.ui.showAlert(this.texts.getValue(objection), 'common.OK');
    else this.search.emit(criteriaOf(this.fields(), this.values()));
  }
}
