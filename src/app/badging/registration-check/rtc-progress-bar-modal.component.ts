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

/** Shows how far the update of a registration is. The user can close it only when that has failed. */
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
  /** What is added to the registration; empty when it is neither location nor department. */
  readonly mismatch = input.required<string>();
  /** The service's own words. */
  readonly messages = input<Partial<Record<RtcStep, string>>>({});
  /** How often this has been tried before. */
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
