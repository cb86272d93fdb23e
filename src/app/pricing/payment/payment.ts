import { computed, inject, Service, signal } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { Undisturbed } from '../../session/undisturbed';

/** What follows a purchase. */
export interface AfterPurchase {
  /** The order, or the package that was kept. */
  bought: string;
  /** Where the buyer waits for it. */
  page: string;
  /** One after the other. Each resolves with whether it is done; if not, the buyer has been told why. */
  steps: readonly (() => Promise<boolean>)[];
  /** The card was charged. */
  isPaid: boolean;
  /** Once all of them are. */
  end: () => void;
}

/**
 * Lets in one purchase at a time, and sees to what follows it, also when its page was left. A step that has failed holds
 * up the others until the buyer goes on from there: what they have bought isn't bought again.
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
  /** A step has failed. */
  private readonly isHeldUp = signal(false);
  /** What there is to say of it then. */
  readonly standing = computed(
    () => `${this.rest()?.isPaid ? 'Your payment was received, but your' : 'Your'} purchase is not complete yet.`,
  );
  private readonly once = singly();
  private release: (() => void) | undefined;

  constructor() {
    this.profiles.sessionEnds.subscribe(() => this.giveUp());
  }

  /** Whether it was bought, and something after it isn't done. */
  isUnfinished(bought: string | undefined): boolean {
    return !!bought && this.isHeldUp() && this.rest()?.bought === bought;
  }

  /** Resolves with nothing when another purchase is under way. */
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

  /** For a purchase that has begun, once it is made. */
  async finish(after: AfterPurchase): Promise<void> {
    this.rest.set(after);
    const isDone = await this.ui.whileLoading(() => this.takeSteps(after));
    const rest = this.rest();
    // Signed out meanwhile.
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

  /** Asks a buyer who has left, or is about to, whether to complete it. Nothing when they were signed out instead. */
  isWanted(): Promise<boolean | undefined> {
    const header = this.texts.getValue('common.alert');
    const message =
      `${this.standing()} If you leave it like this, something that you bought may be missing.<br><br>` +
      'Do you want to complete it now?';
    return this.questions.ask({ header, message }, { 'common.no': false, 'common.yes': true });
  }

  /** Takes up the step that has failed, and those after it. */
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
