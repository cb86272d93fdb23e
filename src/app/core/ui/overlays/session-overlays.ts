import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../../profile/login-profile.service';

type Overlay = HTMLIonModalElement | HTMLIonPopoverElement | HTMLIonActionSheetElement | HTMLIonAlertElement;

/** Overlays that belong to the user who has asked for them: the next one must neither see nor answer them. */
@Service()
export class SessionOverlays {
  private readonly profiles = inject(LoginProfileService);

  /** Brings an overlay on screen and resolves with its result; with nothing when the session ends before. */
  async show<R>(
    make: () => Promise<Overlay>,
    isOver: 'onWillDismiss' | 'onDidDismiss' = 'onDidDismiss',
  ): Promise<R | undefined> {
    const { signOuts } = this.profiles;
    const overlay = await make();
    if (signOuts !== this.profiles.signOuts) {
      overlay.remove();
      return undefined;
    }
    const closed = overlay[isOver]<R>();
    const end = this.profiles.sessionEnds.subscribe(() => void overlay.dismiss());
    // Not awaited: it may be closed while it is still on its way.
    void overlay.present();
    const { data } = await closed;
    end.unsubscribe();
    return data;
  }
}
