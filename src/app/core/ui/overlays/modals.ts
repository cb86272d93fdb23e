import { inject, injectAsync, InjectionToken, Service, Type } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { BackKey } from '../../../platform/back-key';
import { SessionOverlays } from './session-overlays';

/** Loads a page when it is first needed: `() => import('./x.component').then((m) => m.XComponent)`. */
export type LazyPage = () => Promise<Type<unknown>>;

export interface BlockingModal<R> {
  /** Always resolves; with undefined if the modal could not be shown. */
  closed: Promise<R | undefined>;
  close(result?: R): Promise<void>;
}

/** Pages in a modal over the page in view. */
@Service()
export class Modals {
  private readonly controller = injectAsync(async () => {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    // Ionic has no provider for `ModalController`.
    return new InjectionToken('ModalController', { factory: () => new ModalController() });
  });
  private readonly backKey = inject(BackKey);
  private readonly overlays = inject(SessionOverlays);

  private lastCreated: Promise<unknown> = Promise.resolve();

  /** Resolves with the modal's result once it has closed. A sign-out closes it, as it would cover the sign-in page. */
  open<R>(page: LazyPage, inputs: object, cssClass?: string): Promise<R | undefined> {
    return this.overlays.show(() => this.create(page, inputs, { cssClass }));
  }

  /**
   * Opens a modal that neither the backdrop nor the back key closes. `close` also works while the modal is being
   * created. Without animation, it covers the screen at once.
   */
  openBlockingModal<R>(page: LazyPage, inputs: object = {}, cssClass?: string, animated = true): BlockingModal<R> {
    let modal: HTMLIonModalElement | undefined;
    let closedEarly: { result?: R } | undefined;

    const show = async (): Promise<R | undefined> => {
      const release = this.backKey.hold();
      try {
        modal = await this.create(page, inputs, { cssClass, animated, backdropDismiss: false });
        if (!closedEarly) return await shown<R>(modal);
        modal.remove();
        return closedEarly.result;
      } catch (error) {
        console.error('The modal could not be shown', error);
        modal?.remove();
        return undefined;
      } finally {
        release();
      }
    };

    const closed = show();
    const close = async (result?: R): Promise<void> => {
      if (modal) void modal.dismiss(result);
      else closedEarly ??= { result };
      await closed;
    };
    return { closed, close };
  }

  /** Whether a modal is open, such as the PIN at a door. Pages that open by themselves have to wait then. */
  isAnyOpen(): boolean {
    return !!openModals().length;
  }

  /** Whether the user may be answering something: also a question or a list of options, but not a mere message. */
  isAnythingAsked(): boolean {
    const lists = ':is(ion-action-sheet, ion-popover):not(.overlay-hidden)';
    const questions = 'ion-alert:not(.overlay-hidden) .alert-button + .alert-button';
    return this.isAnyOpen() || !!document.querySelector(`${lists}, ${questions}`);
  }

  async closeTop(): Promise<void> {
    await openModals().at(-1)?.dismiss();
  }

  /** Creates modals one after another, so that they are stacked in the order of the calls. */
  private create(page: LazyPage, inputs: object, options: Partial<ModalOptions>): Promise<HTMLIonModalElement> {
    const created = Promise.all([page(), this.controller(), this.lastCreated]).then(async ([component, controller]) =>
      nameByTitle(await controller.create({ ...options, component, componentProps: { ...inputs } })),
    );
    this.lastCreated = created.catch(() => undefined);
    return created;
  }
}

/** Names a modal for screen readers by its title or its field, which are known once its page is in it. */
function nameByTitle(modal: HTMLIonModalElement): HTMLIonModalElement {
  modal.addEventListener('willPresent', () => {
    const title = modal.querySelector('ion-title')?.textContent?.trim();
    const field = modal.querySelector('ion-searchbar')?.placeholder ?? modal.querySelector('ion-datetime')?.ariaLabel;
    const name = title || field || 'Message';
    modal.shadowRoot?.querySelector('[role=dialog]')?.setAttribute('aria-label', name);
  });
  return modal;
}

/** The open modals without the covers, which are closed by the code that shows them. */
const openModals = () =>
  [...document.querySelectorAll<HTMLIonModalElement>('ion-modal:not(.overlay-hidden)')].filter(
    ({ animated }) => animated,
  );

async function shown<R>(modal: HTMLIonModalElement): Promise<R | undefined> {
  const dismissed = modal.onDidDismiss<R>();
  await modal.present();
  return (await dismissed).data;
}
