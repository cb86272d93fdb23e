import { Component, inject, output } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PushRegistrationService } from '../push-registration.service';
import { SignOutService } from '../sign-out.service';

/** The foot of a page that the user may want to leave as somebody else: who is signed in, and the way out. */
@Component({
  selector: 'app-sign-out-footer',
  imports: [L10nPipe],
  template: `
    <footer>
      <ng-content />
      <button type="button" (click)="signOut()">{{ 'intro.label.signOut' | l10n }} {{ userId }}</button>
    </footer>
  `,
  styleUrl: './sign-out-footer.component.scss',
})
export class SignOutFooterComponent {
  private readonly signOuts = inject(SignOutService);
  private readonly push = inject(PushRegistrationService);
  private readonly texts = inject(LocalizationService);

  /** Once, when the sign-out has begun; the profile is still there. */
  readonly leaving = output();

  /** A sign-out forgets the user a second before their page goes. */
  protected readonly userId = inject(LoginProfileService).getLoginUserProfile().userId;

  protected signOut(): void {
    void this.signOuts.signOut({
      loaderText: this.texts.getValue('common.loggingOut'),
      beforeClear: () => {
        this.leaving.emit();
        return this.push.deleteDevieToken();
      },
    });
  }
}
