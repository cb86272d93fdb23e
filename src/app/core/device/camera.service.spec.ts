/*
 * Tests how `CameraService` chooses the source of a picture, keeps a note in storage while the
 * camera is open, and measures pictures. A fake `Camera` takes the phone's place, and tests
 * replace its answer as they need. The callbacks are wrapped in promises so that a test can wait
 * for them.
 */
import { TestBed } from '@angular/core/testing';
import { Camera } from '../../platform/camera';
import { StorageService } from '../storage/storage.service';
import { CameraService } from './camera.service';

describe('CameraService', () => {
  // Shared by the tests, so an implementation set in one may remain for later ones. Only the test
  // of the sources relies on this default.
  const getPicture = vi.fn((from: string) => Promise.resolve(`picture from ${from}`));
  let camera: CameraService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [{ provide: Camera, useValue: { getPicture } }] });
    camera = TestBed.inject(CameraService);
  });

  // Just 1 means the camera; 0, the unknown 2 and a missing source lead to the library.
  it.each([
    [1, 'camera'],
    [0, 'library'],
    [2, 'library'],
    [undefined, 'library'],
  ])('for source %s, takes the picture from the %s', async (source, from) => {
    const picture = await new Promise((resolve) => camera.getCameraPicture(source, resolve));
    expect(picture).toBe(`picture from ${from}`);
  });

  it('notes that the camera is open until it answers, as the phone may close the app meanwhile', async () => {
    const storage = TestBed.inject(StorageService);
    const wasOpen: unknown[] = [];
    // Called from within `getPicture`, this reads the note while the picture is being taken.
    const look = async () => wasOpen.push(await storage.getItem('isCameraOpen'));
    getPicture.mockImplementation(() => look().then(() => 'picture'));
    for (const source of [1, 0]) await new Promise((resolve) => camera.getCameraPicture(source, resolve));
    await look();
    getPicture.mockImplementation(() => look().then(() => Promise.reject(new Error('User cancelled'))));
    await new Promise((resolve) => camera.getCameraPicture(1, undefined, resolve));
    await look();
    // In order: during the photo, during the pick from the library, after both, during the
    // cancelled photo, and after it. The first null shows that the library leaves no note, the
    // last that a failure clears it too.
    expect(wasOpen).toEqual([true, null, null, true, null]);
  });

  it('tells once that the app was closed while its camera was open', async () => {
    expect(await camera.wasClosedWhileOpen()).toBe(false);
    await TestBed.inject(StorageService).setItem('isCameraOpen', true);
    // The first call finds the note and clears it, so the second returns false.
    expect([await camera.wasClosedWhileOpen(), await camera.wasClosedWhileOpen()]).toEqual([true, false]);
  });

  it('passes a cancelled capture to the error callback, if there is one', async () => {
    const cancelled = new Error('User cancelled');
    getPicture.mockRejectedValue(cancelled);
    // Without an error callback, the service still has to handle the rejection.
    camera.getCameraPicture(1);
    expect(await new Promise((resolve) => camera.getCameraPicture(1, undefined, resolve))).toBe(cancelled);
  });

  // The fake measures 640 by 480 in both cases, so 800 by 800 can only come from the `onerror`
  // handler.
  it.each([
    ['onload', { width: 640, height: 480 }],
    ['onerror', { width: 800, height: 800 }],
  ] as const)('resolves with the size of a picture after %s', async (end, size) => {
    class FakeImage {
      naturalWidth = 640;
      naturalHeight = 480;
      onload?: () => void;
      onerror?: () => void;
      /**
       * Answers in a later task, as a real image loads asynchronously too.
       */
      set src(_: string) {
        setTimeout(() => this[end]?.());
      }
    }
    vi.stubGlobal('Image', FakeImage);
    expect(await camera.getImageDimensions('data:,')).toEqual(size);
  });
});
