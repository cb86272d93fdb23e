import { inject, injectAsync, InjectionToken, Service, Type } from '@angular/core';
import type { ModalOptions } from '@ionic/angular';
import { BackKey } from '../../../platform/back-key';
import { SessionOverlays } from './session-overlays';

/** Loads a page when it is first needed: `() => import('./x.component').then((m) => m.XComponent)`. */
export type LazyPage = () => Promise<Type<unknown>>;

export interface BlockingModal<R> {
  /** Always resolves, with nothing if the modal could not be shown. */
  closed: Promise<R | undefined>;
  close(result?: R): Promise<void>;
}

/** Pages in a modal over the page in view. */
@Service()
export class Modals {
  private readonly controller = injectAsync(async () => {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    // Ionic gives it no provider of its own.
    return new InjectionToken('ModalController', { factory: () => new ModalController() });
  });
  private readonly backKey = inject(BackKey);
  private readonly overlays = inject(SessionOverlays);

  private lastCreated: Promise<unknown> = Promise.resolve();

  /** Resolves with the modal's result when it has closed. A sign-out closes it: it would cover the sign-in page. */
  open<R>(page: LazyPage, inputs: object, cssClass?: string): Promise<R | undefined> {
    return this.overlays.show(() => this.create(page, inputs, { cssClass }));
  }

  /**
   * A modal that neither the backdrop nor the back key closes. `close` also works while it is being created. Without
   * animation it covers the screen at once.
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

  /** Whether the user has one before them, such as the PIN at a door. What opens by itself has to wait then. */
  isAnyOpen(): boolean {
    return !!openModals().length;
  }

  async closeTop(): Promise<void> {
    await openModals().at(-1)?.dismiss();
  }

  /** One after another: modals lie upon each other in the order in which they were asked for. */
  private create(page: LazyPage, inputs: object, options: Partial<ModalOptions>): Promise<HTMLIonModalElement> {
    const created = Promise.all([page(), this.controller(), this.lastCreated]).then(async ([component, controller]) =>
      nameByTitle(await controller.create({ ...options, component, componentProps: { ...inputs } })),
    );
    this.lastCreated = created.catch(() => undefined);
    return created;
  }
}

/** A screen reader calls a modal by its title, or by what it is for, which is known once its page is in it. */
function nameByTitle(modal: HTMLIonModalElement): HTMLIonModalElement {
  modal.addEventListener('willPresent', () => {
    const title = modal.querySelector('ion-title')?.textContent?.trim();
    const field = modal.querySelector('ion-searchbar')?.placeholder ?? modal.querySelector('ion-datetime')?.ariaLabel;
    const name = title || field || 'Message';
    modal.shadowRoot?.querySelector('[role=dialog]')?.setAttribute('aria-label', name);
  });
  return modal;
}

/** Without the covers: whoever has shown one closes it. */
const openModals = () =>
  [...document.querySelectorAll<HTMLIonModalElement>('ion-modal:not(.overlay-hidden)')].filter(
    ({ animated }) => animated,
  );

async function shown<R>(modal: HTMLIonModalElement): Promise<R | undefined> {
  const dismissed = modal.onDidDismiss<R>();
  await modal.present();
  return (await dismissed).data;
}
