import { Component, computed, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { documents, helpCircle, personAdd, settings } from 'ionicons/icons';
import { userInView } from '../../core/profile/user-in-view';
import { MenuEntry, MenuFrameComponent } from '../../kit/menu-frame/menu-frame.component';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { fullName } from './user-name';

/** The menu of a representative whose company has not paid yet. */
@Component({
  selector: 'app-unpaid-supplier-menu',
  imports: [MenuFrameComponent],
  template: `
    <app-menu-frame
      selected="Registration"
      [entries]="entries"
      [userName]="userName()"
      [photo]="avatar().url"
      [initials]="avatar().avatarName"
    />
  `,
})
export class UnpaidSupplierMenuComponent {
  private readonly photos = inject(BadgePhotoService);

  private readonly user = userInView();
  protected readonly userName = computed(() => fullName(this.user()));
  protected readonly avatar = signal({ url: '', avatarName: '' });
  protected readonly entries: readonly MenuEntry[] = [
    { title: 'Registration', url: '/unpaid-supplier-menu/registration', ionIcon: 'person-add' },
    { title: 'Settings', url: '/unpaid-supplier-menu/settings', ionIcon: 'settings' },
    { title: 'Customer Care', url: '/unpaid-supplier-menu/help', ionIcon: 'help-circle' },
    { title: 'Legal', url: '/unpaid-supplier-menu/legal', ionIcon: 'documents' },
  ];

  constructor() {
    addIcons({ documents, helpCircle, personAdd, settings });
  }

  ionViewWillEnter(): void {
    void this.photos.getAvatar().then((avatar) => this.avatar.set(avatar));
  }
}
