/*
 * Lets staff judge a representative whose PIN was looked up on the page before. On entry the page
 * takes over the PIN and the representative from the arrival, and goes back if it has no PIN at
 * all. A choice is held in a signal until the user saves it. After a successful save the page
 * returns to the PIN lookup, for a fail only when its message has been read.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { ChoiceGroupComponent } from '../../kit/choice-group/choice-group.component';
import { Checkpoint, CheckpointRepInfo } from '../checkpoint/checkpoint';

/** The records from the page that looks up the PIN. */
interface RepInfoArrival {
  digitalOTP: string;
  repInfo: CheckpointRepInfo;
}

/** Shows hospital staff the representative at their checkpoint, and saves whether the representative may pass. */
@Component({
  selector: 'app-rep-info',
  imports: [BackToolbarComponent, ChoiceGroupComponent, IonButton, IonContent, L10nPipe],
  templateUrl: './rep-info.component.html',
  styleUrl: './rep-info.component.scss',
})
export class RepInfoComponent {
  private readonly checkpoint = inject(Checkpoint);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  /**
   * Outlives a single entry, so the page can be entered again without new records and still save
   * for the same PIN.
   */
  private digitalOTP = '';
  protected readonly repInfo = signal<Partial<CheckpointRepInfo>>({});
  protected readonly checkpointStatus = signal<'PASS' | 'FAIL' | undefined>(undefined);
  protected readonly checkpointError = signal(false);
  protected readonly options = [
    { value: 'PASS', text: 'common.pass' },
    { value: 'FAIL', text: 'common.fail' },
  ] as const;

  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Provider/Checkpoint/Rep-Info');
    whenEntered(() => this.enter());
  }

  protected goToBack(): void {
    void this.arrivals.open('/provider-menu/scan-rep', undefined, 'back');
  }

  protected choose(status: 'PASS' | 'FAIL'): void {
    this.checkpointStatus.set(status);
    this.checkpointError.set(false);
  }

  protected async saveCheckpointStatus(): Promise<void> {
    const status = this.checkpointStatus();
    // Shows the error if nothing is chosen and clears it otherwise. Nothing is sent without a
    // status.
    this.checkpointError.set(!status);
    if (!status) return;
    await this.once(async () => {
      // Must be taken before the first wait, because it later tells whether the user is still on
      // the page where the save began.
      const isHere = this.arrivals.stay();
      if (!(await this.checkpoint.saveStatus(this.digitalOTP, status))) return;
      // The message for a fail comes before `isHere` is asked, so leaving while the message is
      // open also prevents the move back.
      if ((status === 'PASS' || (await this.tellFailed())) && isHere()) this.goToBack();
    });
  }

  private enter(): void {
    const arrival = this.arrivals.take<RepInfoArrival>();
    if (arrival?.digitalOTP) {
      this.digitalOTP = arrival.digitalOTP;
      this.repInfo.set(arrival.repInfo ?? {});
    } else if (!this.digitalOTP) {
      this.goToBack();
    }
  }

  /** Resolves with whether the user has read the message. */
  private tellFailed(): Promise<boolean> {
    const message = this.texts.getValue('repInfo.label.checkpointFailPopupMsg');
    return this.questions.tell(message, { backdropDismiss: true });
  }
}
