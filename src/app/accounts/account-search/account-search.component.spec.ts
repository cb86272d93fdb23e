import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AccountSearchComponent } from './account-search.component';

describe('the search for an account', () => {
  it('shows what it finds from the beginning', async () => {
    TestBed.configureTestingModule({
      providers: [provideIonicAngular(), { provide: IonModalToken, useValue: {} }],
    });
    const page = TestBed.createComponent(AccountSearchComponent).nativeElement as HTMLElement;
    document.body.append(page);
    const list = await page.querySelector('ion-content')!.getScrollElement();
    list.scrollTop = 500;
    page.querySelector('ion-searchbar')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'north' } }));
    await vi.waitFor(() => expect(list.scrollTop).toBe(0));
    page.remove();
  });
});
