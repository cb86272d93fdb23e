/*
 * Checks which photo details BadgePhotoService stores and which address it builds from an answer.
 * HttpClient is replaced by subjects that the tests answer by hand, so they decide when and in
 * which order answers arrive, and can end the session in between. Whatever is written to storage
 * is collected in a list, which makes a missing write visible as well. The login profile service
 * is the real one.
 */
import { HttpClient, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AnalyticsService } from '../core/analytics/analytics.service';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { BadgePhotoAnswer, badgePhotoDetails, BadgePhotoService } from './badge-photo.service';

const photo = { name: 'ann.jpg', docFileContent: 'AAAA' };

describe('BadgePhotoService', () => {
  // One subject for each request, in the order of sending, so that a test can answer them in
  // another order.
  let answers: Subject<HttpResponse<BadgePhotoAnswer>>[];
  let stored: unknown[];

  // Completes after the value, as a request of HttpClient does.
  const answer = (request: number, body: BadgePhotoAnswer) => {
    answers[request]!.next(new HttpResponse({ body }));
    answers[request]!.complete();
  };

  beforeEach(() => {
    answers = [];
    stored = [];
    // push returns the new length, so one less is the index of the subject just added.
    const request = () => answers[answers.push(new Subject()) - 1];
    const storage: Partial<StorageService> = {
      // The comma expression records the pair, then resolves with the value.
      setItem: (key, value) => Promise.resolve((stored.push([key, value]), value)),
      removeItems: () => undefined,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { request } },
        { provide: StorageService, useValue: storage },
        { provide: UiHelperService, useValue: { isNetworkConnected: () => true } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: vi.fn(), trackSuccessEvent: vi.fn() } },
      ],
    });
  });

  it('stores the initials that were passed with each request', async () => {
    const photos = TestBed.inject(BadgePhotoService);
    const asked = [photos.getUserBadgePhoto('7', 'AL'), photos.getUserBadgePhoto('7', 'BM')];
    // Answered in reverse, so the expected list starts with 'BM'. If the initials were kept in one
    // shared field, both entries would carry those of the later call.
    answer(1, {});
    answer(0, {});
    await Promise.all(asked);
    expect(stored).toEqual(
      ['BM', 'AL'].map((avatarName) => ['badge_details', { fileContentExists: false, avatarName, url: '' }]),
    );
  });

  it('stores nothing after a sign-out', async () => {
    const asked = TestBed.inject(BadgePhotoService).getUserBadgePhoto('7', 'AL');
    // The session ends while the request is open; the photo that arrives afterwards must not be
    // left in storage for whoever signs in next.
    TestBed.inject(LoginProfileService).endSession();
    answer(0, { BadgePhoto: photo });
    await asked;
    expect(stored).toEqual([]);
  });

  // The caller still gets the photo as a data address; only the storing is left out, as
  // badge_details describes the signed-in user.
  it('does not store a photo of another user', async () => {
    const asked = TestBed.inject(BadgePhotoService).getPhotoOf('8', 'CUS1', 'rep');
    answer(0, { BadgePhoto: photo });
    expect([await asked, stored]).toEqual(['data:image/png;base64,AAAA', []]);
  });

  // Without a MIME type the image is taken for a PNG. A photo named 'DefaultBadgePhoto' counts as
  // none, even though it has content.
  it.each<[BadgePhotoAnswer, string]>([
    [{ BadgePhoto: photo, docFileMimeType: 'image/jpeg' }, 'data:image/jpeg;base64,AAAA'],
    [{ BadgePhoto: photo }, 'data:image/png;base64,AAAA'],
    [{ BadgePhoto: { ...photo, name: 'DefaultBadgePhoto' } }, ''],
    [{}, ''],
  ])('reads %j', (answered, url) => {
    const fileContentExists = url !== '';
    // The initials are filled in only when there is no photo to show, so exactly one of avatarName
    // and url has a value here.
    expect(badgePhotoDetails(answered, 'AL')).toEqual({ fileContentExists, avatarName: url ? '' : 'AL', url });
  });
});
