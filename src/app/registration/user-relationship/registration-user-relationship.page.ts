/*
 * Leads a representative through the sections of questions about one health system and saves the
 * answers at the end. The draft holds the account and the answers; the sections are derived from
 * it, and an index picks the visible one. Going on checks the current section for open questions,
 * then moves to the next or, after the last, asks whether a payment is due before saving. If the
 * payment takes the user to other pages, the page picks up its draft on return and tries to save
 * again. Moves and saves share one guard, so they can't overlap.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close, helpCircleOutline, informationCircleOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { onBackKey } from '../../kit/on-back-key';
import { withoutSwipes } from '../../kit/without-swipes';
import { YesNoComponent } from '../../kit/yes-no/yes-no.component';
import { RegisteringAccount } from '../registering-account';
import { IncrementalPayment } from './incremental-payment';
import { openQuestions, Question, questionsOf, sectionsOf } from './relationship';
import { RelationshipDraft } from './relationship-draft';
import { RelationshipSaving } from './relationship-saving';

/**
 * What the previous page hands over, taken once on entering. A new account starts the page afresh;
 * the flag without an account means a return to the existing draft.
 */
interface Arrival {
  selectedAccount: RegisteringAccount;
  /** The representative is back from paying for their departments. */
  isIncrementalPaymentCompleted: boolean;
}

/**
 * The keys are the names of the sections and the values are the endings of text keys. Both kinds
 * of questions share one text.
 */
const information = {
  questions: 'isRiskQuesAvailableAlert',
  ownQuestions: 'isRiskQuesAvailableAlert',
  locations: 'isCustomerLocationsAvailAlert',
  departments: 'isDepartmentSummaryListAvailAlert',
};

/** Asks a representative about their relationship to a health system, one section after the other. */
@Component({
  selector: 'app-registration-user-relationship',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    YesNoComponent,
  ],
  providers: [RelationshipDraft],
  templateUrl: './registration-user-relationship.page.html',
  styleUrls: ['../../kit/steps.scss', '../check-rows.scss', './registration-user-relationship.page.scss'],
})
export class RegistrationUserRelationshipPage {
  /**
   * Provided by this component, so the answers last as long as this instance of the page. That is
   * what makes saving after a payment possible without asking again.
   */
  protected readonly draft = inject(RelationshipDraft);
  private readonly saving = inject(RelationshipSaving);
  private readonly payment = inject(IncrementalPayment);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  private readonly content = viewChild.required(IonContent);

  /**
   * Empty until the draft is loaded, which leaves section() undefined and makes finishing a
   * section do nothing. It is computed from the relationship, so the list can change with the
   * answers.
   */
  protected readonly sections = computed(() =>
    this.draft.status() === 'loaded' ? sectionsOf(this.draft.relationship()) : [],
  );
  protected readonly index = signal(0);
  protected readonly section = computed(() => this.sections()[this.index()]);
  /**
   * With three sections, this is true at index 2. With none, 0 is compared with -1, so an unloaded
   * page is never at its last section.
   */
  protected readonly isLast = computed(() => this.index() === this.sections().length - 1);
  protected readonly label = computed(() => {
    const isRegistration = this.draft.isRegistration();
    if (!this.isLast()) return this.texts.getValue(isRegistration ? 'common.continue' : 'common.next');
    return isRegistration ? this.texts.getValue('registration.label.saveContinue') : 'Update';
  });
  protected readonly animation = signal<'' | 'slide-in' | 'slide-out'>('');
  /** The ids of the questions that the user skipped. */
  protected readonly missing = signal<readonly Question['id'][]>([]);

  protected readonly questionsOf = questionsOf;
  /**
   * Shared by going on, going back and the save after a payment: while one of them runs, the
   * others have no effect.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ close, helpCircleOutline, informationCircleOutline });
    withoutSwipes();
    // The device's back key goes back one section, like the page's own way back, and doesn't leave
    // at once.
    onBackKey(() => void this.goBack());
    whenEntered(() => void this.enter());
  }

  protected answer(question: Question, answer: boolean, card: HTMLElement): void {
    this.draft.answer(question, answer);
    // Scrolls the next question to where this one was.
    void this.content().scrollByPoint(0, card.offsetHeight, 400);
  }

  protected async goOn(): Promise<void> {
    await this.once(() => this.finishSection());
  }

  /**
   * From index 2 this leads to index 1; from index 0 it leaves the page. Leaving returns nothing
   * to wait for, so a resolved promise takes its place.
   */
  protected async goBack(): Promise<void> {
    await this.once(() => (this.index() ? this.move(-1) : Promise.resolve(this.leave())));
  }

  protected leave(): void {
    void this.arrivals.open('/supplier-menu/accounts', { refreshPage: false }, 'root');
  }

  /**
   * While no section is known, the text about the questions is used.
   */
  protected showInformation(): void {
    const text = this.texts.getValue(`registration.errorMessage.${information[this.section() ?? 'questions']}`);
    this.ui.showBasicAlert(this.texts.getValue('documents.label.info'), text, this.texts.getValue('common.OK'));
  }

  /**
   * Runs on each entry, with several cases. A new account loads a new draft; no account at all
   * leads back to the accounts; a completed payment at the last section resumes saving. Otherwise,
   * for instance after a payment that was broken off, the page stays where it was.
   */
  private async enter(): Promise<void> {
    const { selectedAccount, isIncrementalPaymentCompleted } = this.arrivals.take<Arrival>() ?? {};
    if (selectedAccount) {
      // Clears the progress of an earlier account before the new one loads. An old index could lie
      // beyond the end of the new list.
      this.index.set(0);
      this.missing.set([]);
      this.animation.set('');
      await this.draft.open(selectedAccount);
      // Known only after the draft has opened, so the page view is reported after the wait.
      const screen = this.draft.isRegistration() ? 'Rep Risk Profile' : 'User Relationship';
      this.analytics.trackPageView(`Supplier/${screen}`);
    } else if (!this.draft.account()) {
      this.leave();
    } else if (isIncrementalPaymentCompleted && this.isLast()) {
      // Goes through the payment check again and doesn't rely on the flag alone: if an amount is
      // still due, nothing is saved.
      await this.once(() => this.save());
    }
  }

  private async finishSection(): Promise<void> {
    const section = this.section();
    if (!section) return;
    // Set on each attempt, so an earlier list of skipped questions is replaced, or emptied when
    // the section is complete.
    this.missing.set(openQuestions(this.draft.relationship(), section));
    if (this.missing().length) {
      await this.questions.tell(this.texts.getValue('registration.label.commonErrorInfoMessage'));
      // Waits until the message is closed, then shows the section from its start, so the user can
      // look for the skipped questions.
      await this.content().scrollToTop();
    } else if (this.isLast()) {
      await this.save();
    } else {
      await this.move(1);
    }
  }

  /** Taps do nothing until the section has slid in, so that the user can't skip one unseen. */
  private async move(step: 1 | -1): Promise<void> {
    this.animation.set(step > 0 ? 'slide-out' : 'slide-in');
    this.index.update((index) => index + step);
    void this.content().scrollToTop();
    // This holds back taps because goOn() and goBack() run move() inside the shared guard, which
    // opens again after these 300 ms.
    await wait(300);
  }

  /**
   * Both callers already hold the guard, so this method must not take it again. When the payment
   * check gives false, the draft stays untouched, and the user can try once more or come back
   * after paying.
   */
  private async save(): Promise<void> {
    const account = this.draft.account();
    if (!account) return;
    const relationship = this.draft.relationship();
    if (await this.payment.isNothingDue(account, relationship)) await this.saving.save(account, relationship);
  }
}
