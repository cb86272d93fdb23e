import { inject, Service } from '@angular/core';
import { Camera } from '../../platform/camera';

@Service()
export class CameraService {
  private readonly camera = inject(Camera);

  /** Whether the app may take photos; the user is asked once. */
  askPermission(): Promise<boolean> {
    return this.camera.askPermission();
  }

  /** Source 1 takes a photo, any other picks one from the library. The picture is a data URL. */
  getCameraPicture(source = 0, onImage?: (picture: string) => void, onError?: (error: unknown) => void): void {
    this.camera.getPicture(source === 1 ? 'camera' : 'library').then(
      (picture) => onImage?.(picture),
      (error) => onError?.(error),
    );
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
}
