/*
 * Drives the whole saved cards page against fakes and checks what the user sees and which steps
 * follow. Each test queues server answers and button taps in the shared world, opens the page, and
 * then compares the recorded steps, which mix requests, questions, alerts and navigation in the
 * order they happened. The real card service and child components take part, while the payment
 * page, profile refresh and analytics are replaced.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes, refused } from '../../../../testing/fakes';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { wait } from '../../../core/time/wait';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { HostedPaymentHandoff } from '../../../pricing/hosted-payment-handoff';
import { UserProfileRefreshService } from '../../../session/user-profile-refresh.service';
import { SavedCardsComponent } from './saved-cards.component';

/**
 * The userOid equals the oid of the default test user, so these cards belong to that user.
 */
const card = (oid: string, primaryCard: boolean) => ({ oid, userOid: 'REP1', cardCategory: 'INDIVIDUAL', primaryCard });
const cards = answered({ cardList: [card('A', true), card('B', false)] });
/**
 * This is the step that loading the list records. Finding it at the end of the steps shows that
 * the page was refreshed.
 */
const list = 'get /users REP1/cards?vendorOid=VEN1';
const question = 'Change Card Type: Would you like to set this credit card as your Primary payment method?';
const removal = 'Remove Card: Are you sure you want to remove this card?';
const edit = 'Edit Card Details: Do you want to edit card details?';

