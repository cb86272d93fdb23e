import { Component, inject, output } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { PushRegistrationService } from '../push-registration.service';
import { SignOutService } from '../sign-out.service';

/** A footer with the user's name and a sign-out button, for pages where they may want to change accounts. */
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

  /** Emits once when the sign-out begins, while the profile is still there. */
  readonly leaving = output();

  /** Read only once, since a sign-out clears the profile a second before the page closes. */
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
