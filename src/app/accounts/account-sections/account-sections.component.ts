/*
 * Draws the accounts and visits it is given as sections, for both the home page and the search. A
 * tap on an account or a visit only goes out through an output, and the parent decides what
 * follows. The buttons behind a row are handled here: they close the row and then change the
 * account's status or schedule a notification. `accountSections` does the sorting, and runs again
 * when an input or the type of the filter changes.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { alarm, alarmOutline, locationOutline, logIn, logOut } from 'ionicons/icons';
import { AccountsProvider } from '../../badging/accounts-provider';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { signInQuestion, signOutQuestion, VisitNotification } from '../../badging/notifications/notification-scheduler';
import { cardAction, TodayBadgeEntry } from '../../badging/today-card';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { closeRow, SwipedRowsComponent } from '../../kit/swiped-rows/swiped-rows.component';
import { RepAccount, SignInDetails } from '../../session/registration/rep-account';
import { AccountStatus } from '../account-status';
import { accountSections } from './sections';

/** A button behind a swiped row, which schedules a notification. */
interface Offer {
  name: string;
  icon: string;
  color: 'talmor-blue' | 'talmor-grey';
  /**
   * Called at the tap with the place of that row, so one constant can serve all rows.
   */
  notification: (place: SignInDetails) => VisitNotification;
}

const signIn: Offer = {
  name: 'Sign in at',
  icon: 'log-in',
  color: 'talmor-blue',
  notification: (data) => ({ type: 'SIGNIN', text: signInQuestion(data.location), data }),
};
const signOut: Offer = {
  name: 'Sign out of',
  icon: 'log-out',
  color: 'talmor-grey',
  notification: (data) => ({ type: 'SIGNOUT', text: signOutQuestion(data.location), data }),
};
/**
 * The only offer that sets `inMinutes`. A row for 'North Campus' gives the text 'You have planned
 * visit in next 24 hours at North Campus'.
 */
const reminder: Offer = {
  name: 'Remind me of',
  icon: 'alarm',
  color: 'talmor-grey',
  notification: (data) => ({
    type: 'REMINDER',
    inMinutes: 0,
    text: `You have planned visit in next 24 hours at ${data.location}`,
    data,
  }),
};

/** The list of accounts in sections, with buttons behind each row. */
@Component({
  selector: 'app-account-sections',
  imports: [IonButton, IonIcon, IonItem, IonLabel, IonList, L10nPipe, SwipedRowsComponent],
  templateUrl: './account-sections.component.html',
  styleUrl: './account-sections.component.scss',
})
export class AccountSectionsComponent {
  private readonly provider = inject(AccountsProvider);
  private readonly status = inject(AccountStatus);
  private readonly notifications = inject(NotificationProvider);
  private readonly texts = inject(LocalizationService);

  /** Undefined until the accounts are loaded. */
  readonly accounts = input.required<readonly RepAccount[] | undefined>();
  readonly visits = input.required<readonly TodayBadgeEntry[]>();
  /** Whether the buttons behind a row include a reminder. */
  readonly reminders = input(false);
  readonly chosen = output<RepAccount>();
  readonly visitChosen = output<TodayBadgeEntry>();

  /**
   * Reduced to the type, so another filter object of the same type does not make the sections
   * compute again.
   */
  private readonly filter = computed(() => this.provider.selectedAccountFilter().type);
  protected readonly sections = computed(() => accountSections(this.accounts(), this.visits(), this.filter()));
  /**
   * One button fits all rows, because the filter for inactive accounts lists nothing else: there
   * it activates, and under every other filter it inactivates.
   */
  protected readonly statusChange = computed(() =>
    this.filter() === 'inactiveAccounts'
      ? { name: this.texts.getValue('accounts.label.activate'), color: 'talmor-green' }
      : { name: this.texts.getValue('accounts.label.inactivate'), color: 'talmor-red' },
  );

  /**
   * A template can reach only members of its class, so the imported function is made one.
   */
  protected readonly cardAction = cardAction;

  constructor() {
    addIcons({ alarm, alarmOutline, locationOutline, logIn, logOut });
  }

  /**
   * There is no place if the account has no `digitalBadgeDetails`, and none outside the section of
   * good standing, because only those rows get a `signIn`. Such a row has no offers.
   */
  protected offers(place: SignInDetails | undefined): readonly Offer[] {
    if (!place) return [];
    // Comes before the reminder, so a representative who is signed in is offered only the way out,
    // whatever `reminders` says.
    if (place.isSignedIn) return [signOut];
    return this.reminders() ? [reminder, signIn] : [signIn];
  }

  protected confirmAccountStatusChange(account: RepAccount, row: HTMLElement): void {
    // The row is closed first, so it does not stay open while the user is asked to confirm.
    closeRow(row);
    void this.status.confirmAccountStatusChange(account);
  }

  protected notify({ notification }: Offer, place: SignInDetails, row: HTMLElement): void {
    closeRow(row);
    // The offer turns the place into the notification here, and the provider schedules it without
    // this component waiting.
    void this.notifications.scheduleNotification(notification(place));
  }
}
