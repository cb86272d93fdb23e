import { TestBed } from '@angular/core/testing';
import { Camera } from '../../platform/camera';
import { CameraService } from './camera.service';

describe('CameraService', () => {
  const getPicture = vi.fn((from: string) => Promise.resolve(`picture from ${from}`));
  let camera: CameraService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [{ provide: Camera, useValue: { getPicture } }] });
    camera = TestBed.inject(CameraService);
  });

  it.each([
    [1, 'camera'],
    [0, 'library'],
    [2, 'library'],
    [undefined, 'library'],
  ])('for source %s, takes the picture from the %s', async (source, from) => {
    const picture = await new Promise((resolve) => camera.getCameraPicture(source, resolve));
    expect(picture).toBe(`picture from ${from}`);
  });

  it('passes a cancelled capture to the error callback, if there is one', async () => {
    const cancelled = new Error('User cancelled');
    getPicture.mockRejectedValue(cancelled);
    camera.getCameraPicture(1);
    expect(await new Promise((resolve) => camera.getCameraPicture(1, undefined, resolve))).toBe(cancelled);
  });

  it.each([
    ['onload', { width: 640, height: 480 }],
    ['onerror', { width: 800, height: 800 }],
  ] as const)('resolves with the size of a picture after %s', async (end, size) => {
    class FakeImage {
      naturalWidth = 640;
      naturalHeight = 480;
      onload?: () => void;
      onerror?: () => void;
      set src(_: string) {
        setTimeout(() => this[end]?.());
      }
    }
    vi.stubGlobal('Image', FakeImage);
    expect(await camera.getImageDimensions('data:,')).toEqual(size);
  });
});
