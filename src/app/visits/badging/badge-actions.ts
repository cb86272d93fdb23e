import { inject, Service } from '@angular/core';
import { BadgingEventRecord, PrintedBadges } from '../../badging/printed-badges';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';

const codePage: LazyPage = () => import('./sign-out-qr-code.component').then((m) => m.SignOutQrCodeComponent);

/** Signs printed badges in and out, both from the list and from the details. */
@Service()
export class BadgeActions {
  private readonly badges = inject(PrintedBadges);
  private readonly visits = inject(StoredVisits);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  private readonly once = singly();

  /** Asks for confirmation first. Resolves with whether it worked, or with undefined if no request was sent. */
  async confirmBadging(badge: BadgingEventRecord, action: 'Sign In' | 'Sign Out'): Promise<boolean | undefined> {
    const isDone = await this.once(async () => {
      const header = this.texts.getValue('common.confirm');
      const message = `${this.texts.getValue('badging.label.badginInforMessage')}${action}.`;
      const answers = { 'common.cancel': false, 'common.continue': true };
      if (!(await this.questions.ask({ header, message }, answers))) return undefined;
      return action === 'Sign In' ? this.badges.signIn(badge) : this.badges.signOut(badge);
    });
    if (!isDone) return isDone;
    if (action === 'Sign Out') void this.visits.removeSignedOut(badge.badgeNumber);
    const message = action === 'Sign In' ? 'badging.label.signInMessage' : 'badging.label.signOutMessage';
    this.ui.showDone(this.texts.getValue(message));
    return true;
  }

  /** Shows a code that the facility scans to sign the badge out. Resolves with true once the user has closed it. */
  async callSignOutQRCode(badge: BadgingEventRecord): Promise<boolean> {
    const isShown = await this.once(async () => {
      const isHere = this.arrivals.stay();
      const qrCodeInfo = await this.badges.signOutCode(badge);
      if (!qrCodeInfo || !isHere()) return false;
      await this.modals.open(codePage, { badgingDetails: badge, qrCodeInfo });
      return true;
    });
    return !!isShown;
  }
}
