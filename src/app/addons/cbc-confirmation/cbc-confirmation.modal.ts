/*
 * Loads the states to choose from, fills in those of an earlier registration, and closes with an
 * answer that tells the opener what comes next. The two chosen states are signals, from which
 * follow whether the SSN question is shown and whether the form is complete. With "no" as the
 * answer, the registration is saved here and the opener is told to refresh; otherwise
 * confirmationOf decides between an order and a payment. Cancelling closes the modal with no
 * answer at all.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { failureDetail, failureParams } from '../../core/http/failures';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { userInView } from '../../core/profile/user-in-view';
import { singly } from '../../core/time/turns';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackgroundCheckRegistrations } from '../../documents/background-checks/background-check-registrations';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { ChoiceGroupComponent } from '../../kit/choice-group/choice-group.component';
import { Pickers } from '../../kit/pickers';
import { ValueRowComponent } from '../../kit/value-row/value-row.component';
import { AddonSubscription } from '../../session/purchase/addon-subscriptions';
import { PricingService } from '../../session/purchase/pricing.service';
import { CbcConfirmation, confirmationOf, StateAttribute, stateOf } from './confirmation';

const answers: { value: 'yes' | 'no'; text: string }[] = [
  { value: 'yes', text: 'common.yes' },
  { value: 'no', text: 'common.no' },
];

/** Asks where the user lives and works before a background check is ordered. Abroad, they may have no SSN. */
@Component({
  selector: 'app-cbc-confirmation',
  imports: [
    BackToolbarComponent,
    ChoiceGroupComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonList,
    L10nPipe,
    ValueRowComponent,
  ],
  templateUrl: './cbc-confirmation.modal.html',
  styles: `
    h2 {
      margin: 24px 16px 4px;
      font-size: 1.0625rem;
      font-weight: 600;
    }
    p {
      margin: 0 16px;
      color: var(--ion-color-talmor-text-grey);
    }
    p:first-child {
      margin-top: 16px;
    }
    ion-footer {
      display: flex;
      gap: 12px;
    }
    ion-footer ion-button {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class CbcConfirmationModal {
  private readonly dialog = inject(IonModalToken);
  private readonly http = inject(HttpService);
  private readonly registrations = inject(BackgroundCheckRegistrations);
  private readonly pricing = inject(PricingService);
  private readonly pickers = inject(Pickers);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  readonly featureStatus = input<string>();
  /**
   * May be a number or a text, depending on where the earlier registration came from. stateOf
   * compares both as text, so 33 and '33' find the same state.
   */
  readonly sorRefId = input<AddonSubscription['sorRefId']>();
  readonly sopRefId = input<AddonSubscription['sopRefId']>();
  readonly intlRep = input<boolean>();
  readonly attributeVersions = input<AddonSubscription['attributeVersions']>();
  readonly bgoCbcSlotAvailability = input<boolean>();

  private readonly profile = userInView();
  /**
   * Stays empty until a load succeeds, which choose() takes as the sign to load again.
   */
  private readonly stateAttributes = signal<readonly StateAttribute[]>([]);
  /**
   * The refId of this state is sent as sopRefId, that of the state of residence as sorRefId.
   * Swapping them would go unnoticed by the compiler, since both are plain texts.
   */
  protected readonly stateOfEmploymentAttribute = signal<StateAttribute | undefined>(undefined);
  protected readonly stateOfResidenceAttribute = signal<StateAttribute | undefined>(undefined);

  /**
   * One "International" among the two is enough. The state is recognized by its name, so the
   * comparison depends on the exact text that the server sends.
   */
  protected readonly showSSNQuestionSection = computed(() =>
    [this.stateOfEmploymentAttribute(), this.stateOfResidenceAttribute()].some((one) => one?.name === 'International'),
  );
  /** The answer is reset when the question appears or disappears. */
  protected readonly haveSSN = linkedSignal<boolean, 'yes' | 'no' | undefined>({
    source: this.showSSNQuestionSection,
    // Ignores the former answer, so every change of the source clears it. If the second state
    // becomes "International" as well, the source stays true and the answer is kept.
    computation: () => undefined,
  });
  /**
   * New York twice is complete without an answer. New York with "International" is complete only
   * after "yes" or "no".
   */
  protected readonly isComplete = computed(
    () =>
      !!this.stateOfEmploymentAttribute() &&
      !!this.stateOfResidenceAttribute() &&
      (!this.showSSNQuestionSection() || !!this.haveSSN()),
  );

  protected readonly answers = answers;
  private readonly once = singly();

  constructor() {
    closeOnMove();
    inject(AnalyticsService).trackPageView('CBC Confirmation');
    this.pricing.track('CBC_Confirmation_Landing', {});
    // The inputs have no values yet while the constructor runs. getStateAttributes() reads them
    // after its awaited request, and that order has to stay.
    void this.once(() => this.getStateAttributes());
  }

  protected async chooseStateOfEmployment(): Promise<void> {
    const state = await this.choose('cbc.empConfirmation.stateDropdown.label', this.stateOfEmploymentAttribute());
    // No state means that nothing was picked, and then the earlier choice stays.
    if (state) this.stateOfEmploymentAttribute.set(state);
  }

  protected async chooseStateOfResidence(): Promise<void> {
    const state = await this.choose('cbc.resConfirmation.stateDropdown.label', this.stateOfResidenceAttribute());
    if (state) this.stateOfResidenceAttribute.set(state);
  }

  /**
   * Just an explicit "no" counts as intlRep. If the question is hidden, haveSSN is undefined,
   * intlRep is false and the modal closes at once with the confirmation.
   */
  protected async confirm(): Promise<void> {
    const { sopRefId, sorRefId } = this.states();
    const intlRep = this.haveSSN() === 'no';
    this.pricing.track('cbc_confirm_continue_clk', { sopRefId, sorRefId, intlRep });
    if (intlRep) await this.once(() => this.endWithoutSsn());
    else this.dismissModal(this.confirmation());
  }

  protected cancel(): void {
    this.pricing.track('cbc_confirm_cancel_clk', {});
    this.dismissModal();
  }

  /**
   * Without an answer the opener learns that the user cancelled.
   */
  protected dismissModal(answer?: CbcConfirmation): void {
    void this.dialog.dismiss(answer);
  }

  /**
   * Loads the states and then fills in the form from the inputs. A refusal shows an alert, any
   * other end without an answer just returns, and in both cases the list stays empty.
   */
  private async getStateAttributes(): Promise<void> {
    const category = 'CBC Confirmation';
    this.pricing.track('Get_Attributes_Request', { category, action: 'CBC get attributes request' });
    const answer = await this.http.call(ServiceCatalogue.COMMON_CONFIG.GET_ATTRIBUTES, '');
    if (answer.end === 'refused') {
      const about = { ...failureParams(answer.failure), category, action: 'CBC get Attributes Failed' };
      this.pricing.track('Get_Attributes_Error', about);
      this.ui.showAlert(failureDetail(answer.failure), 'common.OK');
    }
    if (answer.end !== 'answered') return;
    this.pricing.track('Get_Attributes_Success', { category, action: 'CBC get attributes Success' });
    const states = listOf<StateAttribute>(answer.value);
    this.stateAttributes.set(states);
    // An id that is missing or not in the list gives undefined, so the user has to choose that
    // state.
    this.stateOfEmploymentAttribute.set(stateOf(states, this.sopRefId()));
    this.stateOfResidenceAttribute.set(stateOf(states, this.sorRefId()));
    // Has to come after both states are set. The question depends on them, and its appearance
    // would reset an answer set earlier. With sorRefId 99 for "International" and intlRep true,
    // the answer becomes "no"; with intlRep unset it becomes "yes".
    if (this.showSSNQuestionSection()) this.haveSSN.set(this.intlRep() ? 'no' : 'yes');
  }

  private choose(title: string, chosen: StateAttribute | undefined): Promise<StateAttribute | undefined> {
    return this.once(() =>
      this.pickers.pickRow(async () => {
        // Tries again if the states failed to load before.
        if (!this.stateAttributes().length) await this.getStateAttributes();
        const rows = this.stateAttributes();
        // Still nothing to choose from after the second try, so the picker gets no rows.
        if (!rows.length) return undefined;
        return { title: this.texts.getValue(title), rows, label: ({ name }) => name, chosen };
      }),
    );
  }

  /**
   * Turns states that are not chosen into empty texts. Only the state of residence adds its oid,
   * because confirmationOf compares that one with the states that cost extra: New York as
   * residence gives sorRefId '33' and sorAttributeOid 'A33'.
   */
  private states() {
    const { refId: sopRefId = '' } = this.stateOfEmploymentAttribute() ?? {};
    const { refId: sorRefId = '', oid: sorAttributeOid = '' } = this.stateOfResidenceAttribute() ?? {};
    return { sopRefId, sorRefId, sorAttributeOid };
  }

  /**
   * intlRep is fixed to false, because confirm() comes here only if the user did not answer "no".
   * A profile without the package flag counts as having no package.
   */
  private confirmation(): CbcConfirmation {
    const { oid: userOid, bgoCbcInDiamondPackage = false } = this.profile();
    const status = this.featureStatus();
    const attributes = { userOid, type: 'CBC' as const, status, ...this.states(), intlRep: false };
    const attributeVersions = this.attributeVersions();
    const bgoCbcSlotAvailability = this.bgoCbcSlotAvailability();
    return confirmationOf(attributes, { attributeVersions, bgoCbcSlotAvailability }, bgoCbcInDiamondPackage);
  }

  /** Saves on the server that the user has no SSN, because the check can't be made without one. */
  private async endWithoutSsn(): Promise<void> {
    const { oid: userOid, userId: email } = this.profile();
    const { sopRefId, sorRefId } = this.states();
    const registration = { userOid, type: 'CBC' as const, sopRefId, sorRefId, intlRep: true, email };
    const registrar = { serviceComponent: 'cbc-confirmation' };
    // A known status means that a registration exists and has to be updated, while an empty or
    // missing one leads to a new registration. If the save fails, the modal stays open with its
    // answers for another try.
    if (!(await this.registrations.save(registration, !!this.featureStatus(), registrar))) return;
    const question = {
      header: this.texts.getValue('common.alert'),
      message: this.texts.getValue('cbc.intlRep.alertMessage'),
    };
    // Waits for the user to close the message, since dismissing the modal first would let the
    // opener go on before it was read.
    await this.questions.ask(question, { 'common.continue': true });
    this.dismissModal({ refresh: true, status: 'CBC - Intl User Status saved' });
  }
}
