import { inject, Service } from '@angular/core';
import { CameraService } from '../core/device/camera.service';
import { EventsService } from '../core/events/events.service';
import { LocalizationService } from '../core/localization/localization.service';
import { ActionSheets } from '../core/ui/overlays/action-sheets';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { isCancelled, isForbidden } from '../platform/camera';

/** Gets pictures of documents from the camera or the photo library. */
@Service()
export class DocumentCapture {
  private readonly camera = inject(CameraService);
  private readonly sheets = inject(ActionSheets);
  private readonly events = inject(EventsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** Returns a picture from the camera or photo library as a data URL, or undefined if the user cancels. */
  async takePicture(): Promise<string | undefined> {
    const source = await this.sheets.choose(this.texts.getValue('common.selectSource'), [
      { text: this.texts.getValue('common.camera'), value: 1 },
      { text: this.texts.getValue('common.photoLibrary'), value: 0 },
    ]);
    if (source === undefined) return undefined;
    // The session needn't be refreshed after the camera, nor after its permission prompt. Each return uses up one
    // event.
    this.events.publish('user:dependantAppOpened', true);
    if (source === 1 && !(await this.camera.askPermission())) {
      this.tellForbidden('the camera');
      return undefined;
    }
    this.events.publish('user:dependantAppOpened', true);
    return new Promise((resolve) =>
      this.camera.getCameraPicture(source, resolve, (error) => {
        if (isForbidden(error)) this.tellForbidden('your photos');
        else if (!isCancelled(error)) this.ui.showAlert();
        resolve(undefined);
      }),
    );
  }

  /** If the phone closed the app while its camera was open, tells the user how to get the picture all the same. */
  async tellLostPicture(): Promise<void> {
    if (!(await this.camera.wasClosedWhileOpen())) return;
    this.ui.showAlert(
      "The app was closed while its camera was open, and the picture is lost. Please take it with the phone's own camera, and then choose it from the photo library.",
    );
  }

  private tellForbidden(what: string): void {
    this.ui.showAlert(`Please allow the app to use ${what} in your phone's settings.`);
  }
}
