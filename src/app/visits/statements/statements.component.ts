/*
 * Takes a request for declarations from the arrivals, puts its statements in order and keeps one
 * index and one list of choices, from which the computed signals derive what the template shows.
 * Going forward requires a choice; going back doesn't, and from the first statement it opens the
 * accounts. Saving sends all answers through the request's own function. Each request taken is
 * ended by its leave function, either when another replaces it or when the page is destroyed.
 */
import { Component, computed, inject, OnDestroy, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { declarationParameters } from '../../badging/issuing/badge-form';
import { DeclarationsArrival } from '../../badging/issuing/badge-requests';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { onBackKey } from '../../kit/on-back-key';
import { withoutSwipes } from '../../kit/without-swipes';
import { YesNoComponent } from '../../kit/yes-no/yes-no.component';
import { declarationAnswers, statementsInOrder } from './statements-in-order';

/** How long it takes until the next statement appears, in milliseconds. */
const MOVE = 500;

/** Asks for the declarations that a facility requires before it issues a PIN or badge, one statement at a time. */
@Component({
  selector: 'app-statements',
  imports: [BackToolbarComponent, IonButton, IonContent, L10nPipe, YesNoComponent],
  templateUrl: './statements.component.html',
  styleUrl: '../../kit/steps.scss',
})
export class StatementsComponent implements OnDestroy {
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);

  private readonly arrival = signal<DeclarationsArrival | undefined>(undefined);
  private readonly statementsList = computed(() => statementsInOrder(this.arrival()?.declarationStatements ?? {}));
  private readonly questionIndex = signal(0);
  /**
   * Indexed like the ordered statements, with undefined for one not answered yet. Both must be
   * reset together, or old answers would belong to new statements.
   */
  private readonly choices = signal<readonly (boolean | undefined)[]>([]);

  /**
   * Undefined while there are no statements.
   */
  protected readonly statementDetails = computed(() => this.statementsList()[this.questionIndex()]);
  protected readonly statementIndex = computed(() => this.questionIndex() + 1);
  protected readonly statementCount = computed(() => this.statementsList().length);
  /**
   * True on the last statement, such as index 2 of three. Without statements it stays false, as 1
   * is not 0.
   */
  protected readonly showSaveButton = computed(() => this.statementIndex() === this.statementCount());
  protected readonly choice = computed(() => this.choices()[this.questionIndex()]);
  protected readonly isMissing = signal(false);
  protected readonly animationProperty = signal<'' | 'slide-in' | 'slide-out'>('');

  /**
   * Moving, saving and leaving share this one guard, so that a tap on one can't interfere with
   * another that is still running.
   */
  private readonly once = singly();

  constructor() {
    // Passed as a function, since the answer changes with each move and has to be read anew.
    this.analytics.trackPageView('Supplier/Badge-Declaration/Statements');
    // The first statement may be left, as that returns to the filled-in form.
    const hasBegun = () => this.questionIndex() > 0;
    withoutSwipes(hasBegun);
    onBackKey(() => void this.goToBack(), hasBegun);
    whenEntered(() => this.enter());
  }

  ngOnDestroy(): void {
    this.arrival()?.leave();
  }

  protected choose(choice: boolean): void {
    const index = this.questionIndex();
    // Copies the array first, because a signal that gets the same array back doesn't notify its
    // readers.
    this.choices.update((choices) => Object.assign([...choices], { [index]: choice }));
    this.isMissing.set(false);
  }

  protected async nextStatement(): Promise<void> {
    if (!this.validateQuestionDeclaration()) return;
    // The step into another section takes twice as long: from the last CUSTOMER statement to the
    // first DEPARTMENT one it is 1000 ms, otherwise 500.
    const isNewSection = this.statementsList()[this.questionIndex() + 1]?.isFirst;
    await this.move(1, isNewSection ? 2 * MOVE : MOVE);
  }

  protected async goToBack(): Promise<void> {
    if (this.questionIndex()) await this.move(-1, MOVE);
    else await this.once(() => Promise.resolve(this.leave()));
  }

  /** The code that requested the badge handles the result. After a failure, this page stays as it is. */
  protected async saveStatementAndContinue(): Promise<void> {
    // Read once, so that the answers go to the request they were given for.
    const arrival = this.arrival();
    // Checking the current statement is enough, as the earlier ones could only be passed with a
    // choice. A gap would otherwise be sent as "no".
    if (!arrival || !this.validateQuestionDeclaration()) return;
    const { digitalBadgeDetailId } = arrival;
    const answers = declarationAnswers(this.statementsList(), this.choices());
    await this.once(() => {
      this.analytics.trackRequestEvent(
        'Declaration_Response',
        declarationParameters({ digitalBadgeDetailId, answers }),
      );
      return arrival.declare({ digitalBadgeDetailId, answers });
    });
  }

  private enter(): void {
    // The cast adds undefined, since the page can also be entered with nothing waiting. In that
    // case a request already shown stays, with its index and choices.
    const arrival = this.arrivals.take<DeclarationsArrival>() as DeclarationsArrival | undefined;
    if (arrival) {
      // Another badge request may arrive while the statements of the last one are shown.
      this.arrival()?.leave();
      this.arrival.set(arrival);
      this.questionIndex.set(0);
      this.choices.set([]);
      this.analytics.trackRequestEvent('Declaration_BadgeID', { digitalBadgeDetailId: arrival.digitalBadgeDetailId });
    } else if (!this.arrival()) {
      this.leave();
    }
  }

  private validateQuestionDeclaration(): boolean {
    // Compared with undefined because "no" is stored as false and is a valid answer.
    this.isMissing.set(this.choice() === undefined);
    return !this.isMissing();
  }

  /** Taps do nothing until the next statement is shown. */
  private async move(step: 1 | -1, duration: number): Promise<void> {
    await this.once(async () => {
      // Emptied first so that the later value is a change even when two moves go the same way;
      // setting 'slide-out' over 'slide-out' would notify nobody.
      this.animationProperty.set('');
      await wait(duration);
      this.animationProperty.set(step > 0 ? 'slide-out' : 'slide-in');
      // Clears an alert that belongs to the statement being left, such as one raised just before
      // going back.
      this.isMissing.set(false);
      this.questionIndex.update((index) => index + step);
    });
  }

  private leave(): void {
    // Doesn't end the request here, as ngOnDestroy does that; doing both would call its leave
    // function twice.
    void this.arrivals.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
  }
}
