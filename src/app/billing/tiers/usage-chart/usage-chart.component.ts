import { Component, computed, input, output } from '@angular/core';
import { L10nPipe } from '../../../core/localization/l10n.pipe';

/** Shows how much of a plan's limit is used. The used part is a button that opens a list. */
@Component({
  selector: 'app-usage-chart',
  imports: [L10nPipe],
  template: `
    @let count = taken() + ' of ' + (allowed() ?? ('tierManagement.prepaid.unlimited' | l10n));
    <button type="button" [disabled]="!taken()" [attr.aria-label]="count + ', ' + list()" (click)="openList.emit()">
      @if (allowed() !== undefined) {
        <svg aria-hidden="true" viewBox="0 0 100 100">
          @if (available() > 0) {
            <circle class="available" cx="50" cy="50" r="42" />
          }
          @if (taken() > 0) {
            <circle class="occupied" cx="50" cy="50" r="42" pathLength="1" [style.--share]="share()" />
          }
        </svg>
      }
      <span>{{ count }}</span>
    </button>
  `,
  styleUrl: './usage-chart.component.scss',
})
export class UsageChartComponent {
  readonly taken = input.required({ transform: (taken: number | null) => taken ?? 0 });
  /** Undefined for a plan without a limit, which has no ring. */
  readonly allowed = input(undefined, { transform: (allowed: number | null | undefined) => allowed ?? undefined });
  /** The name of the list that the button opens. */
  readonly list = input.required<string>();

  readonly openList = output();

  /** Negative if the company is above its limit. */
  protected readonly available = computed(() => (this.allowed() ?? 0) - this.taken());
  protected readonly share = computed(() => this.taken() / (this.taken() + Math.max(0, this.available())));
}
