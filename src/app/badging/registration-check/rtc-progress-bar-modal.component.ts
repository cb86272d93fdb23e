import { Component, computed, inject, input, OnDestroy } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { RtcStep } from './registration';
import { RtcProgress } from './rtc-progress';

/** Shows the progress while a registration is updated. The user can close it only after a failure. */
@Component({
  selector: 'app-rtc-progress-bar-modal',
  imports: [IonButton, IonHeader, IonProgressBar, IonTitle, IonToolbar, L10nPipe],
  templateUrl: './rtc-progress-bar-modal.component.html',
  styleUrl: './rtc-progress-bar-modal.component.scss',
})
export class RtcProgressBarModalComponent implements OnDestroy {
  private readonly dialog = inject(IonModalToken);
  private readonly texts = inject(LocalizationService);

  readonly progress = input.required<RtcProgress>();
  /** What is added to the registration, like "location". Empty if it is neither a location nor a department. */
  readonly mismatch = input.required<string>();
  /** The service's own messages for the steps. */
  readonly messages = input<Partial<Record<RtcStep, string>>>({});
  /** The number of earlier attempts. */
  readonly retryAttempt = input(0);

  protected readonly hasFailed = computed(() => this.progress().step() === 'error');
  protected readonly message = computed(() => {
    const step = this.progress().step();
    const text = (name: string) =>
      this.texts.getValue(`rtcProgressbar.${name}.message`, { mismatch_value: this.mismatch() });
    if (step === 'complianceCheckCompleted') return text('complianceCheck');
    if (step === 'error') return text(this.retryAttempt() > 2 ? 'rrpRetryAttempt' : 'error');
    return this.messages()[step] || text(this.mismatch() ? step : 'default');
  });

  private readonly timer = setInterval(() => this.progress().tick(), 1000);

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  protected close(): void {
    void this.dialog.dismiss();
  }
}
