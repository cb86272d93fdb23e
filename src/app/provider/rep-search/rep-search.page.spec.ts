/*
 * Tests the search page against faked requests, modals and arrivals. `around.answers` holds the
 * replies to the next requests and `around.results` the results of the next modals, both used up
 * in order. What the page does is recorded in `around.steps`, from which `asked` and `shown` pick
 * the requests and the opened details.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes, Fakes, refused } from '../../../testing/fakes';
import { scrollToEnd } from '../../../testing/views';
import { CallResult } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { RepSearchPage } from './rep-search.page';

/**
 * Makes one row per letter, so `page('KL', 12)` is a page with the two rows K and L out of twelve
 * in total.
 */
const page = (names: string, totalNoOfRecords = names.length) =>
  answered({ totalNoOfRecords, repList: [...names].map((firstName) => ({ firstName, oid: 'VR' })) });
/**
 * A request that ended without an answer or a refusal.
 */
const lost: CallResult<never> = { end: 'reported' };

describe('the search for representatives', () => {
  let around: Fakes;

  beforeEach(() => {
    around = fakes('/search');
    around.answers = [page('A')];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), around.providers] });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1' });
  });

  /** The page and search text of each request. */
  const asked = () =>
    around.steps.flatMap((step) => {
      const query = typeof step === 'string' && /^get \/idns\/reps (.*)/.exec(step)?.[1];
      const parameters = new URLSearchParams(query || '');
      // Steps of other kinds yield an empty array, which `flatMap` drops. A search for "ann" on
      // the first page gives "0 ann".
      return query ? `${parameters.get('page')} ${parameters.get('searchString')}` : [];
    });
  const shown = () => around.steps.filter((step) => (step as [string])[0] === 'modal');

  async function open() {
    const fixture = TestBed.createComponent(RepSearchPage);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    // Lets a timer turn pass first, so that work queued by the fakes has run before the fixture is
    // asked whether it is stable.
    const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => fixture.whenStable());
    await settled();
    const button = element.querySelector<HTMLIonButtonElement>('ion-toolbar ion-buttons[slot=end] ion-button')!;
    return {
      settled,
      canSearch: () => !button.disabled,
      said: () => element.querySelector('app-empty-state p')?.innerHTML,
      names: () => [...element.querySelectorAll('h2')].map((name) => name.textContent.trim()).join(''),
      search: async (value: string) => {
        element.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
        await settled();
        button.click();
        await settled();
      },
      tapFirst: async () => {
        element.querySelector<HTMLElement>('ion-item')!.click();
        await settled();
      },
      scroll: async () => {
        scrollToEnd(element);
        await settled();
      },
    };
  }

  // An empty answer is expected to leave the empty state without a paragraph, while a refusal and
  // a lost request each have their own text.
  it.each<[string, CallResult<unknown>, string | undefined]>([
    ['a refusal', refused(), 'A rep by that name could not be found.'],
    ['an empty answer', page(''), undefined],
    ['no answer', lost, 'Please reload to see the <b>Reps</b>'],
  ])('explains an empty list after %s', async (_, answer, message) => {
    const { search, said } = await open();
    expect(said()).toMatch(/^Search for reps/);
    around.answers = [answer];
    await search('ann');
    expect(said()).toBe(message);
  });

  it('requests a missing page again, and keeps its rows after an invalid search text', async () => {
    // The first page brings ten of twelve rows, the second request is lost, and the third brings
    // the last two.
    around.answers = [page('ABCDEFGHIJ', 12), lost, page('KL', 12)];
    const { search, scroll, names } = await open();
    await search('a & b');
    await scroll();
    await scroll();
    // The invalid text sends no request, which is why only three are expected and all twelve rows
    // stay.
    await search('<');
    expect(names()).toBe('ABCDEFGHIJKL');
    expect(asked()).toEqual(['0 a & b', '1 a & b', '1 a & b']);
  });

  it('allows an empty search only to clear the previous one', async () => {
    const { search, canSearch } = await open();
    expect(canSearch()).toBe(false);
    await search('ann');
    // Clearing is itself a search, with an empty text. After it there is nothing left to clear, so
    // the button is disabled again.
    await search('');
    expect(asked()).toEqual(['0 ann', '0 ']);
    expect(canSearch()).toBe(false);
  });

  it('repeats the search after the details close, but not for a document, and reopens them afterwards', async () => {
    // One result per opening: the first closes without a result and repeats the search, while the
    // other two lead to a document and don't.
    around.results = [undefined, { goto: 'documents' }, { goto: 'documents' }];
    const { search, tapFirst, settled } = await open();
    await search('ann');
    await tapFirst();
    await tapFirst();
    // Enters the page again with the records that a document page hands back, which opens the
    // details for the third time.
    around.enter({ selectedRepDetails: { userOid: 'REP1' }, sourceType: 'policy' });
    await settled();
    expect(asked()).toEqual(['0 ann', '0 ann']);
    const tapped = { selectedRepDetails: { firstName: 'A', oid: 'VR', repOid: 'VR', customerOid: 'CUS1' } };
    const handed = { selectedRepDetails: { userOid: 'REP1' }, sourceType: 'policy' };
    expect(shown()).toEqual([tapped, tapped, handed].map((inputs) => ['modal', inputs]));
  });
});
