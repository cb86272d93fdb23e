/*
 * Drives purchases through the app in a browser and checks which requests reach the mocked back
 * end. A test queues answers with `backEnd.reply`, listed in the order of the requests that get
 * them, then taps through the pages, and at the end counts and compares what `backEnd.sent`
 * recorded. Failures are put in on purpose: aborted routes, refused requests and lost answers show
 * that a retry goes on from where the purchase stopped. Many taps are double clicks, so a second
 * order, refund or checkout would show up in the counts. An answer has to be queued before the tap
 * that triggers its request.
 */
import { Page } from '@playwright/test';
import { expect, expectAccessible, listenToEvents, openAs, picture, test } from './app';
import { cannedAnswer, cannedPage } from './back-end';

// Registered before the test's own steps, so the dashboard is ready whenever a purchase leads
// there. The content type makes the browser render the text as a page.
test.beforeEach(({ backEnd }) => {
  backEnd.reply('/goToDashboard', { body: cannedPage('dashboard'), headers: { 'content-type': 'text/html' } });
});

/** Accepts all statements, which leads from the bill to the question whether the card may be charged. */
async function acceptAll(page: Page): Promise<void> {
  // Limited to the page's content because the alert that asks about the charge has a Continue
  // button too. The locator is looked up anew at each use, so it still works after the statements
  // have appeared.
  const goOn = page.locator('ion-content').getByRole('button', { name: 'Continue' });
  await goOn.click();
  const statements = page.getByRole('switch');
  // `all()` doesn't wait but takes what is there at that moment. Without this wait the loop could
  // run over no switches or just some, and Continue would be tapped too early.
  await expect(statements).toHaveCount(4);
  for (const statement of await statements.all()) await statement.click();
  // The second tap must not open a second alert: the callers' text checks fail if two elements
  // match.
  await goOn.dblclick();
}

test('a cheaper plan is refunded only once, even if the registration after it fails', async ({ page, backEnd }) => {
  // Keeps the request for the recent payment open until `answer()` is called below, so the test
  // can look at the app while it doesn't know yet which payment to refund.
  const answer = backEnd.hold('/transactions/recent/');
  await openAs(page, 'jordan');
  // Starts at the accounts, so the test has to be back there before each of the three calls.
  const register = async () => {
    await page.getByRole('button', { name: /^Harbor Valley/ }).click();
    await page.getByRole('button', { name: 'Complete Registration', exact: true }).click();
  };
  // If the price doesn't load, the user returns to the accounts, as there is nothing to show yet.
  const status = cannedAnswer<object>('SUPPLIER_APP_TIER_MANAGEMENT_CONFIG/GET_REGISTRATION_STATUS.json');
  // The first visit gets the landing page that calculates a price, the second gets the plain
  // status and leads to the choice of a plan.
  backEnd.reply('/registrationstatus', { body: { ...status, landingPage: 'CALCULATE PRICE' } }, { body: status });
  // Fails one request to create an order and then steps aside. The `$` leaves addresses below an
  // order alone. The aborted request never gets to the back end, so it isn't among the two orders
  // counted at the end.
  await page.route(/\/v1\/orders$/, (route) => route.abort(), { times: 1 });
  await register();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  await register();
  const plan = page.getByRole('group', { name: 'Access Unlimited' });
  await expect(plan).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'tier-plans');

  // Just one order may come from these two taps. Together with the order of the second attempt
  // that makes the two expected below.
  await plan.getByRole('button').dblclick();
  await expect(page.getByText('$120.00')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).dblclick();
  // The count of refunds below is taken once, without retrying, so it has to come after the alert
  // has closed and the app has had its chance to send one too early.
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // The refund has to wait for the answer that names the payment.
  expect(backEnd.sent('/refund')).toHaveLength(0);
  // Has to be queued before `answer()`, which sets off the refund and then the registration. The
  // first registration is refused, the second one succeeds.
  backEnd.reply(
    '/profile/v1/idns',
    { status: 400, body: { detail: 'Closed for today' } },
    { body: { status: 'success' } },
  );
  answer();
  await expect(page.getByText('Closed for today')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  // The second attempt chooses the same plan, and so orders it again, but the money has already
  // been returned.
  await register();
  await plan.getByRole('button').click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  // Two attempts give two orders and two registrations, but one refund. `toMatchObject` lets the
  // orders have further fields, while `toEqual` wants the registrations to have exactly these
  // three.
  const orders = backEnd.sent('/order/v1/orders').map((request) => request.postDataJSON() as unknown);
  const unlimited = { tierPlanId: 'TIER4', selectedIdns: ['CUS4003'] };
  expect(orders).toMatchObject([unlimited, unlimited]);
  expect(backEnd.sent('/TRX9001/refund')).toHaveLength(1);
  const registrations = backEnd.sent('/profile/v1/idns').map((request) => request.postDataJSON() as unknown);
  const registration = { vendorOid: 'VEN2001', userOid: 'REP1001', customerOids: ['CUS4003'] };
  expect(registrations).toEqual([registration, registration]);
});

