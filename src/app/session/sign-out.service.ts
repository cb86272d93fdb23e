/*
 * Runs a sign-out in two phases, each under the loader: first the work that needs the signed-in
 * user, then, once the profile service has removed the auth header, a second's wait before the
 * login page opens.
 */
import { inject, Service } from '@angular/core';
import { EventsService } from '../core/events/events.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { wait } from '../core/time/wait';
import { Arrivals } from '../core/ui/arrivals';
import { UiHelperService } from '../core/ui/ui-helper.service';

/** Signs the user out at their own request. */
@Service()
export class SignOutService {
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);

  private isLeaving = false;

  /** `beforeClear` runs while the user is still signed in. */
  async signOut({ loaderText, beforeClear }: { loaderText: string; beforeClear?: () => Promise<void> }): Promise<void> {
    // Stays set until the wait is over, so repeated taps can't start a second sign-out.
    if (this.isLeaving) return;
    this.isLeaving = true;
    await this.ui.whileLoading(async () => {
      this.events.publish('user:logout');
      await beforeClear?.().catch((error: unknown) => console.error('Signing out went on without', error));
    }, loaderText);
    this.profiles.removeAuthHeader();
    // Not awaited: the caller's promise resolves before the login page opens.
    void this.ui
      .whileLoading(() => wait(1000), loaderText)
      .then(() => {
        this.isLeaving = false;
        void this.arrivals.open('/login', undefined, 'root');
      });
  }
}
