/*
 * Draws one service package from the inputs that a page gives it: the card, a price and the state
 * of the contract. Stripe, renewal date and availability are computed from the card, so they
 * follow when it changes. Two taps lead further, to the modal with the courses and to the warning
 * about the contract, and both share one guard.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmark, warning } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { usDate } from '../../../core/time/date-formats';
import { singly } from '../../../core/time/turns';
import { LazyPage, Modals } from '../../../core/ui/overlays/modals';
import { Questions } from '../../../core/ui/overlays/questions';
import { CardFeature, isOffered, PackageCard } from '../package-cards';

/**
 * Imported on demand, so the code of the modal isn't loaded until someone opens the courses.
 */
const coursesPage: LazyPage = () =>
  import('../courses-list-popover/courses-list-popover.component').then((m) => m.CoursesListPopoverComponent);

const stripes: Record<string, string> = { GLD: 'gold', PTM: 'platinum', DMD: 'diamond' };

/** A service package with its price and features. Pages can add buttons beside the name or at the end. */
@Component({
  selector: 'app-package-card',
  imports: [IonIcon, L10nPipe],
  templateUrl: './package-card.component.html',
  styleUrl: './package-card.component.scss',
  host: { role: 'group', '[attr.aria-label]': 'card().name', '[attr.aria-disabled]': '!isOffered()' },
})
export class PackageCardComponent {
  private readonly modals = inject(Modals);
  private readonly questions = inject(Questions);

  readonly card = input.required<PackageCard>();
  readonly price = input<number>();
  /** Whether the company's contract includes the package, or has exceeded its limit. */
  readonly contract = input<'included' | 'exceeded'>();

  protected readonly isOffered = computed(() => isOffered(this.card()));
  /**
   * GLD gives "package-header-color-gold"; a code without an entry ends in "default".
   */
  protected readonly stripe = computed(() => `package-header-color-${stripes[this.card().code] ?? 'default'}`);
  /**
   * Keeps the first ten characters, the day in an ISO date, so that a time after it plays no part.
   * A missing date becomes an empty text.
   */
  protected readonly renewalDate = computed(() => usDate(this.card().renewalDate?.slice(0, 10) ?? ''));

  /**
   * One guard for both, so quick taps can't stack the modal and the warning.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ checkmark, warning });
  }

  protected viewMoreCourses(feature: CardFeature): void {
    void this.once(() => this.modals.open(coursesPage, { feature }));
  }

  protected contractWarningAlert(): void {
    const message =
      'An overage limit in your corporate service package plan has been exceeded. You may proceed with Gold or ' +
      "purchase a service package. Please contact your company's credentialing administration for more information.";
    void this.once(() => this.questions.tell(message, { header: undefined, button: 'common.ok' }));
  }
}
