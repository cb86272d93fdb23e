/*
 * Checks the order in which taking a picture announces exits from the app, asks for permission,
 * opens the camera and shows alerts. The fakes and the event subscriber append words to one list,
 * so a single string proves both the steps and their order. The second test covers errors reported
 * by the camera service, where the outcome depends on the error's message.
 */
import { TestBed } from '@angular/core/testing';
import { CameraService } from '../core/device/camera.service';
import { EventsService } from '../core/events/events.service';
import { ActionSheets } from '../core/ui/overlays/action-sheets';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { DocumentCapture } from './document-capture';

describe('DocumentCapture', () => {
  // In the expected text, "mark" is a published event, "question" the permission prompt and
  // "picture" the call for an image. The photo library skips the question but still gets two
  // marks, since both events are published whatever the source.
  it.each([
    ['the camera', 1, true, 'mark question mark picture'],
    [
      'a camera that the app may not use',
      1,
      false,
      "mark question Please allow the app to use the camera in your phone's settings.",
    ],
    ['the photo library', 0, true, 'mark mark picture'],
    [
      'a photo library that the app may not use',
      0,
      false,
      "mark mark picture Please allow the app to use your photos in your phone's settings.",
    ],
    ['neither', undefined, true, ''],
  ])('announces each exit from the app when the user chooses %s', async (_, source, isPermitted, expected) => {
    const steps: string[] = [];
    const camera: Partial<CameraService> = {
      // `push` returns the new length, which is at least 1, so this logs the step and still
      // resolves to `isPermitted`.
      askPermission: () => Promise.resolve(!!steps.push('question') && isPermitted),
      getCameraPicture: (_, onImage, onError) => {
        steps.push('picture');
        if (isPermitted) onImage?.('data:');
        else onError?.(new Error('User denied access to photos'));
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve(source) } },
        { provide: CameraService, useValue: camera },
        { provide: UiHelperService, useValue: { showAlert: (message: string) => steps.push(message) } },
      ],
    });
    TestBed.inject(EventsService).subscribe('user:dependantAppOpened', () => steps.push('mark'));
    const picture = await TestBed.inject(DocumentCapture).takePicture();
    // Only the rows that end with "picture" yield an image; a refusal ends with the alert's text,
    // and no choice leaves the list empty.
    expect([steps.join(' '), picture]).toEqual([expected, expected.endsWith('picture') ? 'data:' : undefined]);
  });

  it.each([
    ['User cancelled photos app', []],
    ['Unable to process image', ['Something went wrong']],
  ])('tells the user about a failure, but not about their own choice: %s', async (reason, told) => {
    const said: string[] = [];
    // The default parameter makes an alert without a message visible in the list.
    const showAlert = (message = 'Something went wrong') => said.push(message);
    const getCameraPicture: CameraService['getCameraPicture'] = (_, __, onError) => onError?.(new Error(reason));
    TestBed.configureTestingModule({
      providers: [
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve(0) } },
        { provide: CameraService, useValue: { getCameraPicture } },
        { provide: UiHelperService, useValue: { showAlert } },
      ],
    });
    // The promise has to resolve after an error too, or this await would never finish.
    expect(await TestBed.inject(DocumentCapture).takePicture()).toBeUndefined();
    expect(said).toEqual(told);
  });
});
