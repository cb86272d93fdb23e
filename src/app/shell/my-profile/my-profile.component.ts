import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { whenEntered } from '../../core/ui/when-entered';
import { AvatarComponent } from '../../kit/avatar/avatar.component';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { SupervisorService } from '../../session/supervisor/supervisor.service';

/** The page with the user's own details. Only the supervisor can be changed here. */
@Component({
  selector: 'app-my-profile',
  imports: [AvatarComponent, BackToolbarComponent, IonContent, IonItem, IonLabel, IonList, L10nPipe],
  templateUrl: './my-profile.component.html',
  styleUrl: './my-profile.component.scss',
})
export class MyProfileComponent {
  private readonly profiles = inject(LoginProfileService);
  private readonly photos = inject(BadgePhotoService);
  private readonly supervisors = inject(SupervisorService);

  protected readonly avatar = signal({ url: '', avatarName: '' });
  protected readonly profile = computed(() => this.profiles.getLoginUserProfile());
  protected readonly details = computed(() => {
    const { userId, workPhone, title } = this.profile();
    // Some records contain the text "null" instead of no title.
    const jobTitle = title?.trim() === 'null' ? '' : title?.trim();
    return [userId, workPhone, jobTitle].filter(Boolean);
  });
  protected readonly hasSupervisor = computed(() => {
    const { actorType, paidUser, enforceSupervisorInfo } = this.profile();
    return actorType === 'VREP' && paidUser && enforceSupervisorInfo;
  });

  constructor() {
    whenEntered(() => void this.photos.getAvatar().then((avatar) => this.avatar.set(avatar)));
  }

  protected showSupervisorInfoPopup(): void {
    void this.supervisors.showSupervisorInfoPopup('profile');
  }
}
