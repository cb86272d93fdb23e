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
import { MetadataArrival, MetadataFormComponent } from '../handing-in/metadata-form/metadata-form.component';
import { HandInArrival, Representative } from '../handing-in/representative';

type UploadMetadataArrival = HandInArrival & MetadataArrival;

/** Where a representative fills in what a hospital wants to know about a document. */
@Component({
  selector: 'app-document-upload-metadata',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonContent, IonFooter, L10nPipe, MetadataFormComponent],
  providers: [Representative],
  template: `
    @if (arrival(); as arrival) {
      <app-back-toolbar [title]="arrival.selectedDocument.docWhat ?? ''" defaultHref="/supplier-menu/documents">
        <ion-buttons slot="end">
          <ion-button fill="outline" (click)="document.downloadPdf()">
            {{ 'documents.label.preview' | l10n }}
          </ion-button>
        </ion-buttons>
      </app-back-toolbar>
      <ion-content>
        <app-metadata-form #document [actor]="representative" [arrival]="arrival" />
      </ion-content>
      <ion-footer>
        <ion-button type="submit" form="document" expand="block" [disabled]="document.isDisabled()">
          {{ 'common.continue' | l10n }}
        </ion-button>
      </ion-footer>
    }
  `,
})
export class DocumentUploadMetadataComponent {
  protected readonly representative = inject(Representative);
  private readonly arrivals = inject(Arrivals);

  protected readonly arrival = signal<UploadMetadataArrival | undefined>(undefined);

  constructor() {
    inject(AnalyticsService).trackPageView('Document Upload Metadata');
    whenEntered(() => this.enter());
  }

  private enter(): void {
    const handed = this.arrivals.take<UploadMetadataArrival>() as UploadMetadataArrival | undefined;
    if (handed?.selectedDocument) {
      const { docMongoKey } = handed;
      const mode = docMongoKey ? { docMongoKey, isFrom: 'cancel' } : { docMongoKey: 'NA', isFrom: 'NA' };
      this.representative.open(handed, { component: 'DocumentUploadMetadataComponent', ...mode });
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      void this.arrivals.open('/supplier-menu/documents', undefined, 'root');
    }
  }
}
