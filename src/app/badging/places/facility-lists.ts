import { signal, WritableSignal } from '@angular/core';
import { Facilities, ListAsker, LocationSummary, ProviderDepartment } from './facilities';

/** The locations and departments of a health system that a form offers. */
export class FacilityLists {
  private readonly knownLocations = signal<readonly LocationSummary[] | undefined>(undefined);
  private readonly knownDepartments = signal<readonly ProviderDepartment[] | undefined>(undefined);
  /** Both lists are undefined until they are loaded. */
  readonly locations = this.knownLocations.asReadonly();
  readonly departments = this.knownDepartments.asReadonly();

  private customer: { oid: string } | undefined;

  constructor(
    private readonly facilities: Facilities,
    private readonly asker?: ListAsker,
  ) {}

  /** Reloads both lists, even for the same health system. A refusal of departments that aren't needed isn't shown. */
  async open(customerOid: string, needsDepartments = true): Promise<void> {
    this.customer = { oid: customerOid };
    this.knownLocations.set(undefined);
    this.knownDepartments.set(undefined);
    await Promise.all([this.loadLocations(), this.loadDepartments(needsDepartments)]);
  }

  /** Does nothing if the locations are already loaded. */
  loadLocations(): Promise<void> {
    return this.load(this.knownLocations, (oid) => this.facilities.getCustomerLocationsIds(oid, this.asker));
  }
  /** Does nothing if the departments are already loaded. */
  loadDepartments(isAskedFor = true): Promise<void> {
    return this.load(this.knownDepartments, (oid) =>
      this.facilities.getCustomerDepartmentsIds(oid, this.asker, isAskedFor),
    );
  }

  private async load<T>(list: WritableSignal<T | undefined>, ask: (customerOid: string) => Promise<T | undefined>) {
    const { customer } = this;
    if (!customer || list()) return;
    const answer = await ask(customer.oid);
    if (this.customer === customer && answer) list.set(answer);
  }
}
