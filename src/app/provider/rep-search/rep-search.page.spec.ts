import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { RepDetails } from '../rep-details/rep-details';
import { RepSearchPage } from './rep-search.page';

const page = (names: string, totalNoOfRecords = names.length): CallResult<object> => ({
  ...{
    end: 'answered',
    value: { totalNoOfRecords, repList: [...names].map((firstName) => ({ firstName, oid: 'VR' })) },
  },
});

describe('the search for representatives', () => {
  const url = signal('', { equal: () => false });
  let handed: object | undefined;
  let answers: CallResult<object>[];
  let asked: URLSearchParams[];
  let shown: unknown[];
  /** What the details close with. */
  let result: object | undefined;

  beforeEach(() => {
    [answers, asked, shown, handed, result] = [[], [], [], undefined, undefined];
    url.set('/search');
    const call = (_: object, query: string) => {
      asked.push(new URLSearchParams(query));
      return Promise.resolve(answers.shift() ?? page('A'));
    };
    const open = (...details: unknown[]) => Promise.resolve(shown.push(details)).then(() => result);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [{ path: 'search' }] }] } } },
        { provide: Arrivals, useValue: { url, take: () => handed } },
        { provide: HttpService, useValue: { call } },
        { provide: RepDetails, useValue: { open } },
        { provide: UiHelperService, useValue: { specialCharValidation: (text: string) => text.includes('<') } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1' });
  });

  async function open() {
    const fixture = TestBed.createComponent(RepSearchPage);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    const settled = () => new Promise((resolve) => setTimeout(resolve, 20)).then(() => fixture.whenStable());
    await settled();
    const button = element.querySelector('ion-toolbar ion-buttons[slot=end] ion-button')!;
    return {
      settled,
      canSearch: () => !(button as HTMLIonButtonElement).disabled,
      said: () => element.querySelector('app-empty-state p')?.innerHTML,
      names: () => [...element.querySelectorAll('h2')].map((name) => name.textContent.trim()).join(''),
      search: async (value: string) => {
        element.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
        await settled();
        (button as HTMLIonButtonElement).click();
        await settled();
      },
      tap: async (selector: string) => {
        element.querySelector<HTMLElement>(selector)!.click();
        await settled();
      },
      scroll: async () => {
        element.querySelector('ion-infinite-scroll')!.dispatchEvent(new CustomEvent('ionInfinite'));
        await settled();
      },
    };
  }

  it.each<[string, CallResult<object>, string | undefined]>([
    ['a refusal', { end: 'refused', failure: '' }, 'A rep by that name could not be found.'],
    ['an empty answer', page(''), undefined],
    ['no answer', { end: 'reported' }, 'Please reload to see the <b>Reps</b>'],
  ])('says after %s why nobody is listed', async (_, answer, message) => {
    const { search, said } = await open();
    expect(said()).toMatch(/^Search for reps/);
    answers = [answer];
    await search('ann');
    expect(said()).toBe(message);
  });

  it('asks for a page again that has not come, and keeps its rows when a text will not do', async () => {
    answers = [page('ABCDEFGHIJ', 12), { end: 'reported' }, page('KL', 12)];
    const { search, scroll, names } = await open();
    await search('a & b');
    await scroll();
    await scroll();
    await search('<');
    expect(names()).toBe('ABCDEFGHIJKL');
    expect(asked.map((query) => `${query.get('page')} ${query.get('searchString')}`)).toEqual([
      ...['0 a & b', '1 a & b', '1 a & b'],
    ]);
  });

  it('can be emptied again after a search for something', async () => {
    const { search, canSearch } = await open();
    expect(canSearch()).toBe(false);
    await search('ann');
    await search('');
    expect(asked).toHaveLength(2);
    expect(canSearch()).toBe(false);
  });

  it('searches anew after the details, unless they lead to a document, and opens them again on the way back', async () => {
    const { search, tap, settled } = await open();
    await search('ann');
    await tap('ion-item');
    expect(asked).toHaveLength(2);
    result = { goto: 'documents' };
    await tap('ion-item');
    expect(asked).toHaveLength(2);
    handed = { selectedRepDetails: { userOid: 'REP1' }, sourceType: 'policy' };
    url.set('/search');
    await settled();
    expect(shown[0]).toEqual([expect.objectContaining({ repOid: 'VR', customerOid: 'CUS1' }), {}]);
    expect(shown[2]).toEqual([{ userOid: 'REP1' }, { sourceType: 'policy' }]);
  });
});
