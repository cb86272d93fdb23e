/*
 * Takes the records that were handed over to this page, opens them with the page's actor, and then
 * gives them to the template through `arrival`. The class knows its actor only by the `PAGE_ACTOR`
 * token, so the provider decides whose screens, home and way of opening are used.
 */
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
import { HandInRecords, PAGE_ACTOR } from '../handing-in/page-actor';
import { Representative } from '../handing-in/representative';

type UploadMetadataArrival = HandInRecords & MetadataArrival;

export const formParts = [
  BackToolbarComponent,
  IonButton,
  IonButtons,
  IonContent,
  IonFooter,
  L10nPipe,
  MetadataFormComponent,
];

/** Where a representative fills in what a hospital wants to know about a document. */
@Component({
  selector: 'app-document-upload-metadata',
  imports: formParts,
  providers: [{ provide: PAGE_ACTOR, useClass: Representative }],
  templateUrl: './document-upload-metadata.component.html',
})
export class DocumentUploadMetadataComponent {
  protected readonly actor = inject(PAGE_ACTOR);
  private readonly arrivals = inject(Arrivals);

  protected readonly arrival = signal<UploadMetadataArrival | undefined>(undefined);

  constructor() {
    inject(AnalyticsService).trackPageView(this.actor.screens.form);
    whenEntered(() => this.enter());
  }

  private enter(): void {
    // The type includes undefined, as the page can also be entered with nothing handed over.
    const handed = this.arrivals.take<UploadMetadataArrival>() as UploadMetadataArrival | undefined;
    if (handed?.selectedDocument) {
      const { docMongoKey } = handed;
      // With the key "abc", the actor gets "abc" and "cancel"; with an empty or absent key, it
      // gets "NA" for both.
      const mode = docMongoKey ? { docMongoKey, isFrom: 'cancel' } : { docMongoKey: 'NA', isFrom: 'NA' };
      this.actor.open(handed, { component: 'DocumentUploadMetadataComponent', ...mode });
      // Comes after `open`, so if that throws, the template doesn't get the records.
      this.arrival.set(handed);
    } else if (!this.arrival()) {
      // Records from an earlier entry stay in place. Only a page that has never had any goes to
      // the actor's home.
      void this.arrivals.open(this.actor.home, undefined, 'root');
    }
  }
}
