import { Component, computed, DestroyRef, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import {
  calendar,
  checkmarkCircleOutline,
  cog,
  create,
  documents,
  helpCircle,
  listOutline,
  notifications,
  search,
  settings,
} from 'ionicons/icons';
import { EventsService } from '../../core/events/events.service';
import { initials } from '../../core/profile/initials';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { userInView } from '../../core/profile/user-in-view';
import { MenuFrameComponent } from '../../kit/menu-frame/menu-frame.component';
import { shortName } from './user-name';
import { providerMenuList } from './provider-menu-list';

/** The menu of hospital staff. */
@Component({
  selector: 'app-provider-menu',
  imports: [MenuFrameComponent],
  template: '<app-menu-frame [entries]="providerMenuList()" [userName]="userName()" [initials]="avatarName()" />',
})
export class ProviderMenuPage {
  private readonly profiles = inject(LoginProfileService);
  private readonly events = inject(EventsService);

  private readonly user = userInView();
  protected readonly userName = computed(() => shortName(this.user()));
  protected readonly avatarName = computed(() => initials(this.user()));

  protected readonly providerMenuList = computed(() => providerMenuList(this.user()));

  constructor() {
    addIcons({
      calendar,
      checkmarkCircleOutline,
      cog,
      create,
      documents,
      helpCircle,
      listOutline,
      notifications,
      search,
      settings,
    });
    const flags = this.events.subscribe('buyer:checkpointMenuEnable', (isEnabled) => this.setCheckpoint(!!isEnabled));
    inject(DestroyRef).onDestroy(() => flags.unsubscribe());
  }

  private setCheckpoint(buyerCheckpointEnabled: boolean): void {
    void this.profiles.update({ buyerCheckpointEnabled });
    this.events.publish('buyer:verifyRepPage', buyerCheckpointEnabled);
  }
}
