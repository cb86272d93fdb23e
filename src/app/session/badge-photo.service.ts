import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { forUser } from '../core/catalogue/for-user';
import { ServiceCatalogue } from '../core/catalogue/service-catalogue';
import { failureParams } from '../core/http/failures';
import { CallEnd, HttpService } from '../core/http/http.service';
import { initials } from '../core/profile/initials';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';

/** The user's photo or initials for menus and profile pages, stored under "badge_details". */
export interface BadgePhotoDetails {
  /** Whether there is a photo; else the initials are shown. */
  fileContentExists: boolean;
  avatarName: string;
  /** A data URL, or empty. */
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

  /** The signed-in user's photo or initials. Only representatives have a photo. */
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
      // Stored right here and not after the await: if the user signed out in between, the next one would get the photo.
      void this.storage.setItem('badge_details', badgePhotoDetails(answer, initials));
    });
  }

  /** Fetches a representative's photo for hospital staff. Returns a data URL, or an empty text if there is no photo. */
  async getPhotoOf(userOid: string, customerOid: string, component: string): Promise<string> {
    let url = '';
    if (userOid) {
      await this.request({ userOid, component }, `thumbnail=true&customerOid=${customerOid}`, (answer) => {
        url = badgePhotoDetails(answer, '').url;
      });
    }
    return url;
  }

  /** A missing photo is not worth a loader or an error message. */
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

/** Turns the server's answer into what is stored. */
export function badgePhotoDetails(answer: BadgePhotoAnswer, initials: string): BadgePhotoDetails {
  const { BadgePhoto: photo, docFileMimeType } = answer;
  if (!photo || photo.name === 'DefaultBadgePhoto') return { fileContentExists: false, avatarName: initials, url: '' };
  const url = `data:${docFileMimeType || 'image/png'};base64,${photo.docFileContent}`;
  return { fileContentExists: true, avatarName: '', url };
}
