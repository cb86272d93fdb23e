/*
 * Tests the landing page from the loading of the record to the order and the step after it, with a
 * faked server and faked overlays. open() renders the page with one record, while tap(), agree()
 * and order() act as the user and wait until the page has settled. around.steps keeps messages,
 * paths and requests in their order, and most checks compare that list. Answers and modal results
 * have to be set before the tap that uses them.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { PricingService } from '../../session/purchase/pricing.service';
import { CbcServiceLandingPage } from './cbc-service-landing.page';

/**
 * The action is also the text of the button, by which tap() finds it.
 */
const check = { featureOid: 'F', userOid: 'U', vendorOid: 'V', action: 'Access Now' };
/**
 * The state of employment is left empty to show how a missing id reaches the order.
 */
const attributes = { userOid: 'REP1', type: 'CBC', sorAttributeOid: 'A', sorRefId: '12', sopRefId: '' };

describe('the page of the background check', () => {
  let around: Fakes;
  let fixture: ComponentFixture<CbcServiceLandingPage>;

  const page = () => fixture.nativeElement as HTMLElement;
  /** The messages, pages and requests so far, without their details. */
  const steps = () => around.steps.map((step) => (Array.isArray(step) ? (step[0] as string) : step));

  // Lets pending promises and timers of no delay run first, because whenStable() alone might
  // return before their results reach the page.
  async function settled(): Promise<void> {
    await wait(0);
    await fixture.whenStable();
  }
  async function open(record: object = check): Promise<void> {
    around = fakes('/cbc-addon-service');
    around.answers = [answered(record)];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), around.providers] });
    // Comes before the page is created, because its constructor already reads the profile.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1' });
    fixture = TestBed.createComponent(CbcServiceLandingPage);
    await settled();
    around.steps = [];
  }
  async function tap(name: string): Promise<void> {
    // A missing button makes this throw, so a tap also proves that the button is there.
    [...page().querySelectorAll('ion-button')].find(({ textContent }) => textContent.trim() === name)!.click();
    await settled();
  }
  async function agree(): Promise<void> {
    const change = new CustomEvent('ionChange', { detail: { checked: true } });
    page().querySelector('ion-toggle')!.dispatchEvent(change);
    await settled();
  }
  /** Orders a check that the user's package includes. */
  async function order(...answers: CallResult<unknown>[]): Promise<void> {
    around.answers = answers;
    // The answer with which the confirmation modal closes, so that the order follows without any
    // questions.
    around.results = [{ invokeSaveOrder: true, selectedCbcAddonAttributes: attributes }];
    await agree();
    await tap('Access Now');
  }

  it.each([
    [80, '$80.00'],
    [null, ''],
  ])('shows the price %j as "%s"', async (price, text) => {
    await open({ ...check, action: 'Purchase Now', price });
    expect(page().querySelector('app-addon-price')!.textContent.trim()).toBe(text);
  });

  // The first tap opens no modal and sends no request, it just shows the message. Agreeing removes
  // the message but does not order by itself, so the list of steps stays empty.
  it('orders nothing before the user agrees to the terms', async () => {
    await open();
    await tap('Access Now');
    expect(page().textContent).toContain('Please accept the terms to continue.');
    await agree();
    expect(page().textContent).not.toContain('Please accept the terms to continue.');
    expect(steps()).toEqual([]);
  });

  // The first tap asks, orders and shows the next step, which is left unanswered. The second tap
  // shows just that step again, without a modal or a post, and "Continue" then opens the
  // acknowledgement. In the request the ids have become numbers: '12' is sent as 12 and '' as 0.
  it('orders a check only once, even if the user closes the next step and taps again', async () => {
    await open();
    await order(answered({ status: 'PURCHASED' }));
    around.taps = ['Continue'];
    await tap('Access Now');
    const next = expect.stringContaining("What's Next?") as string;
    expect(steps()).toEqual(['modal', 'post /v1/orders', next, next, '/cbc-acknowledgement']);
    const ids = { featureOid: 'F', userOid: 'U', vendorOid: 'V', attributeOid: 'A' };
    const request = { ...ids, type: 'addon', stateOfResidenceRefId: 12, stateOfPositionRefId: 0 };
    expect(around.steps).toContainEqual(['post /v1/orders', expect.objectContaining(request)]);
  });

  // The answer arrives when the user has already gone, so the list ends with the request.
  it('shows no next step if the user has left before the order is done', async () => {
    await open();
    around.results = [{ invokeSaveOrder: true, selectedCbcAddonAttributes: attributes }];
    await agree();
    around.answers = [around.tooLate(answered({ status: 'PURCHASED' }))];
    await tap('Access Now');
    expect(steps()).toEqual(['modal', 'post /v1/orders']);
  });

  const renewal = expect.stringContaining('get /subscriptions/addon') as string;
  const failure = expect.stringContaining('Something went wrong') as string;
  // Refused or never sent, the order did not happen, so the record and its button stay without a
  // reload. An unexpected status reloads but keeps the old record on the page. If the answer is
  // lost, the order may exist, so the record is dropped and "Reload" takes the button's place.
  it.each<[string, CallResult<unknown>, string[], boolean]>([
    ['refused', refused({ detail: 'No slot is left' }), ['No slot is left'], true],
    ['not sent', { end: 'offline' }, [], true],
    ['answered otherwise', answered({ status: 'open' }), [failure, renewal], true],
    ['lost', { end: 'reported' }, [renewal], false],
  ])('after an order that was %s, offers it again unless it may be done', async (_, answer, expected, isOffered) => {
    await open();
    // The second answer makes the reload fail, which shows whether the page still holds the old
    // record.
    await order(answer, { end: 'offline' });
    expect(steps()).toEqual(['modal', 'post /v1/orders', ...expected]);
    expect(page().textContent.includes('Access Now')).toBe(isOffered);
    expect(page().textContent.includes('Reload')).toBe(!isOffered);
  });

  // The record itself has no states, so the ids that the second modal gets can only come from the
  // first try.
  it('keeps the answers for the next try', async () => {
    await open();
    await order({ end: 'offline' });
    await tap('Access Now');
    const { sorRefId, sopRefId } = attributes;
    expect(around.steps.at(-1)).toEqual(['modal', expect.objectContaining({ sorRefId, sopRefId })]);
  });

  it('opens the acknowledgement for a check that was bought', async () => {
    await open({ ...check, action: 'Complete Background Check' });
    await tap('Complete Background Check');
    expect(steps()).toEqual(['/cbc-acknowledgement']);
    // The record has no states, and each missing id is passed on as 'NA'.
    const states = { sorRefId: 'NA', sopRefId: 'NA' };
    expect(TestBed.inject(PricingService).selectedCbcAddonAttributes).toEqual({ type: 'CBC', ...states });
  });
});
