import { Service, signal } from '@angular/core';

export interface TierPlanNameEntry {
  tierCode: string;
  tierName: string;
}

/** What the plans are called. */
@Service()
export class TierPlanNameMap {
  private readonly names = signal<readonly TierPlanNameEntry[]>([]);

  setTierPlanDetails(names: readonly TierPlanNameEntry[] = []): void {
    this.names.set(names);
  }

  /** While the names are not known, the way of payment and whatever else tells the plan from others stand for one. */
  getTierPlanNameByTierCode(tierCode?: string | null, suffix?: string | null): string {
    const names = this.names();
    if (names.length) return names.find((name) => name.tierCode === tierCode)?.tierName ?? '';
    const payment = tierCode?.includes('CC') ? 'Credit Card' : tierCode?.includes('PP') ? 'Prepaid' : '';
    return `${payment} - ${suffix ?? ''}`;
  }
}
