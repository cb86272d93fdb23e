import { inject, Service } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import type { LoadingOptions } from '@ionic/angular';
import { LoadingController } from '@ionic/angular/loading-controller';
import { filter, take } from 'rxjs';

export type LoaderOptions = LoadingOptions & { dismissOnPageChange?: boolean };

/**
 * The one loader: whoever asks for it while it is open shares it.
 * It needs some frames to come and to go, so the next one may be asked for while the last is still on its way.
 */
@Service()
export class Loader {
  private readonly controller = inject(LoadingController);
  private readonly router = inject(Router);

  loading: HTMLIonLoadingElement | undefined;
  isLoaderOpen = false;
  private requests = 0;
  private closings: ReturnType<typeof setTimeout>[] = [];

  async show({ dismissOnPageChange, ...options }: LoaderOptions, onClosed?: () => void): Promise<void> {
    // The last request's loader is about to go: this one needs its own time.
    if (this.closings.length) void this.hide();
    if (this.isLoaderOpen) return;
    this.isLoaderOpen = true;
    const request = ++this.requests;
    const isWanted = () => this.isLoaderOpen && request === this.requests;
    if (dismissOnPageChange) this.onPageChange(() => isWanted() && void this.hide());

    try {
      const loader = await this.controller.create({ ...options, duration: options.duration || 30_000 });
      void loader.onDidDismiss().then(() => {
        if (this.loading === loader) this.forget();
        onClosed?.();
      });
      if (isWanted()) this.loading = loader;
      await loader.present();
      if (!isWanted()) await loader.dismiss();
    } catch (error) {
      console.error('The loader could not be shown', error);
      if (isWanted()) this.forget();
    }
  }

  /** Also closes a loader that somebody else has opened; one that is not on screen yet closes when it is. */
  async hide(): Promise<void> {
    this.closings.forEach(clearTimeout);
    this.closings = [];
    const { loading } = this;
    this.forget();
    await (loading ?? (await this.controller.getTop()))?.dismiss();
  }

  /** Leaves alone a loader that is asked for until then. */
  hideLater(delay: number): void {
    this.closings.push(setTimeout(() => void this.hide(), delay));
  }

  private forget(): void {
    this.loading = undefined;
    this.isLoaderOpen = false;
  }

  private onPageChange(react: () => void): void {
    const start = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    start.pipe(take(1)).subscribe(react);
  }
}
