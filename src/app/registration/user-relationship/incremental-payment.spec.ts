/*
 * Checks when a discounted representative owes an extra payment and what happens to the discount
 * mark around it. prepare() replaces the order store and the registration call, and both write to
 * `app.steps` in the order in which they run. A test sets how the order ends and which button is
 * tapped, then compares the result, the steps and the mark.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { Fakes, fakes } from '../../../testing/fakes';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { CommandEnd } from '../../pricing/store/pricing-model-effects';
import { PricingModelOperations } from '../../pricing/store/pricing-model-operations';
import { PricingService } from '../../session/purchase/pricing.service';
import { IncrementalPayment } from './incremental-payment';
import { relationshipOf } from './relationship';

const account = { customerOid: 'C1', customerCompanyName: 'Northfield', vendorRepOid: 'VR1' };
const places = { DepartmentSummaryList: [{ oid: 'P1', id: 'Radiology' }] };
/**
 * The chosen department P1 is Radiology, while the second argument names Cardiology. The
 * relationship is therefore not covered, and the price is requested.
 */
const radiology = relationshipOf({ repDepartmentOids: 'P1' }, [{ departmentId: 'Cardiology' }], places);
/**
 * Both flags must be true for a price to be requested; the last test turns one of them off.
 */
const discounted = { userId: 'riley', oid: 'REP5', nonTraditionalConfig: true, nonTraditionalUser: true };
/**
 * A price of 1249.5 must appear with a thousands separator and two decimals. The rest of the
 * wording is left open.
 */
const question = expect.stringMatching(/^Attention: .*<b>\$1,249\.50<\/b>/) as string;

describe('the payment for departments that a discounted membership does not cover', () => {
  let app: Fakes;
  let pricing: PricingService;
  /** The page that the registration opens next. */
  let next: string;

  function prepare(end: CommandEnd, order: object | null, refusal: string | null = null): void {
    // The request is recorded before the promise resolves, so it is the first step. The two
    // streams emit at once, so reading their first value doesn't wait.
    const store = {
      placeOrder: (request: object) => Promise.resolve((app.steps.push(request), end)),
      getOrderPriceSuccess$: of(order),
      getOrderPriceFailed$: of(refusal),
    };
    TestBed.configureTestingModule({
      providers: [app.providers, { provide: PricingModelOperations, useValue: store }],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile(discounted);
    pricing = TestBed.inject(PricingService);
    // Notes the mark as it stands at the moment of the call, which proves that it was set before.
    // Changing the address afterwards plays the part of the navigation.
    vi.spyOn(pricing, 'callRegistrationStatus').mockImplementation((_, origin) => {
      app.steps.push(`${origin} ${pricing.isNonTraditionalUser$.value}`);
      app.url.set(next);
      return Promise.resolve();
    });
  }

  beforeEach(() => {
    app = fakes('/registration-user-relationship');
    next = '/pricing-model';
  });

  const unknown = 'Something went wrong. Please try again later.';
  // A price of null must not pass for zero: the result is false, and the user gets the general
  // message. An empty reason leads to the same message.
  it.each<[string, CommandEnd, object | null, string | null, boolean, string[]]>([
    ['not due if the price is zero', 'answered', { totalPrice: 0 }, null, true, []],
    ['unknown if the answer has no price', 'answered', { totalPrice: null }, null, false, [unknown]],
    ["unknown after a refusal, with the server's reason", 'refused', null, 'Call us', false, ['Call us']],
    ['unknown after a refusal without a reason', 'refused', null, '', false, [unknown]],
    ['unknown without an answer, which the user has been told already', 'over', null, null, false, []],
  ])('is %s', async (_, end, order, refusal, isNothing, said) => {
    prepare(end, order, refusal);
    expect(await TestBed.inject(IncrementalPayment).isNothingDue(account, radiology)).toBe(isNothing);
    // `toEqual` ignores undefined properties, so the missing vendor id makes no difference.
    expect(app.steps).toEqual([{ userOid: 'REP5', vendorOid: undefined, traditionalConversion: true }, ...said]);
  });

  it.each([
    ['Cancel', '/pricing-model', [question], false],
    ['Continue', '/pricing-model', [question, 'registration-user-relationship true'], true],
    // The purchase has not begun, so the mark must not stay for another one.
    ['Continue', '/registration-user-relationship', [question, 'registration-user-relationship true'], false],
  ])('keeps the discount mark only if pricing opens: "%s", %s', async (tap, page, expected, isMarked) => {
    next = page;
    prepare('answered', { totalPrice: 1249.5 });
    app.taps = [tap];
    expect(await TestBed.inject(IncrementalPayment).isNothingDue(account, radiology)).toBe(false);
    // Leaves out the order request, which the table above covers.
    expect(app.steps.slice(1)).toEqual(expected);
    expect(pricing.isNonTraditionalUser$.value).toBe(isMarked);
  });

  it('is not due for users with a full membership', async () => {
    prepare('answered', { totalPrice: 5 });
    // Must follow prepare(), which signs in the discounted user. The empty steps show that the
    // price isn't even requested.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ ...discounted, nonTraditionalUser: false });
    expect(await TestBed.inject(IncrementalPayment).isNothingDue(account, radiology)).toBe(true);
    expect(app.steps).toEqual([]);
  });
});
