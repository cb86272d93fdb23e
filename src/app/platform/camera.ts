import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppLife } from './app-life';
import { onPhone } from './on-phone';

const longestSide = 800;
const quality = 80;

/** Whether there is no picture because the app may not use the photo library: only iPhones ask about that. */
export const isForbidden = (error: unknown): boolean => String(error).includes('denied access');

/** The camera and the photo library; a browser picks a file for both. */
@Service()
export class Camera {
  private readonly life = inject(AppLife);

  /** Whether the app may take photos. Whoever had to decide about it is back in the app when this resolves. */
  async askPermission(): Promise<boolean> {
    if (!onPhone()) return true;
    const { Camera: PhoneCamera } = await import('@capacitor/camera');
    if ((await PhoneCamera.checkPermissions()).camera === 'granted') return true;
    // To an Android phone the question is a way out of the app, and its answer comes before the return.
    const returned = firstValueFrom(this.life.resumed);
    const { camera } = await PhoneCamera.requestPermissions({ permissions: ['camera'] });
    await Promise.race([returned, new Promise((resolve) => setTimeout(resolve, 500))]);
    return camera === 'granted';
  }

  /** One upright JPEG of at most 800 by 800 pixels, as a data address. Rejects when the user takes none. */
  async getPicture(from: 'camera' | 'library'): Promise<string> {
    const { Camera: PhoneCamera, CameraResultType, CameraSource } = await import('@capacitor/camera');
    // The plugin's newer calls hand out library pictures as they are: of any size, also in formats that no web view shows.
    const { dataUrl = '' } = await PhoneCamera.getPhoto({
      source: from === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      resultType: CameraResultType.DataUrl,
      quality,
      width: longestSide,
      height: longestSide,
      webUseInput: true,
    });
    return onPhone() ? dataUrl : asPhonePicture(dataUrl);
  }
}

/** What a phone makes of a picture before it hands it out. */
async function asPhonePicture(file: string): Promise<string> {
  const image = new Image();
  image.src = file;
  await image.decode();
  const scale = Math.min(1, longestSide / Math.max(image.naturalWidth, image.naturalHeight));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(image.naturalWidth * scale);
  canvas.height = Math.round(image.naturalHeight * scale);
  canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', quality / 100);
}
