/*
 * Draws its texts from a fixed table, using the name of a code as the key. The name comes from the
 * page before, is taken on entry and held in a signal, and the texts follow from it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcode } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { brightenScreen } from '../../kit/code-picture/brighten-screen';
import { KioskCode, kioskCodes } from './kiosk-codes';

/** Shows one of the app's own QR codes for kiosks. */
@Component({
  selector: 'app-reconfigure-kiosk',
  imports: [BackToolbarComponent, IonContent, IonIcon, L10nPipe],
  templateUrl: './reconfigure-kiosk.page.html',
  styleUrl: './reconfigure-kiosk.page.scss',
})
export class ReconfigureKioskPage {
  private readonly arrivals = inject(Arrivals);

  /**
   * The initial value serves visits that hand over no name.
   */
  protected readonly isFrom = signal<KioskCode>('reconfigure');
  /**
   * For 'vendorSampleQRCode' this gives the sample badge title and headline, the vendor text and
   * an empty note.
   */
  protected readonly code = computed(() => kioskCodes[this.isFrom()]);

  constructor() {
    addIcons({ barcode });
    brightenScreen();
    inject(AnalyticsService).trackPageView('Provider/Manage-Vendor-Kiosk/Reconfigure');
    whenEntered(() => {
      const handed = this.arrivals.take<{ isFrom: KioskCode }>();
      // A missing name leaves the signal alone, so the lookup above has a valid key.
      if (handed?.isFrom) this.isFrom.set(handed.isFrom);
    });
  }
}
