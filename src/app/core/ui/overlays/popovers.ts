import { inject, Service } from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController } from '@ionic/angular/popover-controller';
import { singly } from '../../time/turns';
import { LazyPage } from './modals';
import { SessionOverlays } from './session-overlays';

const tooltip: LazyPage = () =>
  import('../tooltip-popover/tooltip-popover.component').then((m) => m.TooltipPopoverComponent);

/**
 * Opens pages in a small frame beside the tapped element, one at a time. Imported on first use, as it brings Ionic's
 * popovers.
 */
@Service()
export class Popovers {
  private readonly controller = new PopoverController();
  private readonly overlays = inject(SessionOverlays);

  private readonly once = singly();

  /** Resolves with the popover's result when it has closed. */
  open<R>(page: LazyPage, tap: Event, inputs: object, cssClass?: string): Promise<R | undefined> {
    return this.once(() => this.overlays.show<R>(() => this.create(page, tap, inputs, { cssClass })));
  }

  /** Closes by itself after three seconds. */
  async openTooltip(tap: Event, inputs: object, side: PopoverOptions['side']): Promise<void> {
    let tooltipTimeOut: ReturnType<typeof setTimeout> | undefined;
    const make = async () => {
      const popover = await this.create(tooltip, tap, inputs, { side, dismissOnSelect: true, translucent: true });
      popover.addEventListener('ionPopoverDidPresent', () => {
        tooltipTimeOut = setTimeout(() => void popover.dismiss(), 3000);
      });
      return popover;
    };
    // The next one can open while this one still fades.
    await this.once(() => this.overlays.show(make, 'onWillDismiss'));
    clearTimeout(tooltipTimeOut);
  }

  async closeTop(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }

  private async create(page: LazyPage, event: Event, inputs: object, options: Partial<PopoverOptions>) {
    return this.controller.create({ ...options, event, component: await page(), componentProps: { ...inputs } });
  }
}
