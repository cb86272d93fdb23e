/*
 * Lists invitees by name and, if editable, gives each a button to remove them. The component never
 * changes the list: it emits the oid, and the parent has to pass in a new list for the name to
 * disappear.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { documentStatus } from '../appointment-summary';
import { AppointmentInvitee } from '../invitee';

/** The names of the invitees. A representative's name has the colour of their document status. */
@Component({
  selector: 'app-invitees',
  imports: [IonIcon],
  template: `
    <ul>
      @for (guest of shown(); track guest.actorOid) {
        <li [class]="guest.color">
          {{ guest.name }}
          @if (isEditable()) {
            <button type="button" [attr.aria-label]="'Remove ' + guest.name" (click)="remove.emit(guest.actorOid)">
              <ion-icon aria-hidden="true" name="close" />
            </button>
          }
        </li>
      }
    </ul>
  `,
  styleUrl: './invitees.component.scss',
})
export class InviteesComponent {
  readonly invitees = input.required<readonly AppointmentInvitee[]>();
  /**
   * The transform lets the bare attribute `isEditable` in a template count as true.
   */
  readonly isEditable = input(false, { transform: booleanAttribute });

  /** Emits the oid of the invitee whom the user removes. */
  readonly remove = output<string>();

  protected readonly shown = computed(() =>
    this.invitees().map(({ actorOid, inviteeFirstName, inviteeLastName, bcDocAlertStatus }) => {
      // Without a colour the class stays undefined and the name is plain. A colour "danger" would
      // give "ion-color ion-color-danger".
      const color = documentStatus(bcDocAlertStatus)?.color;
      return {
        actorOid,
        name: `${inviteeFirstName} ${inviteeLastName}`,
        color: color && `ion-color ion-color-${color}`,
      };
    }),
  );

  constructor() {
    // The template refers to the icon by name, so it has to be registered first.
    addIcons({ close });
  }
}
