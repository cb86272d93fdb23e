import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureParams } from '../core/http/failures';
import { CallEnd, HttpService } from '../core/http/http.service';
import { initials } from '../core/profile/initials';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';

/** What menus and profile pages show of the user, stored under "badge_details". */
export interface BadgePhotoDetails {
  /** Whether there is a photo; else the initials are shown. */
  fileContentExists: boolean;
  avatarName: string;
  /** A data address, or empty. */
  url: string;
}

/** The answer to `GET_USER_BADGE_PHOTO`. */
export interface BadgePhotoAnswer {
  BadgePhoto?: { name: string; docFileContent: string };
  docFileMimeType?: string;
}

/** Fetches badge photos, and keeps the user's own on the phone. */
@Service()
export class BadgePhotoService {
  private readonly http = inject(HttpService);
  private readonly storage = inject(StorageService);
  private readonly profiles = inject(LoginProfileService);
  private readonly analytics = inject(AnalyticsService);

  /** What stands for the signed-in user in menus and on their profile. Only representatives have a photo. */
  async getAvatar(): Promise<BadgePhotoDetails> {
    const profile = this.profiles.getLoginUserProfile();
    const stored = profile.actorType === 'VREP' && (await this.storage.getItem<BadgePhotoDetails>('badge_details'));
    return stored || { fileContentExists: false, avatarName: initials(profile), url: '' };
  }

  /** Fetches the photo of the signed-in user and stores it, or the initials when there is none. */
  async getUserBadgePhoto(
    userOid: string | undefined,
    initials: string,
    component = 'badge photo provider',
  ): Promise<CallEnd> {
    if (!userOid) return 'reported';
    return this.request({ userOid, component }, 'thumbnail=true', (answer) => {
      // Not after the await: a sign-out in between would leave the photo to the next user.
      void this.storage.setItem('badge_details', badgePhotoDetails(answer, initials), true);
    });
  }

  /** The photo of a representative for the staff of a hospital, as a data address. Empty when there is none. */
  async getPhotoOf(userOid: string, customerOid: string, component: string): Promise<string> {
    let url = '';
    if (userOid) {
      await this.request({ userOid, component }, `thumbnail=true&customerOid=${customerOid}`, (answer) => {
        url = badgePhotoDetails(answer, '').url;
      });
    }
    return url;
  }

  /** Nobody waits for a photo, nor for the reason why it has not come. */
  private request(
    about: { userOid: string; component: string },
    query: string,
    onAnswer: (answer: BadgePhotoAnswer) => void,
  ): Promise<CallEnd> {
    this.analytics.trackRequestEvent('GetBadgePhoto', about);
    const entry = forUser(ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG.GET_USER_BADGE_PHOTO, about.userOid);
    return this.http.invokeService<BadgePhotoAnswer>(
      { ...entry, quiet: true },
      query,
      (answer) => {
        this.analytics.trackSuccessEvent('GetBadgePhotoSuccess', { status: 'Success' });
        onAnswer(answer);
      },
      (failure) => this.analytics.trackRequestEvent('getBadgePhotoErrorCb', failureParams(failure)),
    );
  }
}

/** What is stored for an answer. */
export function badgePhotoDetails(answer: BadgePhotoAnswer, initials: string): BadgePhotoDetails {
  const { BadgePhoto: photo, docFileMimeType } = answer;
  if (!photo || photo.name === 'DefaultBadgePhoto') return { fileContentExists: false, avatarName: initials, url: '' };
  const url = `data:${docFileMimeType || 'image/png'};base64,${photo.docFileContent}`;
  return { fileContentExists: true, avatarName: '', url };
}
