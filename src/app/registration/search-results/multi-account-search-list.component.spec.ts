/*
 * Renders the results page with a search that arrives through the navigation, and checks what each
 * row offers for its registration status. open() prepares the fakes, puts system A into the cart
 * and creates the component, in that order. The tests then act on the rendered elements and
 * compare the cart, the requests or the call to PricingService.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { scrollToEnd } from '../../../testing/views';
import { PricingService } from '../../session/purchase/pricing.service';
import { HealthSystemCart } from '../health-system-cart';
import { IdnEntry } from '../health-system-search';
import { MultiAccountSearchListComponent, SearchArrival } from './multi-account-search-list.component';

/**
 * The name follows from the id, so 'A' is shown as 'System A'. `more` is spread last and can
 * override the other fields.
 */
const idn = (oid: string, registrationStatus: IdnEntry['registrationStatus'], more: Partial<IdnEntry> = {}) => ({
  oid,
  companyName: `System ${oid}`,
  registrationStatus,
  ...more,
});

describe('the health systems that a search has found', () => {
  let app: Fakes;

  async function open(newSupplier: boolean, ...providerList: IdnEntry[]): Promise<HTMLElement> {
    // The total exceeds the rows that any test hands over, so the list has a reason to ask for
    // another page.
    const found = { providerList, totalNoOfRecords: 30, newSupplier };
    const arrival: SearchArrival = { query: { searchText: 'system', searchField: 'ALL' }, found };
    app = fakes('/multi-account-search-list', arrival);
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), provideRouter([]), app.providers],
    });
    // Happens before the component exists, so the page has to pick up a selection made elsewhere.
    TestBed.inject(HealthSystemCart).add({ oid: 'A', companyName: 'System A' });
    const fixture = TestBed.createComponent(MultiAccountSearchListComponent);
    await fixture.whenStable();
    return fixture.nativeElement as HTMLElement;
  }

  it('are shown without another request, and can be selected if they are not registered', async () => {
    const page = await open(false, idn('A', 'UNREGISTERED'), idn('B', 'UNREGISTERED'), idn('C', 'REGISTERED'));
    // The first page came with the arrival, so nothing may be requested for it.
    expect(app.steps).toEqual([]);
    const boxes = [...page.querySelectorAll<HTMLInputElement>('[type=checkbox]')];
    // Three systems give two boxes: C is registered and has none, and A is ticked because it is in
    // the cart.
    expect(boxes.map(({ checked }) => checked)).toEqual([true, false]);
    // Each click flips a box: A leaves the cart and B enters it, which leaves only B.
    boxes.forEach((box) => box.click());
    const { selectedIDNsList } = TestBed.inject(HealthSystemCart);
    expect(selectedIDNsList().map(({ oid }) => oid)).toEqual(['B']);
  });

  it('go on with the next page when the user scrolls to the end', async () => {
    const page = await open(false, idn('A', 'REGISTERED'));
    app.answers = [answered({ providerList: [idn('B', 'RESUME')], totalNoOfRecords: 30 })];
    scrollToEnd(page);
    const names = () => [...page.querySelectorAll('.leads-on span')].map(({ textContent }) => textContent);
    await vi.waitFor(() => expect(names()).toEqual(['System A', 'System B']));
    // Pages count from 0, so page=1 is the second one; the first is never requested.
    expect(app.steps).toEqual([expect.stringContaining('page=1&')]);
  });

  it.each<[IdnEntry['registrationStatus'], string]>([
    ['RESUME', 'Complete Registration'],
    ['REGISTERED', 'Continue'],
  ])('continue a registration with the status "%s"', async (status, button) => {
    const page = await open(false, idn('C', status, { repOid: 'VR1', expressRegistered: true }));
    const register = vi.spyOn(TestBed.inject(PricingService), 'completeRegistrationFlow').mockResolvedValue();
    // Names the button that the fake action sheet chooses, so it has to be set before the row is
    // clicked.
    app.taps = [button];
    page.querySelector<HTMLElement>('.leads-on')!.click();
    // The `oid` of the entry is passed as `customerOid`; the other fields keep their names.
    const account = { customerOid: 'C', repOid: 'VR1', companyName: 'System C', expressRegistered: true };
    await vi.waitFor(() => expect(register).toHaveBeenCalledExactlyOnceWith(account, 'account-list'));
  });

  it.each([
    [false, 1],
    [true, 0],
  ])('are marked as new, unless the company is new itself: %s', async (newSupplier, marks) => {
    // Systems that the company already knows: B through supplierRegisteredIDN, C through its
    // started, express registration. Only A can carry the mark, which gives one hint, or none for
    // a new company.
    const known = [
      idn('B', 'UNREGISTERED', { supplierRegisteredIDN: true }),
      idn('C', 'RESUME', { expressRegistered: true }),
    ];
    const page = await open(newSupplier, idn('A', 'UNREGISTERED'), ...known);
    expect(page.querySelectorAll('.hint')).toHaveLength(marks);
  });
});
