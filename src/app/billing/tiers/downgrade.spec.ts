/*
 * Follows a request for a smaller plan through its three pages: choosing the plan, checking the
 * health systems to give up, and confirming them. Each page is rendered alone with the records
 * that the page before would hand over, and `app.steps` shows in order what it asked, sent and
 * opened. Queued answers stand for the service, and queued taps for the user.
 */
import { signal, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../testing/fakes';
import { render } from '../../../testing/render';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { CompanyLists } from './company-lists';
import { EliminatedIdns } from './downgrade';
import { EligibleTierPlansComponent } from './eligible-tier-plans/eligible-tier-plans.component';
import { EliminatedIdnsListComponent } from './eliminated-idns-list/eliminated-idns-list.component';
import { RegisteredIdnsListComponent } from './registered-idns-list/registered-idns-list.component';

const created = answered({ Status: 'Ok' });
const containing = (text: string): unknown => expect.stringContaining(text);
/**
 * Compares just the given members, so a test can name those that matter to it.
 */
const sent = (request: object): unknown => ['post /suppliers/tierchangerequest', expect.objectContaining(request)];
const success = containing('Success: Your request has been submitted');

/**
 * The names contain tags on purpose. The pages are expected to show "A Health", without the tags
 * in the text.
 */
const idns = ['A', 'B', 'C', 'D'].map((customerOid) => ({ customerOid, customerName: `<b>${customerOid}</b> Health` }));
/**
 * Fits the four health systems above: two must go, and two may stay.
 */
const detail = { requestedTierCode: 'CCS', supplierOid: 'VEN1', idnsToBeEliminated: 2, maxIDNCount: 2 };

describe('a request for a smaller plan', () => {
  let app: Fakes;

  /** Renders a page, and waits for its first answer. */
  async function open(component: Type<unknown>, url: string, records?: object, answer = answered()) {
    app = fakes(url, records);
    // Must be queued before rendering, because a page may ask for its data as soon as it is
    // entered.
    app.answers = [answer];
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), app.providers] });
    // The calls take the company's id from this profile, which is why "VEN1" turns up in the
    // expected paths and requests.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', vendorOid: 'VEN1' });
    const view = await render(component);
    // A function, so that each call reads the text as it is then, also after a tap.
    return { ...view, says: () => view.texts('ion-content')[0] };
  }

  describe('on the page of the plans', () => {
    // "CCR" is the current plan, with the sequence number 3. "CCS" has 2 and "CCN" has 4, which
    // leaves "CCS" as the one smaller plan.
    const plans = ['CCS', 'CCR', 'CCN'].map((tierCode, i) => ({
      id: tierCode,
      tierCode,
      tierSeq: i + 2,
      currentTier: i === 1,
      eligible: i > 0,
    }));
    const currentPlanData = { tierCode: 'CCR', curIDNCount: 27 };
    const openPlans = (answer = answered({ tiersList: plans })) =>
      open(EligibleTierPlansComponent, '/downgrade-tier-plans', { currentPlanData }, answer);

    /** Requests the only smaller plan. */
    async function choose(...answers: Fakes['answers']): Promise<void> {
      const { tap } = await openPlans();
      // Runs after the page has loaded. It clears the steps of loading, so that the tests compare
      // only what the tap leads to. "Continue" accepts the warning, and "OK" closes a final
      // message.
      [app.steps, app.answers, app.taps] = [[], answers, ['Continue', 'OK']];
      await tap('app-tier-card ion-button');
    }
    const asked = [containing('Attention: '), 'get /vendors/VEN1/validatesupplierplan tierCode=CCS'];

    it('is sent at once if all health systems can stay', async () => {
      // The answers are used in order: first the check of the plan, then the creation of the
      // request.
      await choose(answered({ skipIdnElimination: true }), created);
      const supplier = { oid: 'VEN1' };
      const request = { currentTierCode: 'CCR', requestedTierCode: 'CCS', supplier, eliminatedIdns: [] };
      expect(app.steps).toEqual([...asked, sent(request), success, 'back /tier-management']);
    });

    it('goes on to the health systems if some must be given up', async () => {
      // The numbers agree with the current plan: 27 health systems, less the 25 allowed, leaves 2
      // to give up.
      const room = { skipIdnElimination: false, idnsToBeEliminated: 2, maxIDNCount: 25 };
      await choose(answered(room));
      // The next page gets one object, merged from the current plan, the answer of the check, and
      // the ids of the new plan and the company. No request is sent yet.
      const tierManagementDetail = { ...currentPlanData, ...room, requestedTierCode: 'CCS', supplierOid: 'VEN1' };
      expect(app.steps).toEqual([...asked, ['/registered-idns-list', { tierManagementDetail }]]);
    });

    it('is not sent if the user cancels', async () => {
      const { tap } = await openPlans();
      app.steps = [];
      await tap('app-tier-card ion-button');
      // No tap is queued, so the warning is not accepted and not even the check is sent.
      expect(app.steps).toEqual(asked.slice(0, 1));
    });

    it('is not sent if the user has left the page', async () => {
      // Holds the answer back until the test releases it. The promise's function runs at once, so
      // `answer` is already set when the url changes below.
      let answer: (room: ReturnType<typeof answered>) => void = () => undefined;
      await choose(new Promise((resolve) => (answer = resolve)));
      app.url.set('/dynamic-pin');
      answer(answered({ skipIdnElimination: true }));
      // A timer runs after the pending promise callbacks, so the page has dealt with the answer
      // before the steps are compared. A request sent by mistake would show up here.
      await new Promise((resolve) => setTimeout(resolve));
      expect(app.steps).toEqual(asked);
    });

    it.each([
      [answered({ tiersList: [] }), 'No Plans are Available'],
      [answered({ tiersList: null }), 'No Plans are Available'],
      [refused({ detail: 'Not yours' }), 'Not yoursReload'],
      [{ end: 'offline' } as const, 'Please reload to see the plansReload'],
    ])('shows why there are no plans after %j', async (answer, message) => {
      expect((await openPlans(answer)).says()).toBe(message);
    });
  });

  it('keeps the order of the checked health systems, and unchecks those removed on the next page', async () => {
    const answer = answered({ activeIDNSList: idns, totalNoOfRecords: 4 });
    const records = { tierManagementDetail: detail };
    const { page, settled, tap } = await open(RegisteredIdnsListComponent, '/registered-idns-list', records, answer);
    const boxes = [...page.querySelectorAll('ion-checkbox')];
    const isOpen = () => !page.querySelector<HTMLIonButtonElement>('footer ion-button')!.disabled;
    const tick = async (index: number) => {
      // The checkbox's own event is sent by hand, with the one detail that is given here.
      boxes[index]!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
      await settled();
      return isOpen();
    };
    // Two must be given up. After the first tick the button is still disabled, and the second
    // enables it.
    expect([await tick(2), await tick(0)]).toEqual([false, true]);
    await tap('footer ion-button');

    const [, choice] = app.steps.at(-1) as [string, EliminatedIdns];
    expect(choice).toMatchObject({ ...records, totalNoOfRecords: 4 });
    // The choice keeps the order of ticking, index 2 before index 0, not the order of the list.
    expect(choice.selectedIDNsList()).toEqual([idns[2], idns[0]]);
    // Both pages share this signal. Dropping the first entry, as the next page does when the user
    // keeps a health system, must uncheck its box here. One is then left of the two needed, so the
    // button is disabled again.
    choice.selectedIDNsList.update(([, second]) => [second!]);
    await settled();
    expect([boxes.map(({ checked }) => checked), isOpen()]).toEqual([[true, false, false, false], false]);
  });

  it('counts the health systems itself if the server sends no total', async () => {
    // The page is opened just to set up the fakes and the profile. The list service is then called
    // directly, and its total of 4 is the length of the list it got.
    await open(RegisteredIdnsListComponent, '/registered-idns-list');
    app.answers = [answered({ activeIDNSList: idns, totalNoOfRecords: null })];
    expect(await TestBed.inject(CompanyLists).loadActive('VEN1', 0)).toMatchObject({ value: { total: 4 } });
  });

  describe('on the page of the health systems to give up', () => {
    const openChoice = (count: number, about: object = {}) => {
      // Gives up the first `count` of the four, so the page shows 4 less `count` as remaining.
      const selectedIDNsList = signal(idns.slice(0, count));
      const records = { tierManagementDetail: { ...detail, ...about }, selectedIDNsList, totalNoOfRecords: 4 };
      return open(EliminatedIdnsListComponent, '/eliminate-idns-list', records);
    };
    async function submit(count: number, about: object, ...answers: Fakes['answers']): Promise<void> {
      const { tap } = await openChoice(count, about);
      [app.answers, app.taps] = [answers, ['Continue', 'OK']];
      await tap('footer ion-button');
    }

    it('lets the user keep one of them after all', async () => {
      // Two of four are given up, so two remain. Keeping "A" makes it three, but leaves one to
      // give up where two are needed, so the request can't be sent.
      const { page, says, tap } = await openChoice(2);
      expect(says()).toMatch(/^A HealthB Health New total health system relationships: 2 /);
      await tap('li ion-button');
      expect(says()).toMatch(/^B Health New total health system relationships: 3 /);
      expect(page.querySelector<HTMLIonButtonElement>('footer ion-button')!.disabled).toBe(true);
    });

    // The rule holds with and without a required number. Four would satisfy the two required, yet
    // nothing is asked or sent, because no health system would remain.
    it.each([{}, { idnsToBeEliminated: undefined, maxIDNCount: 25 }])(
      'never gives up all health systems: %j',
      async (about) => {
        await submit(4, about);
        expect(app.steps).toEqual([containing('not be allowed to remove all')]);
      },
    );

    // Three is more than the two required, which is allowed.
    const question = containing('remove these <b>3</b> health system');
    it('gives up no health system if the user cancels', async () => {
      const { tap } = await openChoice(3);
      await tap('footer ion-button');
      expect(app.steps).toEqual([question]);
    });

    // Once the request exists, whether sent now or before, the page goes back. After another
    // refusal it stays and shows the reason, or a general text if there is none. An end of
    // "reported" adds no message.
    it.each([
      ['is sent', created, [success, 'back /tier-management']],
      [
        'exists already',
        refused({ detail: 'Tier change request already exist for VEN1' }),
        [containing('has already been created'), 'back /tier-management'],
      ],
      ['is refused', refused({ detail: 'Not now' }), ['Not now']],
      ['is refused without a reason', refused(), ['Something went wrong. Please try again later.']],
      ['gets no answer', { end: 'reported' } as const, []],
    ])('leads to the right next step if it %s', async (_, answer, end) => {
      await submit(3, {}, answer);
      // The health systems are sent as bare ids, in the order of the choice.
      expect(app.steps).toEqual([question, sent({ eliminatedIdns: ['A', 'B', 'C'] }), ...end]);
    });
  });

  // Without records these pages have nothing to work on, as when their url is opened directly.
  // They return to the start of the path instead of failing.
  it.each([
    ['/registered-idns-list', RegisteredIdnsListComponent],
    ['/eliminate-idns-list', EliminatedIdnsListComponent],
  ])('leads back if %s is opened without a choice', async (url, component) => {
    await open(component, url);
    expect(app.steps).toEqual(['back /tier-management']);
  });
});
