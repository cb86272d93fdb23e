/*
 * Receives the first picture of a document together with the records of its requirement, and
 * passes them on to the form with the pictures that were gathered. On entry the arrival is taken
 * from Arrivals, given to the actor and then kept in a signal for the template. The actor,
 * provided here as Representative, decides the screen name, the form's address and the page to
 * fall back to.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { Picture } from '../handing-in/document-uploads';
import { HandInRecords, PAGE_ACTOR } from '../handing-in/page-actor';
import { PictureListComponent } from '../handing-in/picture-list/picture-list.component';
import { Representative } from '../handing-in/representative';
import { isBadgePhoto } from '../requirement';

interface ImageSelectionArrival extends HandInRecords {
  /** The first picture. */
  imagePath: string;
}

export const pictureParts = [
  BackToolbarComponent,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  L10nPipe,
  PictureListComponent,
];

/** Where a representative gathers the pictures of a document. */
@Component({
  selector: 'app-document-image-selection',
  imports: pictureParts,
  providers: [{ provide: PAGE_ACTOR, useClass: Representative }],
  templateUrl: './document-image-selection.component.html',
})
export class DocumentImageSelectionComponent {
  protected readonly actor = inject(PAGE_ACTOR);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  /**
   * Stays set when the page is entered again with nothing new, so the user can go on where they
   * were.
   */
  protected readonly arrival = signal<ImageSelectionArrival | undefined>(undefined);
  protected readonly isBadgePhoto = isBadgePhoto;

  constructor() {
    inject(AnalyticsService).trackPageView(this.actor.screens.pictures);
    whenEntered(() => this.enter());
  }

  protected openForm(arrival: ImageSelectionArrival, selectedImages: readonly Picture[]): void {
    // The records of the arrival go along, because the form needs the requirement as well as the
    // pictures.
    void this.arrivals.open(this.actor.formPage, { ...arrival, selectedImages });
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    // The cast adds undefined, as there may be nothing to take.
    const handed = this.arrivals.take<ImageSelectionArrival>() as ImageSelectionArrival | undefined;
    if (handed?.imagePath) {
      // The actor comes before the signal, so that whatever is rendered once arrival is set finds
      // an actor that has its records.
      this.actor.open(handed, { component: 'DocumentImageSelectionComponent' });
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      void this.arrivals.open(this.actor.home, undefined, 'root');
    }
  }
}
