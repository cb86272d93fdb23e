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
import { PictureListComponent } from '../handing-in/picture-list/picture-list.component';
import { HandInArrival, Representative } from '../handing-in/representative';
import { isBadgePhoto } from '../requirement';

interface ImageSelectionArrival extends HandInArrival {
  /** The first picture. */
  imagePath: string;
}

/** Where a representative gathers the pictures of a document. */
@Component({
  selector: 'app-document-image-selection',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonContent, IonFooter, L10nPipe, PictureListComponent],
  providers: [Representative],
  template: `
    @if (arrival(); as arrival) {
      <app-back-toolbar [title]="arrival.selectedDocument.docWhat ?? ''" defaultHref="/supplier-menu/documents">
        @if (!isBadgePhoto(arrival.selectedDocument)) {
          <ion-buttons slot="end">
            <ion-button fill="outline" (click)="pictures.selectImageSource()">
              {{ 'documents.label.addImage' | l10n }}
            </ion-button>
          </ion-buttons>
        }
      </app-back-toolbar>
      <ion-content>
        <app-picture-list #pictures [actor]="representative" [arrival]="arrival" (filled)="openForm(arrival, $event)" />
      </ion-content>
      <ion-footer>
        <ion-button expand="block" [disabled]="pictures.isDocumentSaveInitiated()" (click)="pictures.goOn()">
          {{ pictures.next() | l10n }}
        </ion-button>
      </ion-footer>
    }
  `,
})
export class DocumentImageSelectionComponent {
  protected readonly representative = inject(Representative);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  protected readonly arrival = signal<ImageSelectionArrival | undefined>(undefined);
  protected readonly isBadgePhoto = isBadgePhoto;

  constructor() {
    inject(AnalyticsService).trackPageView('Document Image Selection');
    whenEntered(() => this.enter());
  }

  protected openForm(arrival: ImageSelectionArrival, selectedImages: readonly Picture[]): void {
    void this.arrivals.open('/document-upload-metadata', { ...arrival, selectedImages });
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    const handed = this.arrivals.take<ImageSelectionArrival>() as ImageSelectionArrival | undefined;
    if (handed?.imagePath) {
      this.representative.open(handed, { component: 'DocumentImageSelectionComponent' });
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      void this.arrivals.open('/supplier-menu/documents', undefined, 'root');
    }
  }
}
