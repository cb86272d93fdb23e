import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { HospitalStaff, StaffHandInArrival } from '../handing-in/hospital-staff';
import { MetadataArrival, MetadataFormComponent } from '../handing-in/metadata-form/metadata-form.component';

type RepUploadMetadataArrival = StaffHandInArrival & MetadataArrival;

/** Where hospital staff fill in what they know about a representative's document. */
@Component({
  selector: 'app-document-rep-upload-metadata',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonContent, IonFooter, L10nPipe, MetadataFormComponent],
  providers: [HospitalStaff],
  template: `
    @if (arrival(); as arrival) {
      <app-back-toolbar [title]="arrival.selectedDocument.docWhat ?? ''" defaultHref="/provider-menu/rep-search">
        <ion-buttons slot="end">
          <ion-button fill="outline" (click)="document.downloadPdf()">
            {{ 'documents.label.preview' | l10n }}
          </ion-button>
        </ion-buttons>
      </app-back-toolbar>
      <ion-content>
        <app-metadata-form #document [actor]="staff" [arrival]="arrival" />
      </ion-content>
      <ion-footer>
        <ion-button type="submit" form="document" expand="block" [disabled]="document.isDisabled()">
          {{ 'common.continue' | l10n }}
        </ion-button>
      </ion-footer>
    }
  `,
})
export class DocumentRepUploadMetadataComponent {
  protected readonly staff = inject(HospitalStaff);
  private readonly arrivals = inject(Arrivals);

  protected readonly arrival = signal<RepUploadMetadataArrival | undefined>(undefined);

  constructor() {
    inject(AnalyticsService).trackPageView('Provider/DocumentRepUploadMetadata');
    whenEntered(() => this.enter());
  }

  private enter(): void {
    const handed = this.arrivals.take<RepUploadMetadataArrival>() as RepUploadMetadataArrival | undefined;
    if (handed?.selectedDocument) {
      this.staff.open(handed);
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      void this.arrivals.open('/provider-menu/rep-search', undefined, 'root');
    }
  }
}
