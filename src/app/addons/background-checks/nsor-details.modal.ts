/*
 * Shows the reason and the instructions held in a record that the opener passes in, above a single
 * button. A passed screening that has not expired leads to the partner's portal, anything else to
 * the acknowledgement page, which gets the record handed over. The modal itself loads and saves
 * nothing, so what it shows is as fresh as the record it was given.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { BackgroundCheckDetail } from './background-check-detail';

/** Explains why a sex-offender screening is needed and how to get it, and leads to the partner who makes it. */
@Component({
  selector: 'app-nsor-details-modal',
  imports: [IonButton, IonContent, L10nPipe, ModalToolbarComponent],
  template: `
    @let detail = selectedDocument();
    <app-modal-toolbar [title]="detail.name ?? ''" />
    <ion-content>
      <section class="group">
        <h2 class="group-head ion-color ion-color-talmor-blue">{{ 'documents.label.why' | l10n }}</h2>
        <p>{{ detail.tempWhy }}</p>
      </section>
      <section class="group">
        <h2 class="group-head ion-color ion-color-talmor-blue">{{ 'documents.label.how' | l10n }}</h2>
        <p>{{ detail.tempHow }}</p>
      </section>
      @if (isPassed()) {
        <ion-button expand="block" fill="outline" class="ion-margin" (click)="goToBackgroundOnline()">
          {{ 'background.label.gotoBackgroundsOnline' | l10n }}
        </ion-button>
      } @else {
        <ion-button expand="block" class="ion-margin" (click)="goToNsorAcknowledgement()">
          {{ 'common.continue' | l10n }}
        </ion-button>
      }
    </ion-content>
  `,
  styles: `
    .group-head {
      text-transform: uppercase;
    }
    p {
      margin: 0;
      padding: 16px;
      line-height: 1.45;
      white-space: pre-line;
    }
  `,
})
export class NsorDetailsModal {
  private readonly provider = inject(CbcProvider);
  private readonly arrivals = inject(Arrivals);

  /**
   * Angular throws if a required input is read before it is set, so the constructor must not touch
   * it.
   */
  readonly selectedDocument = input.required<BackgroundCheckDetail>();

  /**
   * Ignores the case of the status and takes a missing one as not passed. 'PASS' with
   * isNsorExpired unset gives true, while 'PASS' with isNsorExpired true gives false, so an
   * expired screening goes through the acknowledgement again.
   */
  protected readonly isPassed = computed(() => {
    const { nsorStatus, isNsorExpired } = this.selectedDocument();
    return nsorStatus?.toLowerCase() === 'pass' && !isNsorExpired;
  });

  constructor() {
    closeOnMove();
    // inject() works here because the constructor runs in an injection context. Both services are
    // used just once, so no field keeps them.
    inject(AnalyticsService).trackPageView('Supplier/NSOR Details Modal');
    inject(EventsService).publish('supplier:openHyperlink', false);
  }

  protected goToNsorAcknowledgement(): void {
    void this.arrivals.open('/nsor-acknowledgement', { nsorData: this.selectedDocument() });
  }

  protected goToBackgroundOnline(): void {
    this.provider.goToNsorPortal(this.selectedDocument(), 'details');
  }
}
