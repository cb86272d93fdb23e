/*
 * Opens the account picker and, if an account was chosen, goes on to the form for a new visit.
 * What the picker closes with comes back as the result of opening the modal, and travels to the
 * form together with the address to return to.
 */
import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { RepAccount } from '../../session/registration/rep-account';
import { CreateVisitArrival } from '../create-visit/visit-draft';

/**
 * The dynamic import loads the picker's code when this function is called, not when the service is
 * created.
 */
const picker: LazyPage = () =>
  import('./search-active-accounts.component').then((m) => m.SearchActiveAccountsComponent);

/** Starts a new visit from pages on which no account is selected yet. */
@Service()
export class VisitStart {
  private readonly modals = inject(Modals);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  private readonly once = singly();

  /** Lets the representative pick an account, and opens the form for it. */
  async openSearchModal(): Promise<void> {
    // Read before the modal opens, so it is the page on which the user started.
    const returnUrl = this.arrivals.url();
    const selectedAccount = await this.once(() => this.modals.open<RepAccount>(picker, {}));
    // Closing the picker without a choice records no event and leaves the user where they were.
    if (!selectedAccount) return;
    const { vendorRepOid, userOid, customerOid, vcOid } = selectedAccount;
    this.analytics.trackRequestEvent('Plan_a_Visit_Button_Clicked', { vendorRepOid, userOid, customerOid, vcOid });
    const records: CreateVisitArrival = { selectedAccount, pageFrom: 'badge', returnUrl };
    await this.arrivals.open('/create-visit', records);
  }
}
