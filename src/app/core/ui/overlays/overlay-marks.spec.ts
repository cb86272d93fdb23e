/*
 * Puts a loader over a focused button before each test, then combines its closing with other
 * overlays or page changes, and checks where the focus lands or what screen readers can find.
 * `OverlayMarks` works through listeners on the document, so the tests drive it with real Ionic
 * overlays and hand-made page events. It returns the focus in a timeout after an overlay has
 * closed, so the tests wait for that.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Modals } from './modals';
import { OverlayMarks } from './overlay-marks';

@Component({ template: '<button>Close</button>' })
class DialogPage {}

describe('OverlayMarks', () => {
  let button: HTMLElement;
  let loader: HTMLIonLoadingElement;

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
    // Has to exist before the button gets the focus, as its `focusin` listener records the button
    // as the control used last.
    TestBed.inject(OverlayMarks);
    button = document.body.appendChild(document.createElement('button'));
    button.focus();
    loader = await TestBed.inject(LoadingController).create({});
    await loader.present();
  });
  afterEach(() => button.remove());

  it('returns the focus to the button that opened a sheet after a loader', async () => {
    const sheet = await TestBed.inject(ActionSheetController).create({ buttons: ['Cancel'] });
    await Promise.all([sheet.present(), loader.dismiss()]);
    expect(document.activeElement).toBe(sheet);
    await sheet.dismiss();
    await vi.waitFor(() => expect(document.activeElement).toBe(button));
  });

  it('moves the focus to the title if the button has gone meanwhile', async () => {
    const title = document.body.appendChild(document.createElement('h1'));
    // A removed element can't take the focus, so `returnFocus` falls back to the title.
    button.remove();
    await loader.dismiss();
    await vi.waitFor(() => expect(document.activeElement).toBe(title));
    title.remove();
  });

  it('moves the focus to the title of a page that has opened under a loader', async () => {
    const page = document.body.appendChild(document.createElement('main'));
    const title = page.appendChild(document.createElement('h1'));
    page.dispatchEvent(new Event('ionViewDidEnter'));
    // The button plays the page that was left. Focus on it no longer counts, even if the closing
    // loader gives it back, so the title gets it.
    button.dispatchEvent(new Event('ionViewDidLeave'));
    await loader.dismiss();
    await vi.waitFor(() => expect(document.activeElement).toBe(title));
    page.remove();
  });

  it('lets screen readers find a loader that lies above a modal, even if the modal has opened later', async () => {
    const closed = TestBed.inject(Modals).open(() => Promise.resolve(DialogPage), {});
    const modal = await vi.waitFor(() => document.querySelector<HTMLIonModalElement>('.show-modal') ?? expect.fail());
    // The loader has the higher z-index, so it is still the topmost after sorting and gets no
    // `aria-hidden`.
    expect(loader.ariaHidden).toBeNull();
    await loader.dismiss();
    await modal.dismiss();
    await closed;
  });

  it('returns the focus to the button that opened a modal after a loader', async () => {
    const closed = TestBed.inject(Modals).open(() => Promise.resolve(DialogPage), {});
    const close = await vi.waitFor(() => document.querySelector<HTMLElement>('.show-modal button') ?? expect.fail());
    await loader.dismiss();
    // This becomes the control used last, so the way back to the button is what was recorded when
    // the modal opened.
    close.focus();
    await close.closest('ion-modal')!.dismiss();
    await closed;
    await vi.waitFor(() => expect(document.activeElement).toBe(button));
  });
});
