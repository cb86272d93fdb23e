/*
 * Renders the real search with fake services and drives it through DOM events. Each fake writes a
 * word into `steps` when it is called, so a test can compare both which services ran and in which
 * order. The visits sit in a signal that a test can replace before it taps.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AccountsProvider } from '../../badging/accounts-provider';
import { BadgeViewer } from '../../badging/issuing/badge-viewer';
import { PlannedVisitRecord } from '../../badging/stored/tables';
import { TodayBadgeEntry, todayCard } from '../../badging/today-card';
import { accountFilters } from '../../session/registration/rep-account';
import { VisitInfo } from '../visit-info';
import { AccountSearchComponent } from './account-search.component';

describe('the search for an account', () => {
  let page: HTMLElement;
  let steps: string[];
  // Returns a function that logs its name and resolves to undefined; `void` drops the number that
  // `push` returns.
  const step = (name: string) => () => Promise.resolve(void steps.push(name));
  const visit = {
    _id: 1,
    customerName: 'Northfield',
    customerOid: 'C1',
    dateOfVisit: '2024-03-05',
    timeOfVisit: '14:07',
  };
  const visits = signal<TodayBadgeEntry[]>([]);

  beforeEach(() => {
    steps = [];
    visits.set([todayCard(visit as PlannedVisitRecord)]);
    const provider = {
      selectedAccountFilter: signal(accountFilters[0]),
      accountList: signal([{ oid: 'A', customerOid: 'C1', customerCompanyName: 'Summit Ridge' }]),
      todayVisits: visits,
      reloadCurrentService: step('reload'),
      serviceConfigErrors: signal(''),
    };
    // Logs and returns true only for a `badgeStatus` of 0. `push` returns the new length, which is
    // at least 1, so `!!` makes it true.
    const tellDenied = ({ dbObject }: TodayBadgeEntry) => dbObject.badgeStatus === 0 && !!steps.push('denied');
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonModalToken, useValue: { dismiss: step('close') } },
        { provide: VisitInfo, useValue: { checkPlanAVisitInterval: step('get') } },
        { provide: BadgeViewer, useValue: { tellDenied, showIssued: step('show') } },
        { provide: AccountsProvider, useValue: provider },
      ],
    });
    page = TestBed.createComponent(AccountSearchComponent).nativeElement as HTMLElement;
    // The page must be in the document to get a layout, which the scroll test needs.
    document.body.append(page);
  });
  afterEach(() => page.remove());

  function type(value: string): void {
    page.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    // Runs change detection, so the new results are in the DOM before the test reads them.
    TestBed.tick();
  }

  // The case of the letters does not matter, blanks alone find every account, and 'north' is in no
  // account's name.
  it.each([
    ['RIDGE', 'Summit Ridge'],
    ['  ', 'Summit Ridge'],
    ['north', 'No Result found for this filter.'],
  ])('answers "%s" with "%s"', (text, answer) => {
    type(text);
    expect(page.querySelector('ion-content')!.textContent).toContain(answer);
  });

  it('scrolls to the top after each search', async () => {
    const list = await page.querySelector('ion-content')!.getScrollElement();
    // Moves the list down first, because a list that is already at the top would pass without any
    // scrolling.
    list.scrollTop = 500;
    type('ridge');
    await vi.waitFor(() => expect(list.scrollTop).toBe(0));
  });

  // A denial is told only if the badge has a time, and then the search stays open. Without a time,
  // the same `badgeStatus` of 0 leads to a new request.
  it.each<[string, Partial<PlannedVisitRecord>, string[]]>([
    ['shows a PIN', { badgeGeneratedOn: '2024/03/05 13:00:00' }, ['close', 'show', 'reload']],
    ['requests a PIN', { badgeGeneratedOn: '' }, ['close', 'get']],
    ['requests another PIN after a denial', { badgeGeneratedOn: '', badgeStatus: 0 }, ['close', 'get']],
    ['tells the user that a PIN was denied', { badgeGeneratedOn: '2024/03/05 13:00:00', badgeStatus: 0 }, ['denied']],
  ])('%s, only once for two taps', async (_, row, expected) => {
    visits.set([todayCard({ ...visit, ...row } as PlannedVisitRecord)]);
    TestBed.tick();
    const button = page.querySelector<HTMLElement>('ion-item ion-button')!;
    button.click();
    // Comes while the first tap is still being handled, so a missing guard would add steps a
    // second time.
    button.click();
    await vi.waitFor(() => expect(steps).toEqual(expected));
  });
});
