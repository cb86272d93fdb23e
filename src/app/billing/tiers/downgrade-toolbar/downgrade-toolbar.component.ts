/*
 * Wraps the shared back toolbar, whose default way back is the tier management page, and adds an
 * info button. A tap on it hands the page's tier detail on to a popover, which is loaded on
 * demand.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { informationCircleOutline } from 'ionicons/icons';
import { LazyPage } from '../../../core/ui/overlays/modals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { TierManagementDetail } from '../downgrade';

/**
 * The import is inside a function, so the popover's code is not fetched until this function is
 * called.
 */
const infoPopover: LazyPage = () =>
  import('./downgrade-request-info-popover.component').then((m) => m.DowngradeRequestInfoPopoverComponent);

/** The toolbar of the pages on which a company gives up health systems for a smaller plan. A button explains it. */
@Component({
  selector: 'app-downgrade-toolbar',
  imports: [BackToolbarComponent, IonButton, IonButtons, IonIcon],
  template: `
    <app-back-toolbar defaultHref="/tier-management" [title]="title()">
      <ion-buttons slot="end">
        <ion-button aria-label="About this request" (click)="showTooltipInfo($event)">
          <ion-icon aria-hidden="true" slot="icon-only" name="information-circle-outline" />
        </ion-button>
      </ion-buttons>
    </app-back-toolbar>
  `,
})
export class DowngradeToolbarComponent {
  private readonly ui = inject(UiHelperService);

  readonly title = input.required<string>();
  /**
   * Required, although the toolbar itself doesn't show it: it is just passed on to the popover,
   * which requires it as well.
   */
  readonly tierManagementDetail = input.required<TierManagementDetail>();

  constructor() {
    // Registers the icon under the name that the template uses. Without this, Ionic would not find
    // "information-circle-outline" among the registered icons.
    addIcons({ informationCircleOutline });
  }

  protected showTooltipInfo(tap: Event): void {
    // The signal is read at the tap, so the popover gets the detail as it is at that moment. The
    // key must be the name of the popover's input.
    const tierManagementDetail = this.tierManagementDetail();
    this.ui.openPopover(infoPopover, tap, { tierManagementDetail }, 'custom-modal-class');
  }
}
