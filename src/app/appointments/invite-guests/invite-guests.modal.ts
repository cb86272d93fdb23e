/*
 * Shows a searchable list of people and writes each tick straight into a signal that the opener
 * owns. The modal keeps no copy of the choice: the ticks are derived from that signal. Which of
 * the two loads in Guests fills the list depends on isFrom, so the first load has to wait for the
 * inputs.
 */
import { Component, computed, inject, input, OnInit, WritableSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { addIcons } from 'ionicons';
import { calendarOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { SearchToolbarComponent } from '../../kit/search-toolbar/search-toolbar.component';
import { documentStatus } from '../appointment-summary';
import { AppointmentInvitee } from '../invitee';
import { SearchedList } from '../searched-list';
import { Guests } from './guests';

/** The invited people, and whether they are staff or representatives. */
export interface GuestList {
  isFrom: 'Staff' | 'Reps';
  /**
   * The opener's own signal and not a snapshot, so changes made in the modal are seen there at
   * once.
   */
  invited: WritableSignal<readonly AppointmentInvitee[]>;
}

/** A modal in which hospital staff tick the people to invite. Each tick takes effect at once, even without "Save". */
@Component({
  selector: 'app-invite-guests',
  imports: [
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonItem,
    IonList,
    L10nPipe,
    ModalToolbarComponent,
    MoreRowsComponent,
    NoRowsComponent,
    RefresherComponent,
    SearchToolbarComponent,
  ],
  templateUrl: './invite-guests.modal.html',
  styleUrl: './invite-guests.modal.scss',
})
export class InviteGuestsModal implements OnInit {
  protected readonly dialog = inject(IonModalToken);
  private readonly guests = inject(Guests);

  readonly isFrom = input.required<GuestList['isFrom']>();
  /**
   * An input that holds a signal, hence the double call below: the first reads the input, the
   * second the people.
   */
  readonly invited = input.required<GuestList['invited']>();

  /**
   * Reads isFrom only when a page is loaded, because a required input has no value yet during
   * construction.
   */
  protected readonly list = new SearchedList<AppointmentInvitee>(({ searchString }, at) =>
    this.isFrom() === 'Staff' ? this.guests.loadStaff(searchString, at) : this.guests.loadReps(searchString, at),
  );
  /**
   * Oids are compared as texts, so 42 and "42" count as the same person. The set is rebuilt only
   * when the invited people change.
   */
  private readonly invitedOids = computed(() => new Set(this.invited()().map(({ actorOid }) => String(actorOid))));

  protected readonly documentStatus = documentStatus;

  constructor() {
    addIcons({ calendarOutline });
    inject(AnalyticsService).trackPageView('Provider/Invite Guests');
  }

  /**
   * Not in the constructor, since loading reads isFrom, which throws until the inputs are set.
   */
  ngOnInit(): void {
    void this.list.show({});
  }

  protected isInvited({ actorOid }: AppointmentInvitee): boolean {
    return this.invitedOids().has(String(actorOid));
  }

  /**
   * Removes by oid and not by object, because loading the list again can yield another object for
   * the same person. People who are invited but not in the current search result are kept, and a
   * new guest goes to the end.
   */
  protected toggle(guest: AppointmentInvitee): void {
    const oid = String(guest.actorOid);
    this.invited().update((invited) =>
      this.isInvited(guest) ? invited.filter(({ actorOid }) => String(actorOid) !== oid) : [...invited, guest],
    );
  }
}
