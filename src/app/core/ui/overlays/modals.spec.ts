/*
 * Opens real Ionic modals in the test's document and closes them in the ways that `Modals` has to
 * handle: by the caller, by the page inside, by `closeTop`, by a sign-out, and before or while the
 * modal opens. The back key is a fake that counts the holds not yet released. After each test that
 * count has to be zero and the document free of modals, so a test has to close what it opens and
 * wait for it.
 */
import { Component, inject, input, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { BackKey } from '../../../platform/back-key';
import { LoginProfileService } from '../../profile/login-profile.service';
import { Modals } from './modals';

@Component({ selector: 'app-cover', template: '<p>{{ text() }}</p>' })
class CoverPage {
  readonly text = input('');
  readonly controller = inject(ModalController);
}
const cover = () => Promise.resolve(CoverPage);
const onScreen = () => document.querySelector('ion-modal:not(.overlay-hidden) p')?.textContent;

describe('a modal', () => {
  let modals: Modals;
  let holds: number;

  beforeEach(() => {
    holds = 0;
    const backKey = { hold: () => (holds++, () => holds--) };
    // `useSetInputAPI` makes Ionic set `text` through Angular's `setInput`. A plain assignment
    // would replace the signal, and the template could no longer call it.
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        { provide: BackKey, useValue: backKey },
      ],
    });
    modals = TestBed.inject(Modals);
  });
  afterEach(() => {
    expect(holds).toBe(0);
    expect(document.querySelectorAll('ion-modal')).toHaveLength(0);
  });

  it('that blocks stays open until it is closed, and blocks the back key meanwhile', async () => {
    const modal = modals.openBlockingModal<string>(cover, { text: 'Loading...' });
    await vi.waitFor(() => expect(onScreen()).toBe('Loading...'));
    // Ionic's backdrop lies in the modal's shadow root, out of reach of a query on the document.
    document.querySelector('ion-modal')!.shadowRoot!.querySelector('ion-backdrop')!.click();
    expect([onScreen(), holds]).toEqual(['Loading...', 1]);
    // Had the tap closed it, that would count, and there would be no result.
    await modal.close('done');
    expect(await modal.closed).toBe('done');
  });

  it('can be closed by its own page', async () => {
    const modal = modals.openBlockingModal<string>(cover, { text: 'Loading...' });
    await vi.waitFor(() => expect(onScreen()).toBe('Loading...'));
    await TestBed.inject(ModalController).dismiss('agreed');
    expect(await modal.closed).toBe('agreed');
  });

  it('never shows when it is closed before its page has loaded', async () => {
    let load!: (page: Type<unknown>) => void;
    const modal = modals.openBlockingModal<string>(() => new Promise((resolve) => (load = resolve)));
    // Awaiting this before the page loads would never end, as `close` waits for `closed`, which
    // waits for the page. Meanwhile `closedEarly` keeps the result.
    const gone = modal.close('early');
    load(CoverPage);
    await gone;
    expect(await modal.closed).toBe('early');
  });

  // The delays aim at different stages: an early `close` finds no modal yet and leaves its result
  // for `show`, a later one dismisses a modal that is opening or open.
  it.each([0, 5, 10, 20, 40, 80])('can be closed %i ms after it was opened', async (delay) => {
    const modal = modals.openBlockingModal<string>(cover);
    await new Promise((resolve) => setTimeout(resolve, delay));
    await modal.close('soon');
    expect(await modal.closed).toBe('soon');
  });

  it('is closed by `closeTop`, unless it is a cover', async () => {
    // The last argument turns the animation off, which is how `closeTop` tells a cover. It reads
    // the modal's own property, so the question below still counts although the config of the test
    // turns animations off too.
    const covering = modals.openBlockingModal(cover, { text: 'Loading...' }, undefined, false);
    await vi.waitFor(() => expect(onScreen()).toBe('Loading...'));
    await modals.closeTop();
    expect(onScreen()).toBe('Loading...');
    await covering.close();
    const question = modals.openBlockingModal(cover, { text: 'Agree?' });
    await vi.waitFor(() => expect(onScreen()).toBe('Agree?'));
    await modals.closeTop();
    await question.closed;
  });

  it('counts as closed when its page cannot be loaded', async () => {
    const modal = modals.openBlockingModal(() => Promise.reject(new Error('No page')));
    expect(await modal.closed).toBeUndefined();
    await modal.close();
  });

  it('closes on a sign-out, unless it blocks', async () => {
    const page = modals.open(cover, { text: 'Locations' });
    // Doesn't go through `SessionOverlays` as `open` does, so the sign-out leaves it open.
    const notice = modals.openBlockingModal(cover, { text: 'Update' });
    await vi.waitFor(() => expect(document.querySelectorAll('ion-modal.show-modal')).toHaveLength(2));
    TestBed.inject(LoginProfileService).endSession();
    expect(await page).toBeUndefined();
    expect(onScreen()).toBe('Update');
    await notice.close();
  });

  it('is on top of modals that were opened before, even if their pages load later', async () => {
    // Loads 30 ms later than the page of the upper modal, whose creation still waits for this one
    // through `lastCreated`.
    const slow = () => new Promise<Type<unknown>>((resolve) => setTimeout(() => resolve(CoverPage), 30));
    const [below, above] = [modals.openBlockingModal(slow, { text: 'Below' }), modals.openBlockingModal(cover)];
    await vi.waitFor(() => expect(document.querySelectorAll('ion-modal.show-modal')).toHaveLength(2));
    const depths = [...document.querySelectorAll<HTMLElement>('ion-modal')].map((modal) => Number(modal.style.zIndex));
    expect(document.querySelector('ion-modal p')!.textContent).toBe('Below');
    expect(depths[0]).toBeLessThan(depths[1]!);
    await Promise.all([above.close(), below.close()]);
  });
});
