/*
 * Collects taps into an entry of four digits, then checks it against the stored passcode or, if
 * none is stored, asks for it twice and stores its hash. `userPasscode` decides between the two;
 * it is read once, on creation, and each entry waits for that read before it is judged.
 * `isJudging` blocks digits while an entry is handled. `isLeaving` is set before a final outcome
 * is written, so that success, failure and cancelling exclude each other. The modal is dismissed
 * only after the storage has been updated.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack, backspace, refresh } from 'ionicons/icons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { StorageService } from '../../core/storage/storage.service';
import { wait } from '../../core/time/wait';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { isPasscode, storedPasscode } from './passcode-hash';
import { PasscodeLock, PasscodeResult } from './passcode-lock';

const DIGITS = 4;
const MAX_ATTEMPTS = 5;

/** A modal with a keypad that asks for the passcode, or sets one if none is stored. `PasscodeLock` opens it. */
@Component({
  selector: 'app-passcode',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonTitle, IonToolbar, L10nPipe],
  templateUrl: './passcode.page.html',
  styleUrl: './passcode.page.scss',
})
export class PasscodePage {
  private readonly dialog = inject(IonModalToken);
  private readonly lock = inject(PasscodeLock);
  private readonly storage = inject(StorageService);
  private readonly ui = inject(UiHelperService);

  /** The passcode as it is stored, or '' if there is none. */
  protected readonly userPasscode = signal('');
  protected readonly enteredPasscode = signal('');
  protected readonly confirmPasscodeStep = signal(false);
  /**
   * Stays true when the user is sent back to the first step, to explain why, until a new first
   * entry is complete.
   */
  protected readonly confirmPasscodeError = signal(false);
  protected readonly passcodeWrong = signal(false);

  protected readonly pageTitle = computed(() => {
    if (this.userPasscode()) return 'common.enterPasscode';
    return this.confirmPasscodeStep() ? 'common.confirmPasscode' : 'common.setPasscode';
  });
  /**
   * With two digits entered, this gives true, true, false, false.
   */
  protected readonly circles = computed(() =>
    Array.from({ length: DIGITS }, (_, place) => place < this.enteredPasscode().length),
  );

  /**
   * Has to stand below `storage` and `userPasscode`, because fields are initialised from top to
   * bottom. The promise is kept so that early taps can wait for the read.
   */
  private readonly opened = this.passcodeInitialize();
  private setPasscodeValue = '';
  private passcodeAttempts = 0;
  /** True from the last digit until its result has been shown. */
  private isJudging = false;
  /** True when the result is final. Later taps, and checks that are still running, change nothing. */
  private isLeaving = false;

  constructor() {
    addIcons({ arrowBack, backspace, refresh });
  }

  protected async enteredDigit(digit: number): Promise<void> {
    if (this.isJudging || this.isLeaving) return;
    // The entry is fixed here. Deleting digits during the pause changes the circles, but not what
    // is judged.
    const entry = `${this.enteredPasscode()}${digit}`;
    this.enteredPasscode.set(entry);
    if (entry.length < DIGITS) return;

    // Set before the first `await`, so a fifth tap already finds it.
    this.isJudging = true;
    // Let the user see the last circle fill.
    await Promise.all([wait(100), this.opened]);
    if (this.userPasscode()) await this.checkPasscode(entry);
    else if (this.confirmPasscodeStep()) await this.confirmPasscode(entry);
    else this.askForConfirmation(entry);
    this.isJudging = false;
  }

  protected deleteDigit(): void {
    this.enteredPasscode.update((digits) => digits.slice(0, -1));
  }
  protected clearDigit(): void {
    this.enteredPasscode.set('');
  }

  /** A user who cancels has no lock afterwards. If there was one before, they also have to sign in again. */
  protected async closePasscodeModal(): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    // Whether a passcode was stored decides if the user is signed out, so the read must have
    // finished.
    await this.opened;
    if (this.userPasscode()) await this.lock.remove();
    else await this.store('');
    this.close('userDismiss');
  }

  private async passcodeInitialize(): Promise<void> {
    this.userPasscode.set((await this.storage.getItem<string>('user_passcode')) ?? '');
  }

  private askForConfirmation(entry: string): void {
    if (this.isLeaving) return;
    this.confirmPasscodeError.set(false);
    this.setPasscodeValue = entry;
    this.enteredPasscode.set('');
    this.confirmPasscodeStep.set(true);
    // Not awaited, so the keypad accepts the second entry at once.
    void this.ui.whileLoading(() => wait(250));
  }

  private async confirmPasscode(entry: string): Promise<void> {
    if (entry !== this.setPasscodeValue) {
      this.confirmPasscodeError.set(true);
      await this.showWrong(300);
      this.confirmPasscodeStep.set(false);
      return;
    }
    const stored = await storedPasscode(entry);
    // The user may have cancelled during the hashing. Going on would store a lock they had
    // declined.
    if (this.isLeaving) return;
    this.isLeaving = true;
    await this.store(stored);
    this.enteredPasscode.set('');
    await wait(100);
    this.close('Success');
  }

  private async checkPasscode(entry: string): Promise<void> {
    const stored = this.userPasscode();
    const isRight = await isPasscode(entry, stored);
    if (this.isLeaving) return;
    if (isRight) {
      this.isLeaving = true;
      // Only a passcode kept as plain text equals the entry, such as '1234'; it is replaced by its
      // hash now that the digits are known.
      if (stored === entry) await this.store(await storedPasscode(entry));
      this.enteredPasscode.set('');
      this.close('Success');
    } else if (++this.passcodeAttempts < MAX_ATTEMPTS) {
      // Wrong entries one to four bring the count to 1 to 4 and end here. The fifth makes it 5 and
      // removes the lock.
      await this.showWrong(1000);
    } else {
      this.isLeaving = true;
      this.enteredPasscode.set('');
      // The removal starts at once and does not wait for the error display; the modal closes when
      // both are done.
      await Promise.all([this.lock.remove(), this.showWrong(1000)]);
      this.close('Failed');
    }
  }

  /**
   * Callers await this with `isJudging` still true, so no new digit is accepted until the error
   * has gone.
   */
  private async showWrong(ms: number): Promise<void> {
    this.passcodeWrong.set(true);
    await wait(ms);
    this.enteredPasscode.set('');
    this.passcodeWrong.set(false);
  }

  private async store(passcode: string): Promise<void> {
    await this.storage.setItem('user_passcode', passcode);
  }

  private close(result: PasscodeResult): void {
    void this.dialog.dismiss(result);
  }
}
