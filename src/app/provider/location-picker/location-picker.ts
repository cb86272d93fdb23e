import { inject, Service } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { BadgingLocation, defaultLocation } from './badging-location';

const picker: LazyPage = () =>
  import('./badging-history-filter.component').then((m) => m.BadgingHistoryFilterComponent);

/** Lets hospital staff choose a location of their health system. All resolve with nothing when they leave it. */
@Service()
export class LocationPicker {
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);

  private readonly once = singly();

  /** For a filter, which may also take all of them. */
  pick(chosen: BadgingLocation): Promise<BadgingLocation | undefined> {
    const { customerOid } = this.profiles.getLoginUserProfile();
    return this.open({ selectedBadgingLocation: { ...chosen }, customerOid, isFor: 'filter' });
  }

  /** Where they work, which their profile keeps. */
  pickDefault(): Promise<BadgingLocation | undefined> {
    const profile = this.profiles.getLoginUserProfile();
    const { customerOid, buyerOid } = profile;
    return this.open({ selectedBadgingLocation: defaultLocation(profile), customerOid, buyerOid });
  }

  /** The same for those who have not said so yet, after the text that tells them why. */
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
