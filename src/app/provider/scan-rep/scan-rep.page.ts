/*
 * Takes a PIN from the form or from a scan, looks up its representative and opens the page for the
 * verdict with both. The two ways meet in `fetchRepInfo`. Independently, the page listens for the
 * checkpoint being switched off, and then moves to the badging history after a pause. Switching it
 * on again, or destroying the page, cancels that move.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { form, FormField, FormRoot, minLength, required } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { qrCodeOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { Checkpoint } from '../checkpoint/checkpoint';

const PAGE = '/provider-menu/scan-rep';

/** How long the page stays open after the checkpoint is disabled, in milliseconds. */
const PAUSE = 2000;

/** The page where hospital staff at a checkpoint look up a representative's PIN or QR code. */
@Component({
  selector: 'app-scan-rep',
  imports: [
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonIcon,
    IonInput,
    IonItem,
    IonList,
    L10nPipe,
    ToolbarComponent,
  ],
  templateUrl: './scan-rep.page.html',
  styleUrl: './scan-rep.page.scss',
})
export class ScanRepPage {
  private readonly checkpoint = inject(Checkpoint);
  private readonly arrivals = inject(Arrivals);

  /**
   * The form writes to this signal, and the submission reads the PIN back from it.
   */
  private readonly entered = signal({ pin: '' });
  protected readonly pinForm = form(
    this.entered,
    (path) => {
      required(path.pin);
      minLength(path.pin, 6);
    },
    { submission: { action: () => this.fetchRepInfo(this.entered().pin) } },
  );
  /**
   * A hint only, not a validation rule: "12345a" is marked but can still be submitted. An empty
   * field isn't marked.
   */
  protected readonly hasOtherThanDigits = computed(() => /\D/.test(this.entered().pin));

  private isCheckpointEnabled = true;
  private closing: ReturnType<typeof setTimeout> | undefined;
  private readonly once = singly();

  constructor() {
    addIcons({ qrCodeOutline });
    inject(AnalyticsService).trackPageView('Provider/Checkpoint/Scan-rep');
    const flags = inject(EventsService).subscribe('buyer:verifyRepPage', (isEnabled) => {
      this.isCheckpointEnabled = !!isEnabled;
      this.closeWithCheckpoint();
    });
    // Without this, a pending timer could still act after the page is gone.
    inject(DestroyRef).onDestroy(() => {
      flags.unsubscribe();
      clearTimeout(this.closing);
    });
    // The pause starts afresh on entry if the checkpoint is already disabled, since an earlier
    // timer may have fired while another page was open.
    whenEntered(() => this.closeWithCheckpoint());
  }

  protected async onScanClicked(): Promise<void> {
    const pin = await this.once(() => this.checkpoint.scanPin());
    // A scan without a PIN ends here and leaves the form as it is.
    if (pin) await this.fetchRepInfo(pin);
  }

  private async fetchRepInfo(digitalOTP: string): Promise<void> {
    const isHere = this.arrivals.stay();
    const repInfo = await this.once(() => this.checkpoint.findRep(digitalOTP));
    // Without a representative, the typed PIN stays in the field so that the user can correct it.
    if (!repInfo) return;
    // Clears the field even if the user has left or has typed another PIN since. The lookup's own
    // PIN is in `digitalOTP`, so the reset doesn't affect it.
    this.pinForm().reset({ pin: '' });
    if (isHere()) await this.arrivals.open('/rep-info', { digitalOTP, repInfo });
  }

  private closeWithCheckpoint(): void {
    // Comes first, so at most one timer is pending, and a call with the checkpoint enabled cancels
    // the move.
    clearTimeout(this.closing);
    if (this.isCheckpointEnabled) return;
    this.closing = setTimeout(() => {
      // The URL is read when the timer fires, so a user who has opened another page isn't pulled
      // away from it.
      if (this.arrivals.url() === PAGE) void this.arrivals.open('/provider-menu/badging-history', undefined, 'root');
    }, PAUSE);
  }
}
