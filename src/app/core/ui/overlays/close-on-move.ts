import { effect, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Arrivals } from '../arrivals';

/**
 * Closes the modal that holds the component when another page opens under it, such as from a notification. A modal that
 * `isPartOfForm` also closes when the form under it is handed new records.
 */
export function closeOnMove(isPartOfForm = false): void {
  const dialog = inject(IonModalToken);
  const arrivals = inject(Arrivals);
  const place = arrivals.url();
  const isFormSame = isPartOfForm ? arrivals.stay() : () => true;
  effect(() => {
    // The user comes back from the sign-up site, which a link may have opened above everything.
    if (arrivals.url() === '/supplier-register') return;
    if (arrivals.url() !== place || !isFormSame()) void dialog.dismiss();
  });
}
