import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { alarmOutline, locationOutline, personOutline, refresh } from 'ionicons/icons';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { brightenScreen } from '../../kit/code-picture/brighten-screen';
import { CodePictureComponent } from '../../kit/code-picture/code-picture.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { CommonProvider } from '../../session/common-provider';
import { CheckpointPin } from '../issuing/checkpoint-pin';
import { StoredVisits } from '../stored/stored-visits';
import { TodayBadgeEntry } from '../today-card';
import { issuedAt, PIN_SECONDS } from '../visit-time';
import { countdown } from './countdown';

/** A modal with the PIN of a visit and its QR code, which a representative shows at the door until the PIN expires. */
@Component({
  selector: 'app-dynamic-pin',
  imports: [
    CodePictureComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    L10nPipe,
    ModalToolbarComponent,
    RefresherComponent,
  ],
  templateUrl: './dynamic-pin.page.html',
  styleUrls: ['../../kit/code-picture/code-page.scss', './dynamic-pin.page.scss'],
})
export class DynamicPinPage implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly visits = inject(StoredVisits);
  private readonly checkpoint = inject(CheckpointPin);
  private readonly common = inject(CommonProvider);

  readonly selectedAccount = input.required<TodayBadgeEntry>();

  protected readonly visit = computed(() => this.selectedAccount().dbObject);
  /** Whether the user gets a digital badge after passing the checkpoint. */
  protected readonly showDigitalBadge = computed(() => !this.selectedAccount().dynamicPin);
  protected readonly checkpointStatus = computed(() => this.visit().checkpointStatus === 1);
  protected readonly canRefresh = computed(() => this.checkpointStatus() && !this.showDigitalBadge());
  protected readonly isChecking = signal(false);
  protected readonly isBright = brightenScreen();

  private readonly secondsRemaining = signal(PIN_SECONDS);
  protected readonly left = computed(() => countdown(this.secondsRemaining()));
  private isTurnedAway = false;
  private readonly once = singly();

  constructor() {
    addIcons({ alarmOutline, locationOutline, personOutline, refresh });
    inject(EventsService).publish('user:dependantAppOpened', false);
    closeOnMove();
  }

  ngOnInit(): void {
    this.timerTick();
    if (this.canRefresh()) void this.verifyCheckpointStatus(false);
  }

  protected dismissDynamicPinModal(): void {
    // This closes the PIN and not the topmost modal, which may be a message.
    void this.dialog.dismiss();
  }

  protected async refreshPINStatus(): Promise<void> {
    await this.once(() => {
      this.isChecking.set(true);
      return this.verifyCheckpointStatus(true).finally(() => this.isChecking.set(false));
    });
  }

  protected async showBadge(): Promise<void> {
    if (await this.once(() => this.checkpoint.obtainBadge(this.visit()))) this.dismissDynamicPinModal();
  }

  /**
   * Closes the page if hospital staff have turned the user away. The page's own check and the user's may run at the
   * same time, but the reason is shown only once.
   */
  private async verifyCheckpointStatus(isAskedFor: boolean): Promise<void> {
    const reason = await this.checkpoint.verifyCheckpointStatusByOTP(this.visit(), isAskedFor);
    if (!reason || this.isTurnedAway) return;
    this.isTurnedAway = true;
    this.dismissDynamicPinModal();
    void this.common.badgeDeniedAlert(reason);
  }

  /** Reads the clock each time, as the app may have been asleep. Goes on after the page closes, to expire the PIN. */
  private timerTick(): void {
    const secondsRemaining = Math.floor((issuedAt(this.visit()) - Date.now()) / 1000) + PIN_SECONDS;
    this.secondsRemaining.set(Math.max(0, secondsRemaining));
    if (secondsRemaining > 1) setTimeout(() => this.timerTick(), 1000);
    else void this.finishTimer();
  }

  private async finishTimer(): Promise<void> {
    try {
      await this.visits.expirePin(this.visit());
    } catch (error) {
      console.error('Could not mark a PIN as expired', error);
    }
    this.dismissDynamicPinModal();
  }
}
