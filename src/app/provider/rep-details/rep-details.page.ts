import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { closeOnMove } from '../../core/ui/close-on-move';
import { RepDetailsReturn, SelectedRepDetails } from '../../documents/selected-rep-details';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';

/** A modal in which hospital staff look at one representative; `RepDetails` opens it. */
@Component({
  selector: 'app-rep-details',
  imports: [IonContent, L10nPipe, ModalToolbarComponent],
  templateUrl: './rep-details.page.html',
})
export class RepDetailsPage {
  readonly selectedRepDetails = input.required<SelectedRepDetails>();
  readonly sourceType = input<RepDetailsReturn['sourceType']>();
  /** Where the documents lead back to. */
  readonly routerNavigation = input('');

  constructor() {
    closeOnMove();
    inject(AnalyticsService).trackPageView('Provider/Rep Details');
  }
}
