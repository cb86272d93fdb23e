/*
 * Renders the page with queued answers and checks what it offers for different plans, requests,
 * failures and roles. Each test signs in as an administrator by default, then `open` queues the
 * answers in the order in which the page asks for them and returns helpers for reading and
 * tapping. Navigation is checked through the steps that the fakes record.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../../testing/fakes';
import { render } from '../../../../testing/render';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { TierManagementComponent } from './tier-management.component';

/**
 * The code starts with 'CC', so the page also asks for a request to change this plan. The last two
 * numbers give the '27 of 99' that the tests look for.
 */
const plan = { tierCode: 'CCR', allowedUserCount: 99, curUserCount: 6, allowedIDNCount: 99, curIDNCount: 27 };
/**
 * Neither answered nor refused, which the page treats as having learned nothing.
 */
const lost = { end: 'reported' } as const;

describe("the company's plan", () => {
  let app: Fakes;

  // Can also be called in the middle of a test, because the page reads the profile at the moment
  // of the tap.
  function signIn(role: string): void {
    const userAuthorities = [{ role }];
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', userAuthorities });
  }

  beforeEach(() => {
    // The fakes come first because their providers go into the configuration. Signing in comes
    // last because it injects a service, after which the test module can no longer be configured.
    app = fakes('/tier-management');
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    signIn('ROLE_ADMIN_PROGRAM_CHANGE');
  });

  /** The answers are for the names of the plans, the company's plan, and a request to change it, in this order. */
  async function open(...answers: Fakes['answers']) {
    // Has to happen before rendering, since the page starts loading when it is entered.
    app.answers = answers;
    const { page, texts, tap, settled } = await render(TierManagementComponent);
    // Gives `undefined` when no button has the text, which is how a test sees that an action is
    // not offered.
    const button = (text: string) =>
      [...page.querySelectorAll<HTMLIonButtonElement>('ion-content ion-button')].find(({ textContent }) =>
        textContent.includes(text),
      );
    return { button, tap, settled, says: () => texts('ion-content')[0] };
  }

  it.each([
    ['CCR', answered({ id: 'R', status: 'PENDING' }), 'shown, not changeable'],
    ['CCR', answered({ id: 'R', status: 'FAILED' }), 'shown, not changeable'],
    ['CCR', answered({ id: 'R', status: 'REJECTED' }), 'shown, changeable'],
    ['CCR', answered({ id: 'R', status: 'COMPLETED' }), 'changeable'],
    ['CCR', answered({ Status: 'Ok' }), 'changeable'],
    ['CCR', refused(), 'changeable'],
    ['CCL', refused(), ''],
    ['PPR', answered({ id: 'R', status: 'PENDING' }), ''],
  ])('%s with the request %j is "%s"', async (tierCode, request, state) => {
    // For 'PPR' the third answer is never asked for, so even a pending request does not show.
    const { button } = await open(answered(), answered({ ...plan, tierCode }), request);
    const change = button('Change Plan');
    const changeable = change && `${change.disabled ? 'not ' : ''}changeable`;
    // A missing button leaves a falsy entry, which the filter drops. With neither button the
    // result is an empty string.
    expect([button('View Request') && 'shown', changeable].filter(Boolean).join(', ')).toBe(state);
  });

  it('is shown without a name if the names are refused', async () => {
    const { says } = await open(refused(), answered({ ...plan, tierCode: 'XYZ' }));
    expect(says()).toContain('27 of 99');
  });

  it.each([
    ['an answer without one', answered({}), 'No tier plan associated in your company'],
    ['a refusal', refused(), 'No tier plan associated in your company'],
    ['a refusal with words', refused({ detail: 'Not yours' }), 'Not yours'],
    ['no answer', lost, "Please reload to see the company's planReload"],
  ])('is replaced by a message after %s', async (_, answer, message) => {
    // The comparison is exact, so the server's words must replace the default message and not be
    // added to it.
    expect((await open(answered(), answer)).says()).toBe(message);
  });

  it('stays on the page if a later answer is lost', async () => {
    const { says, settled } = await open(answered(), answered(plan), refused());
    // The only answer left for the second visit is a lost one, so the numbers can come only from
    // the first visit.
    app.answers = [lost];
    app.enter();
    await settled();
    expect(says()).toContain('27 of 99');
  });

  it('can be changed only by an administrator', async () => {
    signIn('ROLE_VENDOR_REP');
    const { tap, says } = await open(answered(), answered(plan), refused());
    const change = 'ion-content ion-button';
    // Emptied so that only what the tap causes is compared.
    app.steps = [];
    await tap(change);
    expect([app.steps, says()]).toEqual([[], expect.stringContaining('you do not have permission')]);
    // The same rendered page is used again, which shows that the role is not remembered from the
    // first tap.
    signIn('ROLE_ADMIN_PROGRAM_CHANGE');
    await tap(change);
    expect(app.steps).toEqual([['/downgrade-tier-plans', { currentPlanData: plan }]]);
  });
});
