import { effect, inject } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Arrivals } from '../arrivals';

/** Closes the modal that holds the component when another page opens under it, such as from a notification. */
export function closeOnMove(): void {
  const dialog = inject(IonModalToken);
  const { url } = inject(Arrivals);
  const place = url();
  effect(() => {
    if (url() !== place) void dialog.dismiss();
  });
}
