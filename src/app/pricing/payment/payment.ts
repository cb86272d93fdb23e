import { computed, inject, Service, signal } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Undisturbed } from '../../session/undisturbed';

/** What remains to be done after a purchase. */
export interface AfterPurchase {
  /** The id of the order, or of the package that was kept. */
  bought: string;
  /** The URL of the page where the buyer waits for the steps. */
  page: string;
  /** These run one after the other. Each resolves with false if it fails, after telling the buyer why. */
  steps: readonly (() => Promise<boolean>)[];
  /** Whether the card was charged. */
  isPaid: boolean;
  /** Called when all steps are done. */
  end: () => void;
}

/**
 * Runs one purchase at a time, and then the steps that follow it, even if the buyer leaves the page. If a step fails,
 * the others wait until the buyer continues from there, so that nothing is bought twice.
 */
@Service()
export class Payment {
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly undisturbed = inject(Undisturbed);

  /** What is left to do after the last purchase. */
  private readonly rest = signal<AfterPurchase | undefined>(undefined);
  /** Whether a step has failed. */
  private readonly isHeldUp = signal(false);
  /** What the buyer reads after a failed step. */
  readonly standing = computed(
    () => `${this.rest()?.isPaid ? 'Your payment was received, but your' : 'Your'} purchase is not complete yet.`,
  );
  private readonly once = singly();
  private release: (() => void) | undefined;

  constructor() {
    this.profiles.sessionEnds.subscribe(() => this.giveUp());
  }

  /** Whether this order or package was bought, but a later step has failed. */
  isUnfinished(bought: string | undefined): boolean {
    return !!bought && this.isHeldUp() && this.rest()?.bought === bought;
  }

  /** Resolves with undefined if another purchase is under way. */
  begin<T>(purchase: () => Promise<T>): Promise<T | undefined> {
    return this.once(async () => {
      this.release ??= this.undisturbed.hold();
      try {
        return await purchase();
      } finally {
        if (!this.rest()) this.giveUp();
      }
    });
  }

  /** Runs the steps that follow a purchase. Call it inside `begin`. */
  async finish(after: AfterPurchase): Promise<void> {
    this.rest.set(after);
    const isDone = await this.ui.whileLoading(() => this.takeSteps(after));
    const rest = this.rest();
    // The user was signed out meanwhile.
    if (!rest) return;
    this.isHeldUp.set(!isDone);
    if (isDone) {
      this.rest.set(undefined);
      rest.end();
    } else if (this.arrivals.url() !== rest.page) {
      if (await this.isWanted()) await this.finish(rest);
      else this.giveUp();
    }
  }

  /**
   * Asks a buyer who has left, or is about to, whether to complete the purchase. Resolves with undefined if they were
   * signed out instead.
   */
  isWanted(): Promise<boolean | undefined> {
    const header = this.texts.getValue('common.alert');
    const message =
      `${this.standing()} If you leave it like this, something that you bought may be missing.<br><br>` +
      'Do you want to complete it now?';
    return this.questions.ask({ header, message }, { 'common.no': false, 'common.yes': true });
  }

  /** Retries the step that has failed, and continues with those after it. */
  async goOn(): Promise<void> {
    const rest = this.rest();
    if (rest) await this.begin(() => this.finish(rest));
  }

  giveUp(): void {
    this.rest.set(undefined);
    this.isHeldUp.set(false);
    this.release?.();
    this.release = undefined;
  }

  private async takeSteps(after: AfterPurchase): Promise<boolean> {
    let { steps } = after;
    for (const step of steps) {
      if (!(await step()) || !this.rest()) return false;
      steps = steps.slice(1);
      this.rest.set({ ...after, steps });
    }
    return true;
  }
}
