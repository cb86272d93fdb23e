/*
 * Shows receipt HTML that was loaded before the modal opened, and offers the same receipt as a
 * download or an e-mail. The HTML is used for display only: both buttons go back to the service
 * with the payment, and the service makes a new request and shows any alerts. Both actions run
 * through one shared guard.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { downloadOutline, mailOutline } from 'ionicons/icons';
import { SafeHtmlPipe } from '../../../core/localization/safe-html.pipe';
import { singly } from '../../../core/time/turns';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../../kit/modal-toolbar/modal-toolbar.component';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';
import { PaymentTransaction } from '../payment-transaction';
import { ReceiptsService } from '../receipts.service';

/** A modal with the receipt of a payment. The user can also get it as a PDF or by e-mail. */
@Component({
  selector: 'app-view-receipt',
  imports: [IonButton, IonButtons, IonContent, IonIcon, ModalToolbarComponent, OutsideLinksDirective, SafeHtmlPipe],
  template: `
    <app-modal-toolbar title="Payment Receipt">
      <ion-buttons slot="end">
        <ion-button aria-label="Download" (click)="downloadReceipt()">
          <ion-icon aria-hidden="true" slot="icon-only" name="download-outline" />
        </ion-button>
        <ion-button aria-label="Send by e-mail" (click)="sendReceipt()">
          <ion-icon aria-hidden="true" slot="icon-only" name="mail-outline" />
        </ion-button>
      </ion-buttons>
    </app-modal-toolbar>
    <ion-content>
      <div class="group" appOutsideLinks [innerHTML]="htmlcontent() | safeHtml"></div>
    </ion-content>
  `,
  // Receipts are designed for paper, so one that is wider than the phone scrolls sideways.
  styles: `
    div {
      padding: 16px;
      overflow-x: auto;
    }
  `,
})
export class ViewReceiptComponent {
  private readonly receipts = inject(ReceiptsService);

  /** HTML from the server. */
  readonly htmlcontent = input.required<string>();
  /**
   * Must be the payment that the HTML belongs to, because its id, type and payer decide which
   * receipt is fetched and where it is sent.
   */
  readonly paymentReceiptData = input.required<PaymentTransaction>();

  /**
   * Shared by the two buttons, so a download and an e-mail pass through the same guard and not
   * through one each.
   */
  private readonly once = singly();

  constructor() {
    // The icons are registered under the names used in the template: `downloadOutline` becomes
    // "download-outline". An icon that isn't registered here couldn't be found by its name.
    addIcons({ downloadOutline, mailOutline });
    closeOnMove();
  }

  /**
   * The payment is read at the time of the click. The result isn't awaited, since the service
   * tells the user about a failure.
   */
  protected downloadReceipt(): void {
    void this.once(() => this.receipts.downloadReceipt(this.paymentReceiptData()));
  }
  protected sendReceipt(): void {
    void this.once(() => this.receipts.sendReceipt(this.paymentReceiptData()));
  }
}
