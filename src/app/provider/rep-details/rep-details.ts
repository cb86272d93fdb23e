import { inject, Service } from '@angular/core';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { RepDetailsReturn, SelectedRepDetails } from '../../documents/selected-rep-details';

const detailsPage: LazyPage = () => import('./rep-details.page').then((m) => m.RepDetailsPage);

/** Opens the details of a representative over the current page. */
@Service()
export class RepDetails {
  private readonly modals = inject(Modals);

  private readonly once = singly();

  /**
   * `routerNavigation` is the page that "Back" on one of the representative's documents leads to, by default the search
   * for representatives. Resolves when the details close, with a result only if a document is about to open.
   */
  open(
    selectedRepDetails: SelectedRepDetails,
    options: { routerNavigation?: string; sourceType?: RepDetailsReturn['sourceType'] } = {},
  ): Promise<{ goto: 'documents' } | undefined> {
    return this.once(() => this.modals.open(detailsPage, { selectedRepDetails, ...options }));
  }
}
