import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AccountsProvider } from '../../badging/accounts-provider';
import { IssuedVisits } from '../../badging/issued-visits';
import { accountFilters } from '../../badging/rep-account';
import { TodayBadgeEntry } from '../../badging/today-card';
import { VisitInfo } from '../visit-info';
import { AccountSearchComponent } from './account-search.component';

describe('the search for an account', () => {
  let page: HTMLElement;
  let steps: string[];
  const filter = signal(accountFilters[1]);
  const visit = { _id: 1, customerCompanyName: 'Northfield', dbObject: {} } as TodayBadgeEntry;
  const visits = signal([visit]);
  const step = (name: string) => Promise.resolve(void steps.push(name));

  beforeEach(() => {
    steps = [];
    filter.set(accountFilters[1]);
    const provider = {
      selectedAccountFilter: filter,
      reloadCurrentService: () => step('reload'),
      accountList: signal([{ oid: 'A', customerCompanyName: 'Summit Ridge' }]),
      todayVisits: visits,
      serviceConfigErrors: signal(''),
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonModalToken, useValue: { dismiss: () => step('close') } },
        { provide: AccountsProvider, useValue: provider },
        {
          provide: IssuedVisits,
          useValue: {
            tellDenied: ({ dbObject }: TodayBadgeEntry) => Promise.resolve(dbObject.badgeStatus === 0),
            showIssued: () => step('show'),
          },
        },
        { provide: VisitInfo, useValue: { checkPlanAVisitInterval: (id: number) => step(`get ${id}`) } },
      ],
    });
    page = TestBed.createComponent(AccountSearchComponent).nativeElement as HTMLElement;
    document.body.append(page);
  });
  afterEach(() => page.remove());

  function type(value: string): void {
    page.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    TestBed.tick();
  }

  it.each([
    ['RIDGE', 'Summit Ridge'],
    ['  ', 'Summit Ridge'],
    ['north', 'No Result found for this filter.'],
  ])('answers "%s" with "%s"', (text, answer) => {
    type(text);
    expect(page.querySelector('ion-content')!.textContent).toContain(answer);
  });

  it('shows what it finds from the beginning', async () => {
    const list = await page.querySelector('ion-content')!.getScrollElement();
    list.scrollTop = 500;
    type('ridge');
    await vi.waitFor(() => expect(list.scrollTop).toBe(0));
  });

  it.each<[string, Partial<TodayBadgeEntry>, string[]]>([
    ['makes room for the PIN of a visit', { time: '2024/03/05 14:07:00' }, ['close', 'show', 'reload']],
    ['makes room for getting one', {}, ['close', 'get 1']],
    ['stays after a denied visit', { dbObject: { badgeStatus: 0 } as TodayBadgeEntry['dbObject'] }, []],
  ])('%s', async (_, card, expected) => {
    filter.set(accountFilters[0]);
    visits.set([{ ...visit, ...card }]);
    TestBed.tick();
    page.querySelector<HTMLElement>('app-account-sections ion-button')!.click();
    await new Promise((done) => setTimeout(done));
    expect(steps).toEqual(expected);
  });
});
