import type { WritableSignal } from '@angular/core';
import type { IonToggle } from '@ionic/angular/ion-toggle';

/** Sets a switch after a tap. Ionic has already turned it, and a signal that doesn't change wouldn't turn it back. */
export function turn(toggle: IonToggle, isOn: boolean, state: WritableSignal<boolean>): void {
  state.set(isOn);
  toggle.checked = isOn;
}
