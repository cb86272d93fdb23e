/*
 * Turns the codes in the tier detail into plan names and puts them, with the number of health
 * systems allowed, into two localized sentences.
 */
import { Component, computed, inject, input } from '@angular/core';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { TierManagementDetail } from '../downgrade';
import { TierPlanNameMap } from '../tier-plan-name-map';

/** Explains what a smaller plan means for the company. */
@Component({
  selector: 'app-downgrade-request-info-popover',
  imports: [L10nPipe],
  template: `
    <p class="ion-padding">
      <strong>{{ 'tierManagement.selectIdns.info.one' | l10n: plans() }}</strong>
      {{ 'tierManagement.selectIdns.info.two' | l10n: plans() }}
    </p>
  `,
  styles: `
    p {
      margin: 0;
      font-size: 0.9375rem;
      line-height: 1.45;
    }
  `,
})
export class DowngradeRequestInfoPopoverComponent {
  private readonly names = inject(TierPlanNameMap);

  readonly tierManagementDetail = input.required<TierManagementDetail>();

  /**
   * Recomputed when the input changes. The requested plan's name is passed under two keys,
   * `requestedPlan` and `requestedTierName`. A limit of 25 is passed on as 25, and an absent one
   * as 0.
   */
  protected readonly plans = computed(() => {
    const { tierCode, requestedTierCode, maxIDNCount } = this.tierManagementDetail();
    const requestedPlan = this.names.getTierPlanNameByTierCode(requestedTierCode);
    return {
      currentPlan: this.names.getTierPlanNameByTierCode(tierCode),
      requestedPlan,
      requestedTierName: requestedPlan,
      allowedMaxIdn: maxIDNCount ?? 0,
    };
  });
}
