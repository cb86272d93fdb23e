/*
 * Tests the account picker and the service that opens it, with fakes for the modal, the navigation
 * and the server. The fake server hands out the queued answers in order, so a test has to queue
 * one answer for each call it causes. The picker is tested through its rendered page, the service
 * through the calls that its mocks record.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/overlays/modals';
import { RepAccount } from '../../session/registration/rep-account';
import { SearchActiveAccountsComponent } from './search-active-accounts.component';
import { VisitStart } from './visit-start';

const account = { oid: 'A', customerOid: 'C1', customerCompanyName: 'Northfield' } as RepAccount;

describe('the choice of an account to visit', () => {
  // Shared by the tests and not emptied between them, so a test has to use up what it pushes.
  const answers: CallResult<unknown>[] = [];
  const dismiss = vi.fn();
  const openModal = vi.fn<Modals['open']>();
  const open = vi.fn();

  beforeEach(() => {
    // Resetting also drops results that were queued with mockResolvedValueOnce, not just the
    // recorded calls.
    [dismiss, openModal, open].forEach((step) => step.mockReset());
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: IonModalToken, useValue: { dismiss } },
        { provide: Modals, useValue: { open: openModal } },
        { provide: Arrivals, useValue: { url: signal('/supplier-menu/badging'), open } },
        { provide: HttpService, useValue: { call: () => Promise.resolve(answers.shift()) } },
      ],
    });
  });

  const settled = async () => {
    // A timer fires after the promise callbacks that are already waiting, so the faked answer has
    // been handled by then. The tick afterwards renders what it changed.
    await new Promise((resolve) => setTimeout(resolve));
    TestBed.tick();
  };
  async function openPicker(): Promise<HTMLElement> {
    const fixture = TestBed.createComponent(SearchActiveAccountsComponent);
    fixture.autoDetectChanges();
    await settled();
    return fixture.nativeElement as HTMLElement;
  }

  it('reloads the accounts if they failed to load, and closes with the picked one', async () => {
    // The first answer is for the load on opening, the second for the retry that the button
    // starts.
    answers.push({ end: 'offline' }, { end: 'answered', value: { accountsList: [account] } });
    const page = await openPicker();
    page.querySelector<HTMLElement>('app-not-loaded ion-button')!.click();
    await settled();
    page.querySelector<HTMLElement>('[role=radio]')!.click();
    expect(dismiss).toHaveBeenCalledExactlyOnceWith(account);
  });

  it('says so if there are no accounts', async () => {
    // An answer without accountsList counts as an empty list, not as a failed load.
    answers.push({ end: 'answered', value: { detail: 'No accounts' } });
    expect((await openPicker()).textContent).toContain('No Result found');
  });

  it('opens the form with the picked account, and tells it which page to go back to', async () => {
    // The first modal closes without a choice and must not lead anywhere; the second returns the
    // account.
    openModal.mockResolvedValueOnce(undefined).mockResolvedValueOnce(account);
    const start = TestBed.inject(VisitStart);
    await start.openSearchModal();
    expect(open).not.toHaveBeenCalled();
    await start.openSearchModal();
    // The return address is the one that the faked url signal held when the search was started.
    const records = { selectedAccount: account, pageFrom: 'badge', returnUrl: '/supplier-menu/badging' };
    expect(open.mock.calls).toEqual([['/create-visit', records]]);
  });
});
