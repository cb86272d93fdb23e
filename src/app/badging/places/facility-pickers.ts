import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { Pickers } from '../../kit/pickers';
import { LocationSummary, ProviderDepartment } from './facilities';

interface Offer<T> {
  /** The key of the title's text. */
  title: string;
  /** Undefined if the rows failed to load. Then the picker doesn't open. */
  rows: readonly T[] | undefined;
  chosen: { oid: string } | undefined;
}

/** Lets the user pick a location or a department, once the form has loaded them. Resolves with undefined if they cancel. */
@Service()
export class FacilityPickers {
  private readonly pickers = inject(Pickers);
  private readonly texts = inject(LocalizationService);

  pickLocation(load: () => Promise<Offer<LocationSummary>>): Promise<LocationSummary | undefined> {
    return this.pick(load, ({ id }) => id);
  }
  pickDepartment(load: () => Promise<Offer<ProviderDepartment>>): Promise<ProviderDepartment | undefined> {
    return this.pick(load, ({ departmentId }) => departmentId);
  }

  private pick<T extends { oid: string }>(
    load: () => Promise<Offer<T>>,
    label: (row: T) => string,
  ): Promise<T | undefined> {
    return this.pickers.pickRow(async () => {
      const { title, rows, chosen } = await load();
      const row = rows?.find(({ oid }) => oid === chosen?.oid);
      return rows && { title: this.texts.getValue(title), rows, label, chosen: row };
    });
  }
}
