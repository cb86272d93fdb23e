import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AccountsProvider } from '../../badging/accounts-provider';
import { accountFilters } from '../../badging/rep-account';
import { AccountSearchComponent } from './account-search.component';

describe('the search for an account', () => {
  let page: HTMLElement;

  beforeEach(() => {
    const provider = {
      selectedAccountFilter: signal(accountFilters[1]),
      accountList: signal([{ oid: 'A', customerCompanyName: 'Summit Ridge' }]),
      todayVisits: signal([{ _id: 1, customerCompanyName: 'Northfield' }]),
      serviceConfigErrors: signal(''),
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: IonModalToken, useValue: {} },
        { provide: AccountsProvider, useValue: provider },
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
});
