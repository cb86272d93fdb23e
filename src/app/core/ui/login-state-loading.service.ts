import { inject, Service } from '@angular/core';
import { AnalyticsService } from '../analytics/analytics.service';
import { loadingDuration } from '../analytics/loading-duration';
import { EventsService } from '../events/events.service';
import { MessageCode, messageModal } from '../messages/messages';
import { BlockingModal, LazyPage, Modals } from './overlays/modals';

const maintenancePage: LazyPage = () =>
  import('./maintenance-modal/maintenance-modal.component').then((m) => m.MaintenanceModalComponent);

/** Covers the app while it signs in or the service is down. Users can't close a cover, so its caller has to. */
@Service()
export class LoginStateLoadingService {
  private readonly modals = inject(Modals);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** Kept after closing, so that `hideLoginStateLoading` knows that there was a cover. */
  userProfileLoading: BlockingModal<void> | undefined;
  private isModalOpen = false;
  private loaderStartTime = 0;

  private maintenanceModal: BlockingModal<void> | undefined;
  private touchIdLoading: BlockingModal<void> | undefined;

  /** Whether the app is starting, signing in, or down. */
  get isBusy(): boolean {
    return this.isModalOpen || !!this.maintenanceModal;
  }

  showLoginStateLoading(): void {
    if (this.isModalOpen) return;
    this.isModalOpen = true;
    this.loaderStartTime = Date.now();
    this.userProfileLoading = this.cover('USER_PROFILE_LOADING', 'userProfile-modal-class');
    this.tellBusy();
  }

  hideLoginStateLoading(): void {
    if (!this.userProfileLoading) return;
    if (this.isModalOpen) {
      const duration = loadingDuration('initializeApp', this.loaderStartTime);
      this.analytics.trackRequestEvent('initialLoadingDuration', duration);
    }
    this.isModalOpen = false;
    void this.userProfileLoading.close();
    this.tellBusy();
  }

  /** While the notice is open, further calls change nothing, even with another address. */
  showMaintenancePopup({ maintenanceUrl = '' }: { maintenanceUrl?: string }): void {
    if (this.maintenanceModal) return;
    const inputs = { maintenanceUrl };
    this.maintenanceModal = this.modals.openBlockingModal(maintenancePage, inputs, 'userProfile-modal-class', false);
    this.tellBusy();
  }

  hideMaintenancePopup(): void {
    if (!this.maintenanceModal) return;
    void this.maintenanceModal.close();
    this.maintenanceModal = undefined;
    this.tellBusy();
  }

  /** Hides the login page behind the phone's prompt for the passcode. */
  showTouchIdLoading(): void {
    this.touchIdLoading ??= this.cover('TOUCH_ID_LOADING', 'touchId-modal-class');
  }

  hideTouchIdLoading(): void {
    void this.touchIdLoading?.close();
    this.touchIdLoading = undefined;
  }

  private cover(errorCode: MessageCode, cssClass: string): BlockingModal<void> {
    return this.modals.openBlockingModal(messageModal, { errorCode }, cssClass, false);
  }

  /** While the app is covered, returning to it starts nothing new. */
  private tellBusy(): void {
    this.events.publish('user:isFetchingUserProfileData', this.isBusy);
  }
}
