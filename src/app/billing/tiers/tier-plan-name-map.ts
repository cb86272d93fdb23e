import { Service, signal } from '@angular/core';

export interface TierPlanNameEntry {
  tierCode: string;
  tierName: string;
}

/** Finds the display names of the plans. */
@Service()
export class TierPlanNameMap {
  private readonly names = signal<readonly TierPlanNameEntry[]>([]);

  setTierPlanDetails(names: readonly TierPlanNameEntry[] = []): void {
    this.names.set(names);
  }

  /** Until the names are loaded, a name is made from the payment method and `suffix`. */
  getTierPlanNameByTierCode(tierCode?: string | null, suffix?: string | null): string {
    const names = this.names();
    if (names.length) return names.find((name) => name.tierCode === tierCode)?.tierName ?? '';
    const payment = tierCode?.includes('CC') ? 'Credit Card' : tierCode?.includes('PP') ? 'Prepaid' : '';
    return `${payment} - ${suffix ?? ''}`;
  }
}
