import { Service } from '@angular/core';
import type { PopoverOptions } from '@ionic/angular';
import { PopoverController } from '@ionic/angular/popover-controller';
import { LazyPage, shown } from './modals';

const tooltip: LazyPage = () =>
  import('./tooltip-popover/tooltip-popover.component').then((m) => m.TooltipPopoverComponent);

/** Pages in a small frame beside what was tapped. Loaded with the first of them, as it brings Ionic's popovers. */
@Service()
export class Popovers {
  private readonly controller = new PopoverController();

  /** Resolves with the popover's result when it has closed. */
  async open<R>(page: LazyPage, tap: Event, inputs: object, cssClass?: string): Promise<R | undefined> {
    return shown<R>(await this.create(page, tap, inputs, { cssClass }));
  }

  /** Closes by itself after three seconds. */
  async openTooltip(tap: Event, inputs: object, side: PopoverOptions['side']): Promise<void> {
    const popover = await this.create(tooltip, tap, inputs, { side, dismissOnSelect: true, translucent: true });
    let tooltipTimeOut: ReturnType<typeof setTimeout> | undefined;
    popover.addEventListener('ionPopoverDidPresent', () => {
      tooltipTimeOut = setTimeout(() => void popover.dismiss(), 3000);
    });
    await shown(popover);
    clearTimeout(tooltipTimeOut);
  }

  async closeTop(): Promise<void> {
    await (await this.controller.getTop())?.dismiss();
  }

  private async create(page: LazyPage, event: Event, inputs: object, options: Partial<PopoverOptions>) {
    return this.controller.create({ ...options, event, component: await page(), componentProps: { ...inputs } });
  }
}
