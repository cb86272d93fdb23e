import { computed, signal } from '@angular/core';
import { Facilities, ListAsker, LocationSummary, ProviderDepartment } from './facilities';

interface Lists {
  locations?: readonly LocationSummary[];
  departments?: readonly ProviderDepartment[];
}

/** What a form offers to choose from: the locations and departments of a health system. */
export class FacilityLists {
  private readonly lists = signal<Lists>({});
  /** None until they have come. */
  readonly locations = computed(() => this.lists().locations);
  readonly departments = computed(() => this.lists().departments);

  private customer: { oid: string } | undefined;

  constructor(
    private readonly facilities: Facilities,
    private readonly asker?: ListAsker,
  ) {}

  /** Begins anew, also with the same health system. */
  open(customerOid: string): Promise<void> {
    this.customer = { oid: customerOid };
    this.lists.set({});
    return this.load();
  }

  /** Loads the lists that have not come yet. */
  async load(): Promise<void> {
    const { customer, asker } = this;
    if (!customer) return;
    const [locations, departments] = await Promise.all([
      this.locations() ?? this.facilities.getCustomerLocationsIds(customer.oid, asker),
      this.departments() ?? this.facilities.getCustomerDepartmentsIds(customer.oid, asker),
    ]);
    if (this.customer !== customer) return;
    // They may have been asked for twice, and come once.
    this.lists.update((known) => ({
      locations: locations ?? known.locations,
      departments: departments ?? known.departments,
    }));
  }
}
