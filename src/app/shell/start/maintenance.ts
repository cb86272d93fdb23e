import { inject, Service } from '@angular/core';
import { environment } from '../../../environments/environment';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { BackKey } from '../../platform/back-key';
import { RealtimeValue } from '../../platform/realtime-value';

/** The state of the service, which its operator sets. */
interface ServiceState {
  isMaintenance?: boolean;
  /** The address of a page with a notice. */
  maintenanceUrl?: string;
}

/** Covers the app whenever the service is down. */
@Service()
export class Maintenance {
  private readonly database = inject(RealtimeValue);
  private readonly covers = inject(LoginStateLoadingService);
  private readonly backKey = inject(BackKey);

  private releaseBackKey: (() => void) | undefined;

  /** Starts to watch the service. Resolves when the app may start: if the service is up, or if there is no answer. */
  listen(): Promise<void> {
    // Canned replies are always available.
    if (MOCK) return Promise.resolve();
    return new Promise((mayStart) => {
      this.database.watch<ServiceState>(environment.firebaseRealtimeDatabaseURL).subscribe((state) => {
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
    // This is above Ionic's own overlays, which have a priority of 100.
    this.releaseBackKey ??= this.backKey.hold(9999);
  }

  private uncover(): void {
    this.covers.hideMaintenancePopup();
    this.releaseBackKey?.();
    this.releaseBackKey = undefined;
  }
}
