/*
 * Loads the supervisor's record into a signal form, checks what is entered and saves a cleaned
 * copy. `entered` holds the texts in the boxes and `loaded` the stored ones; the difference
 * between them tells whether there is anything to save. Loading and saving both report to
 * analytics and leave their message in `result`. `isFrom` decides which messages are shown and
 * whether a save closes the form.
 */
import { Component, computed, effect, inject, input, OnInit, signal } from '@angular/core';
import { form, FormField, FormRoot, required, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { checkmarkCircle, closeCircle } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { CallFailure, failureDetail } from '../../core/http/failures';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { FieldMessageDirective, showMessages } from '../../kit/field-message.directive';
import { LeaveOnEnterDirective } from '../../kit/leave-on-enter.directive';
import { failureEvent, heldDetails, notFound, SupervisorInfo } from './supervisor-info';
import { atMost, plain, SupervisorInfoValidators } from './supervisor-info-validators';
import { SupervisorOrigin, SupervisorService } from './supervisor.service';

const { validateName, validateEmail, validatePhone } = SupervisorInfoValidators;

/** The rows of the form. Their texts are under "supervisorInfo.label". */
const fields = [
  { name: 'first_name', label: 'firstName', wrong: 'invalidFirstName', type: 'text', limit: 50, rule: validateName },
  { name: 'last_name', label: 'lastName', wrong: 'invalidLastName', type: 'text', limit: 50, rule: validateName },
  { name: 'email', label: 'email', wrong: 'invalidEmail', type: 'email', limit: 100, rule: validateEmail },
  { name: 'phone', label: 'phone', wrong: 'invalidPhone', type: 'tel', limit: 20, rule: validatePhone },
] as const;

/**
 * The start value of both `loaded` and `entered`, so an untouched form counts as unchanged.
 */
const nothing = { first_name: '', last_name: '', email: '', phone: '' };

/** The form for the supervisor's details. During sign-in it stays open until they are saved. */
@Component({
  selector: 'app-supervisor-info',
  imports: [
    FieldMessageDirective,
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    IonInput,
    IonItem,
    IonList,
    IonTitle,
    IonToolbar,
    L10nPipe,
    LeaveOnEnterDirective,
  ],
  templateUrl: './supervisor-info.component.html',
  styleUrl: './supervisor-info.component.scss',
})
export class SupervisorInfoComponent implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly supervisors = inject(SupervisorService);
  private readonly profiles = inject(LoginProfileService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  readonly isFrom = input<SupervisorOrigin>('profile');

  /**
   * The id of the stored record, kept outside the form and sent back with a save. It stays
   * undefined if no record was read.
   */
  private oid: string | undefined;
  /** The stored values. */
  private readonly loaded = signal(nothing);
  /**
   * The form's model: the fields write their raw texts here, with any extra spaces and invisible
   * marks.
   */
  private readonly entered = signal(nothing);
  /** The result of the last request, if the user should know it. */
  protected readonly result = signal<{ isSaved: boolean; text: string } | undefined>(undefined);

  /**
   * Submitting runs `save` only if all rules pass, and otherwise shows the messages. The length
   * and text rules accept an empty value, so an empty box gets just the error of `required`.
   */
  protected readonly supervisorForm = form(
    this.entered,
    (path) => {
      for (const { name, limit, rule } of fields) {
        required(path[name]);
        validate(path[name], atMost(limit));
        validate(path[name], rule);
      }
    },
    { submission: { action: () => this.save(), onInvalid: showMessages } },
  );
  /**
   * Compares the raw texts, so typing the stored value again makes the form unchanged.
   */
  protected readonly hasFormChanged = computed(() =>
    fields.some(({ name }) => this.entered()[name] !== this.loaded()[name]),
  );
  /**
   * Depends on the last result alone: a save enables the button, and a later refusal disables it
   * again.
   */
  protected readonly isContinueButtonDisabled = computed(() => !this.result()?.isSaved);

  protected readonly fields = fields;

  constructor() {
    addIcons({ checkmarkCircle, closeCircle });
    this.analytics.trackPageView('SupervisorInfo');
    // Closes after a sign-out, since the user could neither save the form nor close it any more.
    effect(() => {
      if (!this.profiles.getLoginUserProfile().userId) this.close();
    });
  }

  /**
   * The inputs are set by now, and `load` needs `isFrom`. It isn't awaited, so the user can type
   * before the answer arrives.
   */
  ngOnInit(): void {
    void this.load();
  }

  protected close(): void {
    void this.dialog.dismiss();
  }

  /**
   * Handles an answer and a refusal. After any other end the form stays as it is, without a
   * message.
   */
  private async load(): Promise<void> {
    this.track('Get_Supervisor_Info_Req', 'Get Supervisor Info Request', { userOid: this.userOid });
    const answer = await this.supervisors.getSupervisorInfo(this.userOid);
    if (answer.end === 'answered') {
      const held = heldDetails(answer.value);
      // One detail is enough: a record with just a first name gives true.
      const hasSupervisorInfo = Object.values(held).some(Boolean);
      const parameters = { ...answer.value, ...held, hasSupervisorInfo };
      this.track('Get_Supervisor_Info_Success', 'Get Supervisor Info Success', parameters);
      this.fill(answer.value);
    } else if (answer.end === 'refused') {
      const text = this.refused('Get_Supervisor_Info_Error', 'Get Supervisor Info Error', answer.failure);
      // A missing record is normal during sign-in, where the form is there to create it, so only
      // the profile page shows that message.
      if (this.isFrom() === 'profile' || text !== notFound) this.result.set({ isSaved: false, text });
    }
  }

  /**
   * Takes over a record, which may lack some details. If the user has typed 'Mary' before 'Dana'
   * arrives, 'Mary' stays in the box and 'Dana' goes to `loaded`, so the form counts as changed.
   */
  private fill(info: Partial<SupervisorInfo>): void {
    this.oid = info.oid;
    const loaded = {
      first_name: info.firstName || '',
      last_name: info.lastName || '',
      email: info.email || '',
      phone: info.workPhone || '',
    };
    this.loaded.set(loaded);
    for (const { name } of fields) {
      const field = this.supervisorForm[name]();
      // A late answer must not replace what the user has entered.
      if (!loaded[name] || field.dirty()) continue;
      field.value.set(loaded[name]);
      // Marks the value as edited, so that an error in it shows at once.
      field.markAsDirty();
    }
  }

  private async save(): Promise<void> {
    // Kept for the time after the request: whatever is typed meanwhile is not in it, and so still
    // counts as a change.
    const entered = this.entered();
    const info: SupervisorInfo = {
      oid: this.oid,
      firstName: singleSpaced(entered.first_name),
      lastName: singleSpaced(entered.last_name),
      workPhone: plain(entered.phone).trim(),
      email: plain(entered.email).trim(),
    };
    const answer = await this.supervisors.saveSupervisorInfo(info, this.userOid);
    if (answer.end === 'answered') {
      // Stores the texts as entered, not the cleaned ones in `info`. With the cleaned ones, a name
      // entered with an extra space would still count as changed after the save.
      this.loaded.set(entered);
      this.result.set({ isSaved: true, text: this.text('successMessage') });
      // In 'paidFlow' the form stays open with the success message, and the user leaves with
      // Continue.
      if (this.isFrom() !== 'paidFlow') this.close();
      // The form and its message are gone by now, so the profile page confirms the save with a
      // toast.
      if (this.isFrom() === 'profile') {
        this.ui.showToast({ message: this.text('savedSuccessfully'), duration: 1000, color: 'dark', position: 'top' });
      }
    } else {
      // Only a refusal can carry a message from the server. The other ends, such as 'offline', get
      // the general text.
      const text =
        answer.end === 'refused'
          ? this.refused('Supervisor_Save_Error', 'Supervisor Save Error', answer.failure)
          : this.text('errorMessage');
      this.result.set({ isSaved: false, text });
    }
  }

  /** Reports a refusal to analytics, and returns the message for the user. */
  private refused(event: string, action: string, failure: CallFailure): string {
    const text = failureDetail(failure) || this.text('errorMessage');
    this.track(event, action, failureEvent(failure, text));
    return text;
  }

  /**
   * Read anew for each request. It is an empty string if the profile has no `oid`.
   */
  private get userOid(): string {
    return this.profiles.getLoginUserProfile().oid ?? '';
  }

  private text(name: string): string {
    return this.texts.getValue(`supervisorInfo.label.${name}`);
  }

  /**
   * `action` comes last, so a parameter of the same name can't replace it.
   */
  private track(event: string, action: string, parameters: object): void {
    this.analytics.trackRequestEvent(event, { ...parameters, action });
  }
}

/**
 * `plain` has to come first, because `trim` doesn't remove invisible marks: a zero-width space
 * after ' Mary  Ann ' would protect the space before it. The result is 'Mary Ann'.
 */
const singleSpaced = (name: string) => plain(name).trim().replace(/\s+/g, ' ');
