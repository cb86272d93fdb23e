import { inject, injectAsync, Service } from '@angular/core';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { autoLoginCredentials } from '../login/auto-login';

/**
 * Offers a signed-in user to switch to another account, which comes from the sign-up site. The user is asked first,
 * because a stranger's link may have led them to the site, and everything they do next would go to that account.
 */
@Service()
export class AccountChange {
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  // `StartUp` is part of the first load, which a direct import from here would make larger.
  private readonly startUp = injectAsync(() => import('../start/start-up').then((m) => m.StartUp));

  /** Whether the account from the site belongs to somebody other than the signed-in user. */
  isOne(handOff: string): boolean {
    const account = autoLoginCredentials(handOff)?.userId;
    const { userId } = this.profiles.getLoginUserProfile();
    return !!account && !!userId && account.toLowerCase() !== userId.toLowerCase();
  }

  async offer(handOff: string): Promise<void> {
    // The link may have started the app, and the start comes first.
    const { isOver } = await this.startUp();
    await isOver;
    // A user who hasn't got past the lock is signed out by now, and is not asked.
    if (this.isOne(handOff)) {
      if (!(await this.isWanted(handOff))) return;
      // Without this, the next start would open the old account if the new sign-in gets no answer.
      this.profiles.endSession();
    }
    // Stored only now, because the sign-in page uses it the next time that it opens.
    await this.storage.setItem('autoLoginDetails', handOff);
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
