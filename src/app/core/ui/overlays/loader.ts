import { inject, Service } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import { BackKey } from '../../../platform/back-key';
import { LoginProfileService } from '../../profile/login-profile.service';
import { turns } from '../../time/turns';

/**
 * The one loader. It stays for as long as any work needs it, and whatever begins meanwhile shares it. When the session
 * ends it goes, and nobody's late answer keeps the next user waiting.
 */
@Service()
export class Loader {
  private readonly controller = inject(LoadingController);
  private readonly backKey = inject(BackKey);

  private readonly work = new Set<object>();
  private shown: { loading: HTMLIonLoadingElement; releaseBackKey: () => void } | undefined;
  /** It needs some frames to come and to go, and is asked for again meanwhile. */
  private readonly turn = turns();

  constructor() {
    inject(LoginProfileService).sessionEnds.subscribe(() => {
      this.work.clear();
      this.hideSoon();
    });
  }

  /** Shows it until the returned function is called. The message is that of whoever comes first. */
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
    const releaseBackKey = this.backKey.hold();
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

  /** What follows at once goes on under the same loader. */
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
