import { inject, Service } from '@angular/core';
import { Camera } from '../../platform/camera';
import { StorageService } from '../storage/storage.service';

/** Stored while the camera is open. */
const NOTE = 'isCameraOpen';

@Service()
export class CameraService {
  private readonly camera = inject(Camera);
  private readonly storage = inject(StorageService);

  /** Whether the app may take photos; the user is asked once. */
  askPermission(): Promise<boolean> {
    return this.camera.askPermission();
  }

  /** Source 1 takes a photo, any other picks one from the library. The picture is a data URL. */
  getCameraPicture(source = 0, onImage?: (picture: string) => void, onError?: (error: unknown) => void): void {
    const picture = source === 1 ? this.takePhoto() : this.camera.getPicture('library');
    picture.then(
      (picture) => onImage?.(picture),
      (error) => onError?.(error),
    );
  }

  /**
   * Whether the phone closed the app while its camera was open, and the photo is lost. A phone with little memory does so
   * each time. Returns true only once.
   */
  async wasClosedWhileOpen(): Promise<boolean> {
    const wasOpen = (await this.storage.getItem(NOTE)) === true;
    if (wasOpen) await this.storage.checkAndClear(NOTE);
    return wasOpen;
  }

  /** Resolves with the size in pixels, or with 800 by 800 if the picture can't be loaded. */
  getImageDimensions(source: string): Promise<{ width: number; height: number }> {
    return new Promise((resolve) => {
      const image = new Image();
      image.onload = () => resolve({ width: image.naturalWidth, height: image.naturalHeight });
      image.onerror = () => resolve({ width: 800, height: 800 });
      image.src = source;
    });
  }

  private async takePhoto(): Promise<string> {
    await this.storage.setItem(NOTE, true);
    return this.camera.getPicture('camera').finally(() => this.storage.checkAndClear(NOTE));
  }
}
