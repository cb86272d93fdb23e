import { inject, injectAsync, Service } from '@angular/core';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { autoLoginCredentials } from '../login/auto-login';

/**
 * An account from the sign-up site for somebody who is signed in with another one. Anybody's link may have led them to
 * the site, and what they do next would go to that account: they are asked first.
 */
@Service()
export class AccountChange {
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  // Importing it directly would make the first load larger, which it is a part of.
  private readonly startUp = injectAsync(() => import('../start/start-up').then((m) => m.StartUp));

  /** Whether what the site hands over would sign in somebody else. */
  isOne(handOff: string): boolean {
    const account = autoLoginCredentials(handOff)?.userId;
    const { userId } = this.profiles.getLoginUserProfile();
    return !!account && !!userId && account.toLowerCase() !== userId.toLowerCase();
  }

  async offer(handOff: string): Promise<void> {
    // The link may have started the app.
    await (
      await this.startUp()
    ).isOver;
    // Whoever has not got past the lock is signed out by now.
    if (this.isOne(handOff) && !(await this.isWanted(handOff))) return;
    // Not earlier: it would sign in whoever opens the sign-in page next.
    await this.storage.setItem('autoLoginDetails', handOff, true);
    await this.arrivals.open('/login', undefined, 'root');
  }

  private async isWanted(handOff: string): Promise<boolean> {
    const current = this.profiles.getLoginUserProfile().userId;
    const account = autoLoginCredentials(handOff)?.userId;
    const header = this.texts.getValue('common.confirm');
    const message = markup`You are signed in as <b>${current}</b>. Would you like to sign in as <b>${account}</b> instead?`;
    return !!(await this.questions.ask({ header, message }, { 'common.no': false, 'common.yes': true }));
  }
}
