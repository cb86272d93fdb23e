/*
 * Leads through the three questions one at a time, and saves the answers after the last. The
 * answers live in one signal, which the form edits in place and from which the current question is
 * picked by `index`. `goOn()` checks the current answer, then moves forward or saves; `goBack()`
 * moves back or leaves. Both run through the same `once`, so steps never overlap. The page needs
 * an account, which the page before hands over on entry.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { applyEach, form } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { showMessages } from '../../kit/field-message.directive';
import { onBackKey } from '../../kit/on-back-key';
import { TextRowComponent } from '../../kit/text-row/text-row.component';
import { withoutSwipes } from '../../kit/without-swipes';
import { YesNoComponent } from '../../kit/yes-no/yes-no.component';
import { RegisteringAccount } from '../registering-account';
import { agreementSteps, disclosureParts, disclosureRules, isDisclosed, newAgreements } from './agreement-steps';
import { AgreementsSaving } from './agreements-saving';

/** Where a representative discloses relationships between their company and a health system. */
@Component({
  selector: 'app-registration-agreements',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonList,
    L10nPipe,
    TextRowComponent,
    YesNoComponent,
  ],
  templateUrl: './registration-agreements.page.html',
  styleUrls: ['../../kit/steps.scss', './registration-agreements.page.scss'],
})
export class RegistrationAgreementsPage {
  private readonly saving = inject(AgreementsSaving);
  private readonly arrivals = inject(Arrivals);

  private readonly content = viewChild.required(IonContent);

  private readonly account = signal<RegisteringAccount | undefined>(undefined);
  protected readonly title = computed(() => this.account()?.customerCompanyName ?? '');
  private readonly agreements = signal(newAgreements());
  /**
   * The form writes to the signal above, so `agreements` holds the typed text without any copying.
   * The rules apply to each row of each question.
   */
  private readonly form = form(this.agreements, (agreements) =>
    applyEach(agreements, (agreement) => applyEach(agreement.disclosures, disclosureRules)),
  );
  protected readonly index = signal(0);
  /**
   * Safe to assert, because `goOn()` and `goBack()` keep the index between 0 and 2.
   */
  protected readonly step = computed(() => agreementSteps[this.index()]!);
  protected readonly agreement = computed(() => this.agreements()[this.index()]!);
  protected readonly disclosures = computed(() => this.form[this.index()]!.disclosures);
  protected readonly isLast = computed(() => this.index() === agreementSteps.length - 1);
  protected readonly animation = signal<'' | 'slide-out'>('');
  /** Whether the user tried to continue without an answer. */
  protected readonly isMissing = signal(false);
  /** Whether the user tried to continue without a complete disclosure. */
  protected readonly isUndisclosed = signal(false);
  protected readonly parts = disclosureParts;

  /**
   * Shared by both directions: a press of the back key during the pause before a step forward is
   * dropped instead of undoing it.
   */
  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Agreements');
    withoutSwipes();
    onBackKey(() => void this.goBack());
    whenEntered(() => this.enter());
  }

  /**
   * Replaces the current agreement by a copy, since a signal does not notice a change inside its
   * value. The disclosures are kept, so rows filled in after a yes are still there if the user
   * switches to no and back.
   */
  protected answer(answer: boolean): void {
    this.isMissing.set(false);
    this.agreements.update((agreements) =>
      agreements.map((agreement, index) => (index === this.index() ? { ...agreement, answer } : agreement)),
    );
  }

  protected async goOn(): Promise<void> {
    const { answer, disclosures } = this.agreement();
    // Compared with undefined, because a no is false and is a valid answer.
    this.isMissing.set(answer === undefined);
    if (answer === undefined) return;
    if (answer) {
      // Makes the messages of the fields visible, including those the user has not touched yet.
      showMessages(this.disclosures());
      // The form's own validity is not enough: three empty rows break none of its rules, but a yes
      // needs at least one disclosure.
      this.isUndisclosed.set(!isDisclosed(disclosures));
      // The message may be above the edge of the screen.
      if (this.isUndisclosed()) return this.content().scrollToTop();
    }
    await this.once(() => (this.isLast() ? this.save() : this.moveForward()));
  }

  /**
   * Goes to the previous question, or leaves the page from the first one. The back key leads here
   * too.
   */
  protected async goBack(): Promise<void> {
    await this.once(async () => {
      if (!this.index()) return this.leave();
      this.move(-1);
      // A second tap must not lead out of the page.
      await wait(300);
    });
  }

  /**
   * A handed-over account starts the questions from the beginning. Without one, a page that
   * already has an account keeps its answers and its position, and a page that has none cannot
   * save anything and leaves.
   */
  private enter(): void {
    const { selectedAccount } = this.arrivals.take<{ selectedAccount: RegisteringAccount }>() ?? {};
    if (selectedAccount) {
      this.account.set(selectedAccount);
      // Resets through the form and not the signal, so that the marks of touched fields go away
      // along with the old text.
      this.form().reset(newAgreements());
      this.index.set(0);
      this.isMissing.set(false);
      this.isUndisclosed.set(false);
    } else if (!this.account()) {
      this.leave();
    }
  }

  private async moveForward(): Promise<void> {
    // Runs inside `once`, so a second tap during this pause cannot skip a question.
    await wait(500);
    this.move(1);
  }

  /**
   * Does not check the range itself. The callers do: `goBack()` leaves at 0, and `goOn()` saves at
   * the last index instead of moving.
   */
  private move(step: 1 | -1): void {
    this.animation.set('slide-out');
    this.isMissing.set(false);
    this.index.update((index) => index + step);
  }

  private async save(): Promise<void> {
    const account = this.account();
    if (account) await this.saving.save(account, this.agreements());
  }

  private leave(): void {
    void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
  }
}
