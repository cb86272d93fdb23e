import { DestroyRef, inject } from '@angular/core';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { turns } from '../../core/time/turns';
import { Brightness } from '../../platform/brightness';
import { Device } from '../../platform/device';

/** An iPhone restores its earlier brightness a moment after a return to the app, and can only be set after that. */
const RETURN = 3000;

/**
 * Sets the screen to full brightness for as long as the component lives, so that a code on it scans well. Does nothing,
 * and returns false, unless the user's profile asks for it.
 */
export function brightenScreen(): boolean {
  if (!inject(LoginProfileService).getLoginUserProfile().mobileBrightnessEnabled) return false;
  const screen = inject(Brightness);
  const { os } = inject(Device);
  const turn = turns();
  // If the phone refuses, the code still shows.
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