test('an unpaid representative chooses a plan and a package, and pays with a new card', async ({ page, backEnd }) => {
  await openAs(page, 'casey');
  // Has to start before the purchase, or the events on the way to the payment would be missed. The
  // returned function is called at the end to read them.
  const eventsSoFar = await listenToEvents(page);
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Select My Access Tier' }).click();
  // The first request for packages fails, which leaves a page without packages. The Reload button
  // below sends the request again, and by then the route no longer applies.
  await page.route(/\/packages\/eligible$/, (route) => route.abort(), { times: 1 });
  const tier = page.getByRole('group', { name: 'Access 99' }).getByRole('button');
  await tier.click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await picture(page, 'no-service-packages');
  await page.getByRole('button', { name: 'Reload' }).click();

  const platinum = page.getByRole('group', { name: 'Platinum' });
  await expect(platinum).toContainText('Special Deal!');
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'service-packages');
  // If both taps opened a modal, one would remain after the single Close, and the count of zero
  // would fail.
  await page.getByRole('button', { name: 'View More Courses' }).dblclick();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  // While one page replaces another, both have the button.
  for (const [from, title] of [
    ['app-service-packages', 'Annual Access Tiers'],
    ['app-tier-plans', 'Registration'],
  ] as const) {
    // Each pair names the page to leave and the title to arrive at: Back on the packages leads to
    // the tiers, and Back on the tiers to the registration. Ionic keeps earlier pages hidden in
    // the document, hence the filter for visible titles.
    await page.locator(from).getByRole('button', { name: 'Back' }).click();
    await expect(page.locator('ion-title').filter({ hasText: title, visible: true })).toBeVisible();
  }

  await page.getByRole('button', { name: 'Select My Access Tier' }).click();
  await tier.click();
  await platinum.getByRole('button', { name: 'Purchase Platinum' }).click();
  const agree = page.getByRole('button', { name: 'Agree and Continue' });
  // The button stays disabled until the end of the terms has been scrolled into view, which
  // happens further down, just before the tap.
  await expect(agree).toBeDisabled();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'service-package-terms');
  // Who doesn't agree stays with the packages.
  await page.getByRole('button', { name: 'Back' }).click();
  await platinum.getByRole('button', { name: 'Purchase Platinum' }).click();
  await page.getByText('Find out more').scrollIntoViewIfNeeded();
  await agree.click();
  await expect(page).toHaveURL(/\/pricing-model\/billing-info$/);
  // Purchase was tapped twice, but going back from the terms must not change the order. The array
  // has to match in length, too, so exactly one change is allowed, with both the tier and the
  // package.
  const changes = backEnd.sent('/order/v1/orders/ORD8003').map((request) => request.postDataJSON() as unknown);
  expect(changes).toMatchObject([{ tierPlanId: 'TIER3', packageOids: ['PKG6002'] }]);

  // A refused coupon leaves the price as it was.
  const discounted = cannedAnswer<object>('patch/order/v1/orders/ORD8003.applyCoupon.json');
  // The order itself answers the coupon, first with a refusal and then with the lower price. The
  // pattern with the slash at its end, in the next line, answers the requests below the order,
  // such as the checkout.
  backEnd.reply('/ORD8003', { status: 400, body: { detail: 'The coupon is in use.' } }, { body: discounted });
  backEnd.reply('/ORD8003/', { body: cannedAnswer<object>('ORDERS/CHECKOUT_ORDER.json') });
  const coupon = page.getByRole('checkbox', { name: 'Apply coupon code' });
  // `check()` would fail here, because it insists that the box ends up checked, and a refused
  // coupon unchecks it again.
  await coupon.click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(coupon).not.toBeChecked();
  await coupon.click();
  await expect(page.getByText('$644.00')).toBeVisible();

  await page.getByRole('radio', { name: 'Pay using another card' }).check();
  await page.getByLabel('Address Line 1').fill('12 Orchard Street');
  await page.getByLabel('City').fill('Brooklyn');
  await page.getByRole('button', { name: 'State/Province' }).click();
  await page.getByRole('radio', { name: 'New York' }).click();
  await page.getByLabel('Zip/Postal Code').fill('11201');
  // An unencoded plus sign turns into a space in a query string. The text in the hosted page below
  // shows that the address arrives unchanged.
  await page.getByLabel("Card Holder's Email").fill('casey+cards@brightline.test');
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'bill-with-coupon');

  // Going offline shows one notice at once and another when the user tries to pay. No request
  // below the order may have been sent by then.
  await page.context().setOffline(true);
  await expect(page.getByText('No Internet Connection')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await acceptAll(page);
  await expect(page.getByText('You are offline')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.context().setOffline(false);
  expect(backEnd.sent('/ORD8003/')).toEqual([]);
  // The statements are still accepted from before, so a single Continue leads straight to the
  // question about the charge.
  await page.locator('ion-content').getByRole('button', { name: 'Continue' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();
  const hosted = page.frameLocator('iframe');
  await expect(hosted.getByText('$644 for casey+cards@brightline.test')).toBeVisible();
  await hosted.getByRole('button', { name: 'Save card' }).dblclick();
  await expect(page.getByText('Your payment was received successfully')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);

  // A second checkout from the double tap on "Save card" would end up in `others`, which has to be
  // empty.
  const [checkout, ...others] = backEnd.sent('/checkout');
  expect([checkout!.postDataJSON(), others]).toMatchObject([{ cardProfileOid: 'CRD7003' }, []]);
  expect(backEnd.sent('/coupons/CPN5001')).toHaveLength(1);
  const events = await eventsSoFar();
  expect(events).toContain('PF_Payment_Success');
  // Events may tell that the payment succeeded, but must not contain the ID of a card.
  expect(events).not.toMatch(/CRD7/);
});

test('a payment without an answer is not made again, and the purchase is completed', async ({ page, backEnd }) => {
  await openAs(page, 'jordan', '/package-management');
  const eventsSoFar = await listenToEvents(page);
  await page.getByRole('button', { name: 'Upgrade Package' }).click();
  await page.getByRole('button', { name: 'Purchase Diamond' }).click();
  const card = page.getByRole('radio', { name: /Primary Card/ });
  await expect(card).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'bill');

  // TRX9001 is an earlier payment, and TRX9002 is the new one.
  backEnd.reply('/transactions/recent/', { body: { oid: 'TRX9001' } }, 'lost', { body: { oid: 'TRX9002' } });
  // With this answer lost, the recent payment has to tell whether the card was charged. The
  // answers queued above are TRX9001, then none, then TRX9002. As the last differs from the first,
  // the payment went through and must not be repeated.
  backEnd.reply('/checkout', 'lost');
  backEnd.reply('/subscriptions', { status: 400, body: { detail: 'Busy, try again' } }, { body: {} });
  await card.check();
  await page.locator('ion-content').getByRole('button', { name: 'Continue' }).click();
  const advice = page.getByText('Read over');
  await expect(advice).toBeVisible();
  // Goes on without accepting the statements, which brings up an alert instead of the payment.
  await page.locator('ion-content').getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.locator('ion-alert')).toHaveCount(0);
  // The page stays at its top, also once the button has the focus again.
  await expect(page.locator('app-billing-info').getByRole('button', { name: 'Continue' })).toBeFocused();
  await expect(advice).toBeInViewport({ ratio: 1 });
  // Leaves the statements again, because `acceptAll` starts at the bill and opens them itself.
  await page.keyboard.press('Escape');
  await acceptAll(page);
  await expect(page.getByText('$299.00 will be charged to your card.')).toBeVisible();
  await page.locator('ion-alert').getByRole('button', { name: 'Continue' }).dblclick();
  await expect(page.getByText('Busy, try again')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page.getByText('Your payment was received')).toBeVisible();
  await expectAccessible(page);
  await picture(page, 'payment-received');
  // Must not leave this page, as the payment is made but the package isn't active yet. The next
  // step still finds its Continue button.
  await page.keyboard.press('Escape');
  await page.locator('ion-content').getByRole('button', { name: 'Continue' }).dblclick();
  await expect(page.getByText('Your payment was received successfully')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(/\/package-management$/);

  expect(backEnd.sent('/order/v1/orders')).toHaveLength(2);
  const [checkout] = backEnd.sent('/ORD8001/checkout');
  expect(checkout!.postDataJSON()).toMatchObject({ cardProfileOid: 'CRD7001' });
  // One refused request and one from the double tap on Continue. A third would mean that the
  // second tap counted.
  expect(backEnd.sent('/subscriptions')).toHaveLength(2);
  const events = await eventsSoFar();
  expect(events).toContain('PF_Payment_Success');
  expect(events).not.toMatch(/CRD7|4242|Jordan Reyes/);
});

test('an upgrade that costs nothing is ordered without a card', async ({ page, backEnd }) => {
  const order = cannedAnswer<object>('SUPPLIER_APP_SERVICES_CONFIG/PRICING_PLACE_ORDER.json');
  // The spread comes first, so the zero replaces the price of the canned order.
  backEnd.reply('/v1/orders', { body: { ...order, totalPrice: 0 } });
  backEnd.reply('/checkout', { body: cannedAnswer<object>('ORDERS/CHECKOUT_ORDER.json') });
  await openAs(page, 'jordan', '/package-management');
  await page.getByRole('button', { name: 'Upgrade Package' }).click();
  await page.getByRole('button', { name: 'Purchase Diamond' }).click();
  await expect(page.getByText('$0.00')).toBeVisible();
  // No alert is answered after this: with nothing to charge, accepting the statements leads
  // straight to the accounts.
  await acceptAll(page);
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  const [checkout, ...others] = backEnd.sent('/checkout');
  // `expect.anything()` matches all values but null and undefined, so this fails as soon as the
  // checkout names a card.
  expect([checkout!.postDataJSON(), others]).toEqual([
    expect.not.objectContaining({ cardProfileOid: expect.anything() }),
    [],
  ]);
  expect(backEnd.sent('/subscriptions')).toHaveLength(1);
});

test('a package that the user keeps is ordered only once, even if a later request fails', async ({ page, backEnd }) => {
  const packages = cannedAnswer<{ currentPlan: boolean }[]>('SUPPLIER_APP_SERVICES_CONFIG/GET_ELIGIBLE_PACKAGES.json');
  // Offers the buyout for the current package alone, as `showBuyout` copies `currentPlan`.
  backEnd.reply('/packages/eligible', { body: packages.map((one) => ({ ...one, showBuyout: one.currentPlan })) });
  backEnd.reply('/subscriptions', 'lost', { body: {} });
  await openAs(page, 'jordan');
  const keep = page.getByRole('button', { name: 'Continue with Platinum' });
  await expect(keep).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectAccessible(page);
  await picture(page, 'package-buyout');
  await page.keyboard.press('Escape');
  await keep.click();
  await page.getByRole('button', { name: 'Confirm' }).dblclick();
  await page.getByRole('button', { name: 'Ok' }).click();
  // The second try needs no confirmation, as the order exists already. Just the lost subscription
  // is sent again, which gives one order and two subscriptions.
  await keep.click();
  await expect(page).toHaveURL(/\/supplier-menu\/accounts$/);
  expect(backEnd.sent('/order/v1/orders')).toHaveLength(1);
  expect(backEnd.sent('/subscriptions')).toHaveLength(2);
});
