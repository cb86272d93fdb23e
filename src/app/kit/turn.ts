import type { WritableSignal } from '@angular/core';
import type { IonToggle } from '@ionic/angular/ion-toggle';

/** Sets a switch. It has turned itself when it was tapped: a signal that has not changed would not turn it back. */
export function turn(toggle: IonToggle, isOn: boolean, state: WritableSignal<boolean>): void {
  state.set(isOn);
  toggle.checked = isOn;
}
