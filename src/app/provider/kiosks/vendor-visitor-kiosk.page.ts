/*
 * Asks the server which badges the kiosks print and offers only the matching test codes. The
 * answer lands in a signal, the visible groups are computed from it, and a tap hands the name of
 * the chosen code to the page that shows it.
 */
import { Component, computed, inject, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { Arrivals } from '../../core/ui/arrivals';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { KioskCode } from './kiosk-codes';
import { Kiosks, KioskSubscriptionMode } from './kiosks';

/** The QR codes to test with, for vendors and for visitors. */
const tiles: { name: 'vendor' | 'visitor'; codes: { text: string; code: KioskCode }[] }[] = [
  {
    name: 'vendor',
    codes: [
      { text: 'vendorVisitor.label.sampleBadge', code: 'vendorSampleQRCode' },
      { text: 'vendorVisitor.label.fullKioskExperience', code: 'vendorFullQRCode' },
    ],
  },
  {
    name: 'visitor',
    codes: [
      { text: 'vendorVisitor.label.sampleBadge', code: 'visitorSampleQRCode' },
      { text: 'vendorVisitor.label.fullKioskExperience', code: 'visitorFullQRCode' },
    ],
  },
];

/** The page where staff test a kiosk, with codes for the kinds of badges that it prints. */
@Component({
  selector: 'app-vendor-visitor',
  imports: [BackToolbarComponent, IonContent, L10nPipe],
  templateUrl: './vendor-visitor-kiosk.page.html',
  styleUrl: './vendor-visitor-kiosk.page.scss',
})
export class VendorVisitorKioskPage implements OnInit {
  private readonly kiosks = inject(Kiosks);
  private readonly arrivals = inject(Arrivals);

  /**
   * Undefined while the request runs and also after it has failed.
   */
  private readonly kioskSubscriptionMode = signal<KioskSubscriptionMode | undefined>(undefined);
  protected readonly tiles = computed(() => {
    const mode = this.kioskSubscriptionMode();
    // 'dual' keeps both groups and 'visitor' keeps only the visitor one. Undefined matches
    // neither, so no codes show until the mode is known.
    return tiles.filter(({ name }) => mode === 'dual' || mode === name);
  });

  ngOnInit(): void {
    // A refused request needs no handling here, because the service has alerted the user and
    // resolves with undefined.
    void this.kiosks.getKioskSubscription().then((mode) => this.kioskSubscriptionMode.set(mode));
  }

  protected gotoQRCodePage(isFrom: KioskCode): void {
    // The name travels under the key isFrom, which the receiving page must read by the same name.
    void this.arrivals.open('/manage-vendor-reconfigure-kiosk', { isFrom });
  }
}
