import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { BackKey } from '../../platform/back-key';
import { RealtimeValue } from '../../platform/realtime-value';

/** What the operator says of the service. */
interface ServiceState {
  isMaintenance?: boolean;
  /** A page with a notice. */
  maintenanceUrl?: string;
}

/** Longer than this nobody waits to hear that the service is up. */
const PATIENCE = 5000;

/** Covers the app while the service is down, whenever that begins. */
@Service()
export class Maintenance {
  private readonly database = inject(RealtimeValue);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly backKey = inject(BackKey);

  private releaseBackKey: (() => void) | undefined;

  /** Listens from now on. Resolves when the app may start: the service is up, or nobody tells. */
  listen(): Promise<void> {
    // The canned replies are always there.
    if (MOCK) return Promise.resolve();
    return new Promise((mayStart) => {
      const impatience = setTimeout(mayStart, PATIENCE);
      this.database.watch<ServiceState>(environment.firebaseRealtimeDatabaseURL).subscribe((state) => {
        clearTimeout(impatience);
        if (state?.isMaintenance === true) {
          this.cover(state);
        } else {
          this.uncover();
          mayStart();
        }
      });
    });
  }

  private cover(state: ServiceState): void {
    this.covers.showMaintenancePopup(state);
    // Over the toolkit's own overlays, which listen at 100.
    this.releaseBackKey ??= this.backKey.hold(9999);
  }

  private uncover(): void {
    this.covers.hideMaintenancePopup();
    this.releaseBackKey?.();
    this.releaseBackKey = undefined;
  }
}
