import { inject, Service } from '@angular/core';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { SignInDetails } from '../../session/registration/rep-account';
import { AccountsProvider } from '../accounts-provider';
import { GeofenceEntry } from '../places/fences';
import { PrintedBadges } from '../printed-badges';
import { BadgingDao } from '../stored/badging-dao';
import { StoredVisits } from '../stored/stored-visits';
import { issuedAt } from '../visit-time';

/** Signs the user out of a facility that they have left. */
@Service()
export class VisitSignOut {
  private readonly badges = inject(PrintedBadges);
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly profiles = inject(LoginProfileService);
  private readonly accounts = inject(AccountsProvider);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /** Asks the user first. A badge is signed out at the server; a visit with a PIN only ends on the phone. */
  async doSignout({ text, data, trigger }: LocalNotificationRecord): Promise<void> {
    // The notification may also come from an account's row, which only knows the name of the place.
    const { location, locationName = location, badgeNumber, userPlanVisitOid } = data as GeofenceEntry & SignInDetails;
    const isLeaving = await this.questions.ask({ header: text }, { 'common.no': false, 'common.yes': true });
    if (isLeaving === undefined) return;
    if (!isLeaving) {
      const hint = `You can sign out on the Badging page at any time if you choose not to re-enter ${locationName}.`;
      this.ui.showBasicAlert('', hint, this.texts.getValue('common.ok'));
      return;
    }
    // Without a badge or visit, the app can't tell what to sign out, but the user can.
    if (!badgeNumber && !userPlanVisitOid) return this.accounts.openPage('/supplier-menu/badging');
    const isHere = this.arrivals.stay();
    // The notification may be about another user's visit.
    const { userId: emailId = '', oid } = this.profiles.getLoginUserProfile();
    const readVisit = () => this.dao.getPlanAVisitById(userPlanVisitOid ?? 0);
    const [visit] = await readVisit();
    if (visit && visit.userOid !== oid) return;
    // At a checkpoint, the user may not have a badge yet.
    if (badgeNumber && !(await this.badges.signOut({ badgeNumber, emailId }))) return;
    // The user may have come back since the notification, and planned the next visit, which takes over the row.
    const [latest] = await readVisit();
    if (latest && issuedAt(latest) < trigger.at) await this.visits.deleteVisit(latest);
    if (badgeNumber) {
      const message = markup`You have signed out from ${locationName}.`;
      this.ui.showConfirmAlert({ message, buttons: [this.texts.getValue('common.ok')] });
    }
    // Another notification may have opened another page meanwhile.
    if (!isHere()) return void this.accounts.reloadCurrentService();
    await this.accounts.reloadOrOpen(badgeNumber ? '/supplier-menu/accounts' : '/supplier-menu/badging');
  }
}
