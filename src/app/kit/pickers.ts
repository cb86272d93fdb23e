import { inject, Service } from '@angular/core';
import { Arrivals } from '../core/ui/arrivals';
import { LazyPage, Modals } from '../core/ui/overlays/modals';

const picker: LazyPage = () => import('./pick-list/picker.component').then((m) => m.PickerComponent);
const datePicker: LazyPage = () => import('./date-picker/date-picker.component').then((m) => m.DatePickerComponent);

/** The days that there are to pick. */
export interface OfferedDays {
  min?: string;
  max: string;
  /** Which of the days between them; all without it. */
  isOffered?: (day: string) => boolean;
}

interface RowList<T> {
  title: string;
  rows: readonly T[];
  label: (row: T) => string;
  chosen: T | undefined;
}

/** Lets the user pick a form's values in modals. All resolve with nothing when the user leaves it at what there is. */
@Service()
export class Pickers {
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);

  /**
   * One row of a list, each shown by its label. A list that has to be loaded first opens only if it comes, and not over
   * another page.
   */
  async pickRow<T>(list: RowList<T> | (() => Promise<RowList<T> | undefined>)): Promise<T | undefined> {
    const isHere = this.arrivals.stay();
    const loaded = typeof list === 'function' ? await list() : list;
    return loaded && isHere() ? this.modals.open<T>(picker, loaded) : undefined;
  }

  /** "2024-03-05"; an empty text when the user clears the date, which only some forms let them. */
  pickDate(value: string, days: OfferedDays & { isClearable?: boolean }): Promise<string | undefined> {
    return this.modals.open<string>(datePicker, { presentation: 'date', value, ...days }, 'custom-modal-class');
  }

  /** "14:07" */
  pickTime(value: string): Promise<string | undefined> {
    return this.modals.open<string>(datePicker, { presentation: 'time', value }, 'custom-modal-class');
  }
}