describe('the page of saved cards', () => {
  let world: Fakes;
  let page: HTMLElement;

  beforeEach(() => {
    world = fakes('/saved-cards');
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        ...world.providers,
        {
          provide: HostedPaymentHandoff,
          useValue: {
            // The page calls the returned function when it is left, so the fake has to supply one.
            watchSignal: () => () => undefined,
            // The new length returned by push is always truthy here, so the expression records the
            // step and then yields the saved result.
            open: (card: object) => Promise.resolve(world.steps.push(['card page', card]) && { how: 'saved' }),
          },
        },
        {
          provide: UserProfileRefreshService,
          // The profile never arrives.
          useValue: { refreshProfile: () => new Promise(() => undefined), refreshCompany: () => Promise.resolve() },
        },
        {
          provide: AnalyticsService,
          useValue: { trackPageView: vi.fn(), trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() },
        },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1', vendorOid: 'VEN1' });
  });
  // The page is attached to the real document body, so it must be removed or the next test would
  // start with leftovers.
  afterEach(() => page.remove());

  function open(): void {
    page = TestBed.createComponent(SavedCardsComponent).nativeElement as HTMLElement;
    document.body.append(page);
  }
  // Finds the first element that matches the selector and contains the text, and retries until it
  // appears. Requests finish asynchronously, so a single look could come too early.
  const find = (selector: string, text: string) =>
    vi.waitFor(() => {
      // Change detection runs on every attempt, because otherwise the DOM might not yet reflect
      // signals that have just changed.
      TestBed.tick();
      const found = [...page.querySelectorAll<HTMLElement>(selector)].find(({ textContent }) =>
        textContent.includes(text),
      );
      expect(found, text).toBeDefined();
      return found!;
    });

  const already = 'Requested card is already a Primary Card';
  // Each row gives the user's reply, the server answers in order and the expected steps. The list
  // is loaded again after a success and after the refusal that says the card is primary already,
  // but not after another refusal or a "No".
  it.each([
    ['stays secondary', 'No', [cards], [question]],
    ['becomes the primary one', 'Yes', [cards, answered(), cards], [question, 'patch', list]],
    [
      'was the primary one already',
      'Yes',
      [cards, refused({ detail: already }), cards],
      [question, 'patch', `Alert: ${already}`, list],
    ],
    ['is refused as primary', 'Yes', [cards, refused({ detail: 'Expired' })], [question, 'patch', 'Alert: Expired']],
  ])('handles a card that %s', async (_, answer, answers, expected) => {
    world.answers = answers;
    world.taps = [answer, 'OK'];
    open();
    (await find('button', 'Secondary Card')).click();
    const toggle = await find('ion-toggle', 'Set as Primary Card');
    // Drops the steps of the initial load, so that only those caused by the toggle are compared.
    world.steps.length = 0;
    toggle.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    await vi.waitFor(() => expect(world.steps).toHaveLength(expected.length));
    // Request steps are arrays whose first item is text such as 'patch' followed by the address.
    // They are cut to that first word, while plain text steps stay whole.
    const steps = world.steps.map((step) => (Array.isArray(step) ? (step[0] as string).split(' ')[0] : step));
    expect(steps).toEqual(expected);
  });

  const containing = (part: object): unknown => expect.objectContaining(part);
  const edited = [
    ['card page', containing({ cardProfileOid: 'B' })],
    ['modal', containing({ errorCode: 'CARD_PROFILE_SUCCESS' })],
  ];
  // The first tap is answered with "No" and must add nothing but the question. The second is
  // answered with "Yes" and must add the question, the change and a fresh list.
  it.each([
    ['removes', 'Remove', removal, [['delete /users/REP1/cards/B', {}]]],
    ['edits', 'Edit Card Details', edit, edited],
  ])('%s a card only after the user confirms, and loads the list again', async (_, button, asked, changes) => {
    world.answers = [cards];
    world.taps = ['No', 'Yes'];
    open();
    (await find('button', 'Secondary Card')).click();
    const tap = async () => {
      (await find('ion-button', button)).click();
      // Gives the pending promises a turn, so that the steps after the question are recorded
      // before they are compared.
      await wait(0);
    };
    await tap();
    expect(world.steps).toEqual([list, asked]);
    await tap();
    expect(world.steps).toEqual([list, asked, asked, ...changes, list]);
  });

  it('shows no old cards if the answer after a change is lost', async () => {
    // The three answers serve the first list, the removal and the reload. The last one is neither
    // an answer nor a refusal, so the page has neither cards nor a reason to show.
    world.answers = [cards, answered(), { end: 'reported' }];
    world.taps = ['Yes'];
    open();
    (await find('button', 'Secondary Card')).click();
    (await find('ion-button', 'Remove')).click();
    await find('app-not-loaded', 'Saved Cards');
    expect(page.querySelector('app-saved-card, ion-fab')).toBeNull();
  });

  const none = { isPrimaryCardAvailable: false, isSecondaryCardAvailable: false, isCorporateCardAvailable: false };
  const company = { ...card('C', false), cardCategory: 'CORPORATE' };
  // The second list is refused in each row, so the state for the new card has to come from the
  // last list that arrived. Where a card was removed in between, that list must no longer count
  // it.
  it.each([
    ['the primary card', [card('A', true)], undefined, { ...none, isPrimaryCardAvailable: true }],
    ['no removed card', [card('A', true)], 'Remove', none],
    ["the company's card", [company], undefined, { ...none, isCorporateCardAvailable: true, corporateCardOid: 'C' }],
    ['no removed company card', [company], 'Remove', none],
  ])('tells the page for a new card of %s, even after a refusal', async (_, cardList, change, standing) => {
    // This runs before the page opens. For the removal the user has the oid 'REP1', the userOid on
    // the company's card, which canEdit requires. The other row uses 'REP2', a user who hasn't
    // registered the card.
    if (cardList.includes(company)) {
      const userAuthorities = [{ role: 'ROLE_ADMIN_PROGRAM_CHANGE' }];
      TestBed.inject(LoginProfileService).setLoginUserProfile({
        userId: 'ann',
        oid: change ? 'REP1' : 'REP2',
        userAuthorities,
      });
    }
    world.answers = [answered({ cardList, corporateCardRegistered: cardList.includes(company), cardProfileOid: 'C' })];
    open();
    (await find('button', 'Card')).click();
    // A removal consumes one answer of its own before the refused list. Without a change, the
    // refusal goes straight to the load that entering the page again starts.
    world.answers = [...(change ? [answered()] : []), refused({ detail: 'None' })];
    world.taps = ['Yes'];
    if (change) (await find('ion-button', change)).click();
    else world.enter();
    await find('app-empty-state', 'None');
    (await find('ion-fab-button', '')).click();
    expect(world.steps.at(-1)).toEqual(['/add-card', expect.objectContaining(standing)]);
    // After a refusal no cards are on display, so the address that goes with them must not be
    // handed over.
    expect(world.steps.at(-1)).toEqual([
      '/add-card',
      expect.not.objectContaining({ existingAddress: expect.anything() as unknown }),
    ]);
  });

  it('loads without waiting for the profile', async () => {
    world.answers = [cards];
    const loading = vi.spyOn(TestBed.inject(UiHelperService), 'whileLoading');
    open();
    await find('button', 'Secondary Card');
    // The faked profile refresh never settles. If any work under the loading indicator waited for
    // it, this line would hang and the test would time out.
    await Promise.all(loading.mock.results.map(({ value }) => value as Promise<void>));
  });

  // The three rows cover a refusal with a reason, a call with no answer at all, and a successful
  // answer whose list is null.
  it.each([
    ["the server's reason for a refusal", refused({ detail: 'Closed today' }), 'Closed today'],
    ['a request to reload if there is no answer', { end: 'reported' } as const, 'Please reload'],
    ['how to add a card if there is none', answered({ cardList: null }), "Select 'Add Card'"],
  ])('shows %s', async (_, answer, text) => {
    world.answers = [answer];
    open();
    await find('app-empty-state', text);
  });
});
