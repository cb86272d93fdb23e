import { Component, computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import {
  addCircle,
  briefcase,
  cloud,
  create,
  documents,
  helpCircle,
  listOutline,
  mail,
  medkit,
  pulse,
  settings,
  walk,
} from 'ionicons/icons';
import { EventsService } from '../../core/events/events.service';
import { userInView } from '../../core/profile/user-in-view';
import { MenuEntry, MenuFrameComponent } from '../../kit/menu-frame/menu-frame.component';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { CommonProvider } from '../../session/common-provider';
import { supplierMenuList } from './supplier-menu-list';
import { shortName } from './user-name';

/** The entry of a paid representative's first page. */
const landingTitle = 'Accounts & Plan a Visit';

/** The menu of a representative whose company has paid. */
@Component({
  selector: 'app-supplier-menu',
  imports: [MenuFrameComponent],
  template: `
    <app-menu-frame
      [entries]="entries()"
      [selected]="selectedMenu()"
      [userName]="userName()"
      [photo]="avatar().url"
      [initials]="avatar().avatarName"
    />
  `,
})
export class SupplierMenuComponent {
  private readonly common = inject(CommonProvider);
  private readonly photos = inject(BadgePhotoService);

  private readonly user = userInView();
  protected readonly userName = computed(() => shortName(this.user()));
  protected readonly avatar = signal({ url: '', avatarName: '' });
  protected readonly entries = linkedSignal<[boolean, boolean], readonly MenuEntry[]>({
    source: () => [this.common.getSupplierBackgroundCheck(), !!this.user().userPreference],
    computation: ([isMonitored, hasMessages], before) => supplierMenuList(isMonitored, hasMessages, before?.value),
  });
  protected readonly selectedMenu = signal(landingTitle);

  constructor() {
    addIcons({
      addCircle,
      briefcase,
      cloud,
      create,
      documents,
      helpCircle,
      listOutline,
      mail,
      medkit,
      pulse,
      settings,
      walk,
    });
    const events = inject(EventsService);
    const subscriptions = [
      events.subscribe('user:logout', () => this.selectedMenu.set(landingTitle)),
      events.subscribe('user:selectbadgingPage', () => this.selectedMenu.set('Badging')),
    ];
    inject(DestroyRef).onDestroy(() => subscriptions.forEach((subscription) => subscription.unsubscribe()));
  }

  ionViewWillEnter(): void {
    this.selectedMenu.set(landingTitle);
    void this.photos.getAvatar().then((avatar) => this.avatar.set(avatar));
  }
}
