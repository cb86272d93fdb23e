import { inject, Service } from '@angular/core';
import { CameraService } from '../core/device/camera.service';
import { EventsService } from '../core/events/events.service';
import { LocalizationService } from '../core/localization/localization.service';
import { ActionSheets } from '../core/ui/overlays/action-sheets';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { isForbidden } from '../platform/camera';

/** Gets pictures of documents from the camera or the photo library. */
@Service()
export class DocumentCapture {
  private readonly camera = inject(CameraService);
  private readonly sheets = inject(ActionSheets);
  private readonly events = inject(EventsService);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** One picture as a data address, from where the user chooses; nothing when they leave it. */
  async takePicture(): Promise<string | undefined> {
    const source = await this.sheets.choose(this.texts.getValue('common.selectSource'), [
      { text: this.texts.getValue('common.camera'), value: 1 },
      { text: this.texts.getValue('common.photoLibrary'), value: 0 },
    ]);
    if (source === undefined) return undefined;
    // Coming back from the camera is no reason to bring the session up to date, nor from the question whether the app
    // may use it. Each return uses up what was published.
    this.events.publish('user:dependantAppOpened', true);
    if (source === 1 && !(await this.camera.askPermission())) {
      this.tellForbidden('the camera');
      return undefined;
    }
    this.events.publish('user:dependantAppOpened', true);
    return new Promise((resolve) =>
      this.camera.getCameraPicture(source, resolve, (error) => {
        if (isForbidden(error)) this.tellForbidden('your photos');
        resolve(undefined);
      }),
    );
  }

  private tellForbidden(what: string): void {
    this.ui.showAlert(`Please allow the app to use ${what} in your phone's settings.`);
  }
}
