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
import { HospitalStaff, StaffHandInArrival } from '../handing-in/hospital-staff';
import { PictureListComponent } from '../handing-in/picture-list/picture-list.component';
import { isBadgePhoto } from '../requirement';

interface RepImageSelectionArrival extends StaffHandInArrival {
  /** The first picture. */
  imagePath: string;
}

/** Where hospital staff gather the pictures of a representative's document. */
@Component({
  selector: 'app-document-rep-image-selection',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonContent, IonFooter, L10nPipe, PictureListComponent],
  providers: [HospitalStaff],
  template: `
    @if (arrival(); as arrival) {
      <app-back-toolbar [title]="arrival.selectedDocument.docWhat ?? ''" defaultHref="/provider-menu/rep-search">
        @if (!isBadgePhoto(staff.requirement())) {
          <ion-buttons slot="end">
            <ion-button fill="outline" (click)="pictures.selectImageSource()">
              {{ 'documents.label.addImage' | l10n }}
            </ion-button>
          </ion-buttons>
        }
      </app-back-toolbar>
      <ion-content>
        <app-picture-list #pictures [actor]="staff" [arrival]="arrival" (filled)="openForm(arrival, $event)" />
      </ion-content>
      <ion-footer>
        <ion-button expand="block" [disabled]="pictures.isDocumentSaveInitiated()" (click)="pictures.goOn()">
          {{ pictures.next() | l10n }}
        </ion-button>
      </ion-footer>
    }
  `,
})
export class DocumentRepImageSelectionComponent {
  protected readonly staff = inject(HospitalStaff);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  protected readonly arrival = signal<RepImageSelectionArrival | undefined>(undefined);
  protected readonly isBadgePhoto = isBadgePhoto;

  constructor() {
    inject(AnalyticsService).trackPageView('Provider/DocumentRepImageSelection');
    whenEntered(() => this.enter());
  }

  protected openForm(arrival: RepImageSelectionArrival, selectedImages: readonly Picture[]): void {
    void this.arrivals.open('/document-rep-upload-metadata', { ...arrival, selectedImages });
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    const handed = this.arrivals.take<RepImageSelectionArrival>() as RepImageSelectionArrival | undefined;
    if (handed?.imagePath) {
      this.staff.open(handed);
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      void this.arrivals.open('/provider-menu/rep-search', undefined, 'root');
    }
  }
}
