/*
 * Checks who may add another card, and then drives the rendered page through replacing the
 * company's card. The page gets its state from the real addCardPageState, while fakes stand at its
 * borders: one records each card and holder handed to the hosted page in "entered", another
 * records each question in "asked". Both lists start empty for each test, and the test reads them
 * to see what the page did after a submission.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../../testing/fakes';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { HttpService } from '../../../core/http/http.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { UserProfile } from '../../../core/profile/user-profile';
import { wait } from '../../../core/time/wait';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { CardDetails, CardProfile } from '../../../pricing/cards';
import { HostedPaymentHandoff } from '../../../pricing/hosted-payment-handoff';
import { CardProfilePageHandoff } from '../card-profile-page-handoff';
import { addCardPageState, isCardWanted } from './add-card-page-state';
import { AddCardComponent } from './add-card.component';

/**
 * The second line is the text "null", and the last expectation requires the form to hand on an
 * empty line for it.
 */
const address = {
  billingAddress1: '400 Commerce Street',
  billingAddress2: 'null',
  billingCity: 'Nashville',
  billingStateCode: 'TN',
  billingCountryCode: 'US',
  billingZip: '37201',
};
const card = (oid: string, userOid: string, about: Partial<CardProfile> = {}) =>
  ({ oid, userOid, cardCategory: 'INDIVIDUAL', primaryCard: true, ...address, ...about }) as CardProfile;
const own = card('A', 'REP1');
const second = card('B', 'REP1', { primaryCard: false });
/**
 * This card belongs to REP9 while the page's user is REP1, so replacing it concerns somebody
 * else's card.
 */
const corporate = card('C', 'REP9', { cardCategory: 'CORPORATE' });
const admin: Partial<UserProfile> = {
  userId: 'ann',
  oid: 'REP1',
  userAuthorities: [{ role: 'ROLE_ADMIN_PROGRAM_CHANGE' }],
};

// The two flags are for an ordinary representative and for an administrator. An administrator may
// add cards while fewer than three are listed. The other one needs a free primary or secondary
// place, so the company's card in the third row doesn't count against them.
it.each<[CardProfile[], boolean, boolean]>([
  [[own], true, true],
  [[own, second], false, true],
  [[own, corporate], true, true],
  [[own, second, corporate], false, false],
])('with %j, another card can be added: %s, by an administrator: %s', (cardList, isWanted, isWantedByAdmin) => {
  const wanted = [{ oid: 'REP1' }, admin].map((profile) => isCardWanted({ cardList }, profile));
  expect(wanted).toEqual([isWanted, isWantedByAdmin]);
});

describe('the page for a new card', () => {
  let entered: [object, object][];
  let asked: string[];
  let page: HTMLElement;

  beforeEach(() => {
    [entered, asked] = [[], []];
    const url = signal('/add-card');
    const details: CardDetails = { cardList: [own, corporate], cardProfileOid: 'C' };
    // The fakes use the length that push returns. It is 1 for the first question, so "> 1" answers
    // no, and yes from the second on. The handoff ends as "closed", which keeps the page open for
    // the next submission.
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        pageAt('/add-card'),
        { provide: Arrivals, useValue: { url, stay: stayAt(url), take: () => addCardPageState(details, admin) } },
        { provide: HttpService, useValue: { answerTo: () => Promise.resolve({}) } },
        { provide: HostedPaymentHandoff, useValue: { watchSignal: () => () => undefined } },
        {
          provide: CardProfilePageHandoff,
          useValue: { add: (...about: [object, object]) => Promise.resolve(entered.push(about) && 'closed') },
        },
        {
          provide: Questions,
          // The user cancels the first question.
          useValue: { ask: ({ message }: { message: string }) => Promise.resolve(asked.push(message) > 1) },
        },
        { provide: AnalyticsService, useValue: { trackPageView: vi.fn() } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile(admin);
    page = TestBed.createComponent(AddCardComponent).nativeElement as HTMLElement;
    document.body.append(page);
    TestBed.tick();
  });
  // The element was appended to the body by hand, and the body outlives a test.
  afterEach(() => page.remove());

  function submit(category: 'Personal' | 'Corporate'): void {
    const labels = [...page.querySelectorAll('label')];
    labels.find(({ textContent }) => textContent.includes(category))!.click();
    TestBed.tick();
    page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
  }
  async function enterCard(category: 'Personal' | 'Corporate'): Promise<unknown> {
    // Saving is asynchronous and earlier cards stay in the list, so the count from before the
    // submission shows when the new one has arrived.
    const before = entered.length;
    submit(category);
    await vi.waitFor(() => expect(entered).toHaveLength(before + 1));
    return entered.at(-1)![0];
  }

  it("replaces the company's card only with another one for the company, after the user confirms", async () => {
    // Reusing the saved address fills the required fields. Without it the form would be invalid
    // and no submission would reach the question.
    const sameAddress = page.querySelector('ion-checkbox')!;
    sameAddress.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    submit('Corporate');
    // Lets the cancelled question run its course first, or the empty list would prove nothing.
    await wait(0);
    expect(entered).toEqual([]);
    const company = { cardCategory: 'CORPORATE', primaryCard: true, replacedOid: 'C' };
    expect(await enterCard('Corporate')).toEqual(company);
    expect(await enterCard('Personal')).toEqual({ cardCategory: 'INDIVIDUAL', primaryCard: false });
    // The agreement is remembered, so this replacement asks nothing and the total stays at two
    // questions.
    expect(await enterCard('Corporate')).toEqual(company);
    const question: unknown = expect.stringContaining('will be replaced');
    expect(asked).toEqual([question, question]);
    expect(entered[0]![1]).toMatchObject({ address2: '', city: 'Nashville' });
  });
});
