import { inject, Service } from '@angular/core';
import { LoginProfileService } from '../../profile/login-profile.service';

type Overlay = HTMLIonModalElement | HTMLIonPopoverElement | HTMLIonActionSheetElement | HTMLIonAlertElement;

/** Shows overlays that close with the session, so that the next user neither sees nor answers them. */
@Service()
export class SessionOverlays {
  private readonly profiles = inject(LoginProfileService);

  /** Shows an overlay and resolves with its result, or with undefined if the session ends first. */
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
    // Not awaited, because the overlay may be closed while it is still opening.
    void overlay.present();
    const { data } = await closed;
    end.unsubscribe();
    return data;
  }
}
