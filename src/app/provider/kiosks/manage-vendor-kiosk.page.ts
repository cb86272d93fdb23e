/*
 * Offers two entries that lead to other pages and keeps no state of its own. Both go through the
 * arrivals service, which can also hand data to the page that opens; neither entry does so here.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';

/** The menu for staff who test kiosks. */
@Component({
  selector: 'app-manage-vendor-kiosk',
  imports: [BackToolbarComponent, IonContent, IonItem, IonLabel, IonList, L10nPipe],
  template: `
    <app-back-toolbar defaultHref="/provider-menu/settings" [title]="'settings.label.manageSentrovaKiosk' | l10n" />
    <ion-content>
      <ion-list class="group" lines="full">
        <ion-item button detail (click)="gotoReconfigureKiosk()">
          <ion-label>{{ 'manageKiosk.label.reconfigure' | l10n }}</ion-label>
        </ion-item>
        <ion-item button detail (click)="gotoVendorVistorKiosk()">
          <ion-label>{{ 'manageKiosk.label.testKioskBadging' | l10n }}</ion-label>
        </ion-item>
      </ion-list>
    </ion-content>
  `,
})
export class ManageVendorKioskPage {
  private readonly arrivals = inject(Arrivals);

  /**
   * The page with the testing codes opens this same path with an isFrom value. Here none is
   * passed, so a page that looks for one has to fall back on its own default, which is the
   * reconfigure code.
   */
  protected gotoReconfigureKiosk(): void {
    void this.arrivals.open('/manage-vendor-reconfigure-kiosk');
  }

  protected gotoVendorVistorKiosk(): void {
    void this.arrivals.open('/manage-vendor-visitor');
  }
}
