import { DestroyRef, inject } from '@angular/core';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { turns } from '../../core/time/turns';
import { Brightness } from '../../platform/brightness';
import { Device } from '../../platform/device';

/** An iPhone takes its own time after a return to the app, and then is as bright as it was before. */
const RETURN = 3000;

/**
 * Makes the screen as bright as it gets for as long as the component lives, so that a code on it scans well. Does
 * nothing unless the user's profile wants it; says whether it does.
 */
export function brightenScreen(): boolean {
  if (!inject(LoginProfileService).getLoginUserProfile().mobileBrightnessEnabled) return false;
  const screen = inject(Brightness);
  const { os } = inject(Device);
  const turn = turns();
  // A phone that refuses shows the code all the same.
  const quietly = (step: () => Promise<void>) =>
    void turn(step).catch((error: unknown) => console.warn('The screen stays as it is', error));

  let before: number | undefined;
  quietly(async () => {
    before = await screen.get();
    await screen.set(1);
  });

  let again: ReturnType<typeof setTimeout> | undefined;
  const pauses = inject(EventsService).subscribe('ON_PAUSE_EVENT_TRIGGER', (isPaused) => {
    clearTimeout(again);
    if (!isPaused && os === 'ios') again = setTimeout(() => quietly(() => screen.set(1)), RETURN);
  });
  inject(DestroyRef).onDestroy(() => {
    pauses.unsubscribe();
    clearTimeout(again);
    quietly(async () => {
      if (before !== undefined) await screen.set(before);
    });
  });
  return true;
}
