/*
 * Checks how DocumentUploads hands in documents and photos: upload, profile check, save, then the
 * next page. The fakes write requests, messages, page changes and the end of the loader into one
 * list, `steps`, so that each comparison also proves the order. Tests steer a run by replacing
 * `send`, `profile`, `answer`, `isOffline` or `url`, which the fakes read when they are needed.
 * LoginProfileService isn't replaced, so a test can sign the user out through it.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { stayAt } from '../../../testing/fakes';
import { CameraService } from '../../core/device/camera.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { DocumentActor } from './document-actor';
import { DocumentUploads } from './document-uploads';
import { FileUpload } from './file-upload';

/**
 * The content doesn't matter: the upload and the measuring of the image are both faked and don't
 * read it.
 */
const photo = { name: 'data:image/jpeg;base64,AA==' };

describe('DocumentUploads', () => {
  /** What happened, in order. */
  let steps: unknown[];
  // Shared by all tests, so `beforeEach` sets it back. Changing it during a run means that the
  // user has gone to another page.
  const url = signal('/here');
  // Resolves to the key of the stored file, or to a failure, which is returned and not thrown.
  let send: () => Promise<string | HttpFailure>;
  let isOffline: boolean;
  let profile: object | undefined;
  let answer: CallResult<unknown>;
  let uploads: DocumentUploads;

  const actor: DocumentActor = {
    owner: () => ({ userOid: 'REP1', vendorOid: 'VEN1' }),
    userId: () => 'jordan',
    // "OLD" is the stored document being replaced and has to appear in the request. "NEW" comes
    // from the server's answer and has to reach `leave`.
    requirement: () => ({ templateOid: 'T', docDefOid: 'D', name: 'Flu', oid: 'OLD' }),
    savesZero: false,
    // Adds a field that nothing else supplies, so its presence in the request proves that the
    // actor completed it.
    complete: (request) => ({ ...request, customerOid: 'CUS1' }),
    completePhoto: (request) => request,
    confirm: () => Promise.resolve(true),
    // Records where the user would go. A run without such a step has stayed on the page.
    leave: (after, oid) => Promise.resolve(steps.push([after, oid])),
    openFile: () => Promise.resolve(),
    track: () => undefined,
    trackSave: () => undefined,
  };

  beforeEach(() => {
    steps = [];
    url.set('/here');
    send = () => Promise.resolve('KEY');
    isOffline = false;
    // Any object means that the profile was loaded; undefined means that it couldn't be.
    profile = {};
    answer = { end: 'answered', value: { documentOid: 'NEW' } };
    const ui: Partial<UiHelperService> = {
      showDone: (message) => steps.push(message),
      showAlert: (message) => steps.push(message),
      isNetworkConnected: () => !isOffline,
      // Records the end of the loader once the work is done. Steps before "loader gone" therefore
      // happened under the loader, and steps after it without one.
      whileLoading: async (work) => {
        const result = await work();
        steps.push('loader gone');
        return result;
      },
    };
    const http = {
      call: ({ url }: { url: string }, request: object) => {
        // Recorded before the answer is given, so a save that fails is visible too.
        steps.push([url, request]);
        return Promise.resolve(answer);
      },
    };
    // `push` returns the new length, which is at least 1, so this resolves to true as if the user
    // had confirmed the message.
    const tell = (message: string) => Promise.resolve(!!steps.push(message));
    TestBed.configureTestingModule({
      providers: [
        { provide: FileUpload, useValue: { send: () => send() } },
        { provide: UserProfileRefreshService, useValue: { authSvUserProfileCC: () => Promise.resolve(profile) } },
        { provide: HttpService, useValue: http },
        {
          provide: CameraService,
          useValue: { getImageDimensions: () => Promise.resolve({ width: 600, height: 800 }) },
        },
        { provide: Arrivals, useValue: { stay: stayAt(url) } },
        { provide: Questions, useValue: { tell } },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    uploads = TestBed.inject(DocumentUploads);
  });

  // Starts from a file that is already stored, so no upload takes place.
  const amend = () => uploads.amend(actor, 'KEY', { sigName: 'Lee' });
  // The expected address and body of the save. The form's values share `documentDetail` with the
  // owner's ids and the requirement's name and `oid`.
  const saved = [
    '/users/REP1/documents',
    {
      templateOid: 'T',
      docDefOid: 'D',
      docMongoKey: 'KEY',
      customerOid: 'CUS1',
      documentDetail: { sigName: 'Lee', userOid: 'REP1', vendorOid: 'VEN1', name: 'Flu', oid: 'OLD' },
    },
  ];

  it('saves a document, and keeps the loader until the next page is open', async () => {
    await amend();
    // The next page opens before the loader goes, so the user can't touch the old page in between.
    expect(steps).toEqual([saved, 'Document Uploaded Successfully', ['document', 'NEW'], 'loader gone']);
  });

  it('saves a photo without a success message', async () => {
    await uploads.handInPhoto(actor, photo);
    const request = { docDefOid: 'D', vendorOid: 'VEN1', docMongoKey: 'KEY', oid: 'OLD' };
    // The size is the one that the camera fake reports, 600 by 800, and the frame starts at the
    // top left corner. `customerOid` is absent, because this actor returns photo requests
    // unchanged.
    const frame = { badgePhotoWidth: 600, badgePhotoHeight: 800, badgePhotoLeftPosition: 0, badgePhotoTopPosition: 0 };
    expect(steps).toEqual([
      ['/users/REP1/requirements/badge', { ...request, ...frame }],
      ['photo', 'NEW'],
      'loader gone',
    ]);
  });

  it.each<[string, () => void]>([
    ['the profile cannot be loaded', () => (profile = undefined)],
    [
      'the user has signed out meanwhile',
      () => {
        // Signs the user out while the file is being uploaded. The actor still names REP1 as the
        // owner, so the change has to be noticed from the profile, not from the actor.
        send = () => {
          TestBed.inject(LoginProfileService).setLoginUserProfile({});
          return Promise.resolve('KEY');
        };
      },
    ],
  ])('saves nothing and stays on the page if %s', async (_, happen) => {
    happen();
    await uploads.handInPhoto(actor, photo);
    expect(steps).toEqual(['loader gone']);
  });

  const later = 'Service Temporarily Unavailable.\nPlease Try again later.';
  // Each row gives the failure, a change made beforehand and the messages expected. The first two
  // rows have the same failure and differ only in the connection. The last expects silence,
  // because a profile that fails to load has been explained elsewhere.
  it.each<[string, HttpFailure, () => void, string[]]>([
    ['a failed upload', HttpFailure.lost('/'), () => undefined, [later]],
    ['a missing signal', HttpFailure.lost('/'), () => (isOffline = true), ['You are offline. Try again later.']],
    [
      'a file that is too large',
      new HttpFailure(413, 'Payload Too Large', '', '', {}),
      () => undefined,
      ['Payload Too Large. Please try again later.'],
    ],
    ['a file that is forbidden', new HttpFailure(403, '', '', '', {}), () => undefined, [later]],
    [
      'no failure that loading the profile has explained already',
      new HttpFailure(403, '', '', '', {}),
      () => (profile = undefined),
      [],
    ],
  ])('explains %s, and stays on the page', async (_, failure, happen, told) => {
    happen();
    send = () => Promise.resolve(failure);
    await uploads.handInPhoto(actor, photo);
    // The messages come before the loader goes, unlike the server's refusals further below.
    expect(steps).toEqual([...told, 'loader gone']);
  });

  it('stays on the page if the answer to the save is lost', async () => {
    // This end brings no message from DocumentUploads, and without an answer there is no saved
    // document to leave with.
    answer = { end: 'reported' };
    await amend();
    expect(steps).toEqual([saved, 'loader gone']);
  });

  // The first row spoils the upload, the second the save that follows it. In the second, the
  // message is the detail from the server's reply.
  it.each<[string, () => void, string]>([
    ['a file', () => (send = () => Promise.resolve('')), 'Something went wrong. Please try again later.'],
    [
      'a photo',
      () => (answer = { end: 'refused', failure: new HttpFailure(400, '', '', '', { detail: 'Too dark' }) }),
      'Too dark',
    ],
  ])('tells why the server refuses %s, and stays on the page', async (_, refuse, message) => {
    refuse();
    await uploads.handInPhoto(actor, photo);
    // Compares the last two steps only, since a refused save has also recorded its request. The
    // message has to follow the loader, so that it isn't covered.
    expect(steps.slice(-2)).toEqual(['loader gone', message]);
  });

  it('opens no other page if the user has left', async () => {
    send = () => {
      // The user leaves during the upload. The save is still sent, which is the one step before
      // "loader gone", but `leave` isn't called, so the page they went to stays open.
      url.set('/planned-visit');
      return Promise.resolve('KEY');
    };
    await uploads.handInPhoto(actor, photo);
    expect(steps).toEqual([expect.anything(), 'loader gone']);
  });
});
