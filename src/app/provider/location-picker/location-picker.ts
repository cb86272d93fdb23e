import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { BadgingLocation, defaultLocation } from './badging-location';

const picker: LazyPage = () =>
  import('./badging-history-filter.component').then((m) => m.BadgingHistoryFilterComponent);

/** Lets hospital staff choose a location. All methods resolve with undefined if the user cancels. */
@Service()
export class LocationPicker {
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);

  private readonly once = singly();

  /** Picks a location for a filter. "All Locations" is one of the choices. */
  pick(chosen: BadgingLocation): Promise<BadgingLocation | undefined> {
    const { customerOid } = this.profiles.getLoginUserProfile();
    return this.open({ selectedBadgingLocation: { ...chosen }, customerOid, isFor: 'filter' });
  }

  /** Picks the user's default location, and saves it in their profile. */
  pickDefault(): Promise<BadgingLocation | undefined> {
    const profile = this.profiles.getLoginUserProfile();
    const { customerOid, buyerOid } = profile;
    return this.open({ selectedBadgingLocation: defaultLocation(profile), customerOid, buyerOid });
  }

  /** Explains why a default location is needed, and lets the user pick one. `reason` is the key of the explanation. */
  askForDefault(reason: string): Promise<BadgingLocation | undefined> {
    return this.once(async () => {
      const header = this.texts.getValue('badgingAlert.label.defaultLocation');
      const question = { header, message: this.texts.getValue(reason), backdropDismiss: true };
      const isWilling = await this.questions.ask(question, { 'common.continue': true });
      return isWilling ? this.pickDefault() : undefined;
    });
  }

  private open(inputs: object): Promise<BadgingLocation | undefined> {
    return this.modals.open(picker, inputs);
  }
}
