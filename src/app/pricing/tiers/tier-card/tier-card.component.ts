import { Component, computed, inject, input } from '@angular/core';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { TierPlan } from '../../../session/registration/registration-status';
import { TierPlanIconMap } from '../tier-plan-icon-map';

/** Shows what a tier plan allows, and its price. Pages can add a button. */
@Component({
  selector: 'app-tier-card',
  imports: [L10nPipe],
  templateUrl: './tier-card.component.html',
  styleUrl: './tier-card.component.scss',
  host: { class: 'group', role: 'group', '[attr.aria-label]': 'tier().tierName', '[attr.aria-disabled]': 'disabled()' },
})
export class TierCardComponent {
  private readonly icons = inject(TierPlanIconMap);

  readonly tier = input.required<TierPlan>();
  /** Whether the card stands out from the others. */
  readonly recommended = input(false);
  readonly disabled = input(false);

  protected readonly icon = computed(() => {
    const iconName = this.icons.getTierPlanIconByTierSeq(this.tier().tierSeq);
    return this.icons.getTierPlanImageURL(iconName, 'small');
  });
  protected readonly isUnlimited = computed(() => this.tier().tierSeq === 4);
}
