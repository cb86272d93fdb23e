import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { Pickers } from '../../kit/pickers';
import { LocationSummary, ProviderDepartment } from './facilities';

interface Offer<T> {
  /** In the dictionary. */
  title: string;
  /** None until they have come: then there is nothing to pick. */
  rows: readonly T[] | undefined;
  chosen: { oid: string } | undefined;
}

/** Lets the user pick a location or a department. Both resolve with nothing when the user leaves it at what there is. */
@Service()
export class FacilityPickers {
  private readonly pickers = inject(Pickers);
  private readonly texts = inject(LocalizationService);

  pickLocation(offer: Offer<LocationSummary>): Promise<LocationSummary | undefined> {
    return this.pick(offer, ({ id }) => id);
  }
  pickDepartment(offer: Offer<ProviderDepartment>): Promise<ProviderDepartment | undefined> {
    return this.pick(offer, ({ departmentId }) => departmentId);
  }

  private async pick<T extends { oid: string }>(
    { title, rows, chosen }: Offer<T>,
    label: (row: T) => string,
  ): Promise<T | undefined> {
    const row = rows?.find(({ oid }) => oid === chosen?.oid);
    return rows && this.pickers.pickRow({ title: this.texts.getValue(title), rows, label, chosen: row });
  }
}
