import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppLife } from './app-life';
import { onPhone } from './on-phone';

const longestSide = 800;
const quality = 80;

/** Whether a picture is missing because the app may not use the photo library. Only iPhones ask for that permission. */
export const isForbidden = (error: unknown): boolean => String(error).includes('denied access');

/** Whether a picture is missing because the user has closed the camera or the photo library. */
export const isCancelled = (error: unknown): boolean => String(error).includes('cancelled');

/** The camera and the photo library; a browser picks a file for both. */
@Service()
export class Camera {
  private readonly life = inject(AppLife);

  /** Resolves with whether the app may take photos, once the user is back from the phone's question. */
  async askPermission(): Promise<boolean> {
    if (!onPhone()) return true;
    const { Camera: PhoneCamera } = await import('@capacitor/camera');
    if ((await PhoneCamera.checkPermissions()).camera === 'granted') return true;
    // Android pauses the app for the question, and answers before the app has resumed.
    const returned = firstValueFrom(this.life.resumed);
    const { camera } = await PhoneCamera.requestPermissions({ permissions: ['camera'] });
    await Promise.race([returned, new Promise((resolve) => setTimeout(resolve, 500))]);
    return camera === 'granted';
  }

  /** Resolves with an upright JPEG of at most 800 by 800 pixels, as a data URL. Rejects if the user cancels. */
  async getPicture(from: 'camera' | 'library'): Promise<string> {
    const { Camera: PhoneCamera, CameraResultType, CameraSource } = await import('@capacitor/camera');
    // The plugin's newer calls return library pictures unchanged: in any size, and in formats that no web view shows.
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

/** Does in a browser what a phone does by itself: scales the picture down and converts it to JPEG. */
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
