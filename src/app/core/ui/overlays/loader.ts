import { inject, Service } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import { BackKey } from '../../../platform/back-key';
import { LoginProfileService } from '../../profile/login-profile.service';
import { turns } from '../../time/turns';

/**
 * The app's one loader. All work that needs it shares it, and it stays open until the last piece is over. It also
 * closes when the session ends, so that a late answer doesn't keep the next user waiting.
 */
@Service()
export class Loader {
  private readonly controller = inject(LoadingController);
  private readonly backKey = inject(BackKey);

  private readonly work = new Set<object>();
  private shown: { loading: HTMLIonLoadingElement; releaseBackKey: () => void } | undefined;
  /** Opening and closing take some frames, so they run one after another. */
  private readonly turn = turns();

  constructor() {
    inject(LoginProfileService).sessionEnds.subscribe(() => {
      this.work.clear();
      this.hideSoon();
    });
  }

  /** Shows the loader until the returned function is called. If it is open already, it keeps its message. */
  join(message: string): () => void {
    const piece = {};
    this.work.add(piece);
    void this.turn(() => this.show(message));
    return () => {
      if (this.work.delete(piece)) this.hideSoon();
    };
  }

  private async show(message: string): Promise<void> {
    if (!this.work.size || this.shown) return;
    // Between the pages (99), which may open after the loader, and what opens above it (100).
    const releaseBackKey = this.backKey.hold(99.5);
    try {
      const loading = await this.controller.create({ message });
      this.shown = { loading, releaseBackKey };
      await loading.present();
    } catch (error) {
      console.error('The loader could not be shown', error);
      releaseBackKey();
      this.shown = undefined;
    }
  }

  /** Waits a moment, so that work that follows at once keeps the same loader. */
  private hideSoon(): void {
    setTimeout(() => void this.turn(() => this.hide()));
  }

  private async hide(): Promise<void> {
    if (this.work.size || !this.shown) return;
    const { loading, releaseBackKey } = this.shown;
    this.shown = undefined;
    releaseBackKey();
    await loading.dismiss();
  }
}
