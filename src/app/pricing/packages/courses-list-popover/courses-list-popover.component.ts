/*
 * Lists the training courses of one feature under a toolbar with the feature's name. The package
 * card opens it and passes the feature in; nothing is loaded or changed here.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../../kit/modal-toolbar/modal-toolbar.component';
import { CardFeature } from '../package-cards';

/** A modal with all the courses of a service package. */
@Component({
  selector: 'app-courses-list-popover',
  imports: [IonContent, IonIcon, IonItem, IonLabel, IonList, ModalToolbarComponent],
  template: `
    <app-modal-toolbar [title]="feature().name" />
    <ion-content>
      <ion-list class="group" lines="full">
        @for (course of feature().trainingCourses; track $index) {
          <ion-item>
            <ion-icon aria-hidden="true" slot="start" name="checkmark" color="black" />
            <ion-label class="ion-text-wrap">{{ course.name }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class CoursesListPopoverComponent {
  /**
   * Has no default, so whoever opens the modal must pass it, as viewMoreCourses does.
   */
  readonly feature = input.required<CardFeature>();

  constructor() {
    // The template names its icon by a string, and Ionic finds such an icon only if it was
    // registered. Without this line the rows would have no check mark.
    addIcons({ checkmark });
    closeOnMove();
  }
}
