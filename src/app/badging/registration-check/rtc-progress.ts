import { signal } from '@angular/core';
import { RtcJobStatus, RtcStep, rtcSteps } from './registration';

/** The percentage at which each step begins. */
const beginnings: Record<RtcStep, number> = { updateRiskProfile: 0, updateDocuments: 25, calcAlert: 65 };

/** The progress of a registration's update. The server only reports steps, so the percentage also grows by itself. */
export class RtcProgress {
  readonly step = signal<RtcStep | 'complianceCheckCompleted' | 'error'>('updateRiskProfile');
  readonly percentage = signal(1);
  private isPaused = false;

  /** Called once a second. */
  tick(): void {
    if (!this.isPaused) this.grow(1, 100);
  }

  /** Updates the progress from the server's status. */
  follow({ status, tasks }: RtcJobStatus): void {
    if (status === 'CREATED') {
      // The job has not started yet.
      this.isPaused = true;
      this.grow(2, 60);
    } else {
      const step = rtcSteps.find((_, index) => tasks?.[index]?.status === 'IN_PROGRESS');
      if (step) this.begin(step);
    }
  }

  begin(step: RtcStep): void {
    this.isPaused = false;
    this.step.set(step);
    this.percentage.update((percentage) => Math.max(percentage, beginnings[step]));
  }

  complete(): void {
    this.step.set('complianceCheckCompleted');
    this.percentage.set(100);
  }

  fail(): void {
    this.isPaused = true;
    this.step.set('error');
  }

  private grow(percent: number, most: number): void {
    this.percentage.update((percentage) => Math.max(percentage, Math.min(percentage + percent, most)));
  }
}
