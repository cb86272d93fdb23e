/*
 * Checks with Ionic's real overlays that the focus returns to the page's button after an action
 * sheet has opened while a loader was closing.
 */
import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { OverlayMarks } from './overlay-marks';

describe('OverlayMarks', () => {
  it('brings the focus back to the button of a sheet that came after a loader', async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
    // Creating the service is enough, as its constructor adds the listeners to the document.
    TestBed.inject(OverlayMarks);
    const button = document.body.appendChild(document.createElement('button'));
    button.focus();
    const loader = await TestBed.inject(LoadingController).create({});
    await loader.present();
    const sheet = await TestBed.inject(ActionSheetController).create({ buttons: ['Cancel'] });
    // Both run at once, so that the loader leaves while the sheet arrives.
    await Promise.all([sheet.present(), loader.dismiss()]);
    expect(document.activeElement).toBe(sheet);
    await sheet.dismiss();
    await vi.waitFor(() => expect(document.activeElement).toBe(button));
    button.remove();
  });
});
