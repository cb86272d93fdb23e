import { signal } from '@angular/core';
import { RtcJobStatus, RtcStep, rtcSteps } from './registration';

/** From how many percent on a step is under way. */
const beginnings: Record<RtcStep, number> = { updateRiskProfile: 0, updateDocuments: 25, calcAlert: 65 };

/** How far the update of a registration is. Nobody knows exactly, so it creeps on by itself. */
export class RtcProgress {
  readonly step = signal<RtcStep | 'complianceCheckCompleted' | 'error'>('updateRiskProfile');
  readonly percentage = signal(1);
  private isPaused = false;

  /** Once a second. */
  tick(): void {
    if (!this.isPaused) this.grow(1, 100);
  }

  /** Shows what the server says it is doing. */
  follow({ status, tasks = [] }: RtcJobStatus): void {
    if (status === 'CREATED') {
      // The job still waits for its turn.
      this.isPaused = true;
      this.grow(2, 60);
    } else {
      const step = rtcSteps.find((_, index) => tasks[index]?.status === 'IN_PROGRESS');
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
