import { inject, Service } from '@angular/core';
import { Arrivals } from '../core/ui/arrivals';
import { LazyPage, Modals } from '../core/ui/overlays/modals';

const picker: LazyPage = () => import('./pick-list/picker.component').then((m) => m.PickerComponent);
const datePicker: LazyPage = () => import('./date-picker/date-picker.component').then((m) => m.DatePickerComponent);

/** The days that can be picked. */
export interface OfferedDays {
  min?: string;
  max: string;
  /** Whether a day between them can be picked. By default, all can. */
  isOffered?: (day: string) => boolean;
}

interface RowList<T> {
  title: string;
  rows: readonly T[];
  label: (row: T) => string;
  chosen: T | undefined;
}

/** Lets the user pick a form's values in modals. All methods resolve with undefined if the user cancels. */
@Service()
export class Pickers {
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);

  /**
   * Resolves with the picked row of a list. A list that has to be loaded first opens only if it arrives and the user is
   * still on the page.
   */
  async pickRow<T>(list: RowList<T> | (() => Promise<RowList<T> | undefined>)): Promise<T | undefined> {
    const isHere = this.arrivals.stay();
    const loaded = typeof list === 'function' ? await list() : list;
    return loaded && isHere() ? this.modals.open<T>(picker, loaded) : undefined;
  }

  /** Resolves with "2024-03-05", or with an empty text if the user clears the date, which needs `isClearable`. */
  pickDate(value: string, days: OfferedDays & { isClearable?: boolean }): Promise<string | undefined> {
    return this.modals.open<string>(datePicker, { presentation: 'date', value, ...days }, 'custom-modal-class');
  }

  /** Resolves with a time such as "14:07". */
  pickTime(value: string): Promise<string | undefined> {
    return this.modals.open<string>(datePicker, { presentation: 'time', value }, 'custom-modal-class');
  }
}
