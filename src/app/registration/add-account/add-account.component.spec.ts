/*
 * Renders the page with faked services and a fake clock, and checks when typing leads to a
 * request, what the list shows and where a pick leads. The tests queue server answers in
 * `app.answers` before they type, and read requests and opened pages back from `app.steps`. Time
 * moves only through `pass()`, which `type()` also calls, so a test can stop one millisecond short
 * of the component's pause of 500 ms.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { AddAccountComponent } from './add-account.component';

const found = (...names: string[]) =>
  answered({ providerList: names.map((name) => ({ oid: name, companyName: name })) });

describe('the search for health systems', () => {
  let app: Fakes;
  let fixture: ComponentFixture<AddAccountComponent>;
  const page = () => fixture.nativeElement as HTMLElement;
  const suggested = () => [...page().querySelectorAll('li')].map(({ textContent }) => textContent);
  // A step can be an array of a request and its body, so it is turned into a string before the
  // address is looked for.
  const asked = () => app.steps.filter((step) => String(step).includes('/providers/search'));

  beforeEach(async () => {
    vi.useFakeTimers();
    app = fakes('/add-account', { isFromFab: true });
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), provideRouter([]), app.providers],
    });
    fixture = TestBed.createComponent(AddAccountComponent);
    await pass(0);
  });

  async function pass(duration: number): Promise<void> {
    // The first pass renders what the test has just changed, the second what the timers and
    // promises changed.
    fixture.detectChanges();
    await vi.advanceTimersByTimeAsync(duration);
    fixture.detectChanges();
  }
  async function type(value: string, duration = 500): Promise<void> {
    page()
      .querySelector('ion-input')!
      .dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await pass(duration);
  }

  // " me " has four characters but two after trimming, so nothing is asked. "mer<" is long enough,
  // but is turned down for its special character.
  it.each([
    [' me ', 0, []],
    ['mer<', 0, []],
    ['mer', 1, ['Mercy Lake']],
  ])('suggests names for three or more valid characters: "%s"', async (text, questions, names) => {
    app.answers = [found('Mercy Lake')];
    await type(text);
    expect(asked()).toHaveLength(questions);
    expect(suggested()).toEqual(names);
  });

  it('says that no records were found, until the user taps elsewhere', async () => {
    app.answers = [found()];
    await type('mercy');
    expect(suggested()).toEqual(['No Records Found']);
    page().click();
    await pass(0);
    expect(suggested()).toEqual([]);
  });

  it('asks for suggestions when the user stops typing, and ignores outdated answers', async () => {
    let answer!: (result: CallResult<unknown>) => void;
    // The first question stays open until the test calls `answer`, so its reply can arrive after
    // that of the second.
    app.answers = [new Promise((resolve) => (answer = resolve)), found('Mercy Lake')];
    // One millisecond short of the pause, so "merc" replaces "mer" before it is asked.
    await type('mer', 499);
    await type('merc');
    await type('mercy l');
    answer(found('Merchant House'));
    await pass(0);
    expect(asked()).toEqual([expect.stringContaining('searchText=merc&'), expect.stringContaining('=mercy%20l&')]);
    expect(suggested()).toEqual(['Mercy Lake']);
  });

  it.each([
    ['Mercy Lake', found('Mercy Lake')],
    ['UC', found()],
  ])('searches for "%s" when it is picked, and leads to the results, even if there are none', async (name, results) => {
    app.answers = [found(name), results];
    await type('mercy');
    // At 499 ms the suggestions for "mercy" are still open and can be tapped, while a question for
    // "mercy l" is pending. The pick has to cancel that question, which is why two requests are
    // expected below and not three.
    await type('mercy l', 499);
    page().querySelector<HTMLElement>('li button')!.click();
    await pass(1000);
    expect(suggested()).toEqual([]);
    expect(asked()).toHaveLength(2);
    // The picked name is searched for, not the text that was typed.
    const query = { searchText: name, searchField: 'ALL' };
    expect(app.steps.at(-1)).toEqual(['/multi-account-search-list', expect.objectContaining({ query })]);
  });
});
