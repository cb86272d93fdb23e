import { inject, Service } from '@angular/core';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { RepDetailsReturn, SelectedRepDetails } from '../../documents/selected-rep-details';

const detailsPage: LazyPage = () => import('./rep-details.page').then((m) => m.RepDetailsPage);

/** Shows hospital staff all about one representative, over the page in view. */
@Service()
export class RepDetails {
  private readonly modals = inject(Modals);

  private readonly once = singly();

  /**
   * The representative's documents open in place of the page in view; `routerNavigation` is where they lead back to,
   * the search for representatives without it. Resolves when the details have closed, with a result only if one of the
   * documents opens.
   */
  open(
    selectedRepDetails: SelectedRepDetails,
    options: { routerNavigation?: string; sourceType?: RepDetailsReturn['sourceType'] } = {},
  ): Promise<{ goto: 'documents' } | undefined> {
    return this.once(() => this.modals.open(detailsPage, { selectedRepDetails, ...options }));
  }
}
