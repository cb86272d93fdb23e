/*
 * Shows a yes/no row for each question of the questionnaire that arrived with the navigation, and
 * passes the answers on once none is missing. The title and the questions are computed from the
 * arrival, so a new one replaces the whole form. The answers are kept apart from it, by question
 * id, and have to be reset with it. Without any questionnaire to show, the page leaves by itself.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { withoutTags } from '../../core/localization/without-tags';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { YesNoComponent } from '../../kit/yes-no/yes-no.component';
import { QuestionnaireArrival } from '../../session/registration/coupon-config';
import { NonTraditionalAnswers } from './non-traditional-answers';

/** Asks a representative the questions that decide whether their company gets a discount. */
@Component({
  selector: 'app-questionnaires',
  imports: [BackToolbarComponent, IonButton, IonContent, IonFooter, L10nPipe, YesNoComponent],
  template: `
    <app-back-toolbar [title]="title()" [defaultHref]="home" />
    <ion-content>
      @for (question of questions(); track question.questionId) {
        <app-yes-no
          [question]="question.question"
          [answer]="answers()[question.questionId]"
          [isMissing]="isChecked() && answers()[question.questionId] === undefined"
          (answered)="answer(question.questionId, $event)"
        />
      }
    </ion-content>
    <ion-footer>
      <ion-button expand="block" (click)="saveAnswers()">{{ 'common.submit' | l10n }}</ion-button>
    </ion-footer>
  `,
})
export class QuestionnairesComponent {
  private readonly saving = inject(NonTraditionalAnswers);
  private readonly arrivals = inject(Arrivals);

  /**
   * Undefined until a questionnaire has arrived. It is kept when the page is entered again without
   * a new one, so the answers given so far remain.
   */
  private readonly arrival = signal<QuestionnaireArrival | undefined>(undefined);
  protected readonly title = computed(() => withoutTags(this.arrival()?.nonTraditionalConfiguration.companyName));
  protected readonly questions = computed(() => this.arrival()?.nonTraditionalConfiguration.questions ?? []);
  /** The answers by question id. */
  protected readonly answers = signal<Readonly<Record<string, boolean>>>({});
  /** Whether missing answers are marked, which begins when the user submits. */
  protected readonly isChecked = signal(false);

  protected readonly home = '/unpaid-supplier-welcome-page';
  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Non-Traditional/Questionnaires');
    whenEntered(() => void this.enter());
  }

  protected answer(questionId: string, answer: boolean): void {
    // Makes a new object, because a signal compares by identity: changing the old object in place
    // would not update the rows.
    this.answers.update((answers) => ({ ...answers, [questionId]: answer }));
  }

  protected async saveAnswers(): Promise<void> {
    const arrival = this.arrival();
    // Set before the check below, so that the missing answers are marked although nothing is sent.
    this.isChecked.set(true);
    // Compares with undefined because false is a valid answer: { A: false } is complete if A is
    // the only question.
    if (!arrival || this.questions().some(({ questionId }) => this.answers()[questionId] === undefined)) return;
    await this.once(() => this.saving.save(arrival, this.answers()));
  }

  private async enter(): Promise<void> {
    const arrival = this.arrivals.take<QuestionnaireArrival>();
    // An arrival without a questionnaire is treated like none.
    if (arrival?.nonTraditionalConfiguration) {
      this.arrival.set(arrival as QuestionnaireArrival);
      // The ids of an earlier questionnaire could recur in this one, and its answers would then
      // show as already given.
      this.answers.set({});
      this.isChecked.set(false);
    } else if (!this.arrival() && !(await this.arrivals.back())) {
      // Reached only if there is neither a questionnaire to show nor a page to go back to.
      await this.arrivals.open(this.home, undefined, 'root');
    }
  }
}
