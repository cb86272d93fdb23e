/*
 * Asks for consent and then leads to the partner's site, registering the user on the way if that
 * is still to be done. On entry, the page takes over the check passed along with the navigation,
 * or returns to the list when it has none to work with. A tap reads that check, saves a
 * registration if needed, marks the check as purchased, and opens the portal only if the user is
 * still here. The `nsorDetail` signal carries the state between these steps.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackgroundCheckRegistrations } from '../../documents/background-checks/background-check-registrations';
import { CbcProvider } from '../../documents/background-checks/cbc-provider';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { BackgroundCheckDetail } from '../background-checks/background-check-detail';

const listPage = '/supplier-menu/background-checks';

/** What the user agrees to before the partner's site opens for their screening of the sex-offender registry. */
@Component({
  selector: 'app-nsor-acknowledgement',
  imports: [BackToolbarComponent, IonButton, IonContent, L10nPipe, SafeHtmlPipe],
  template: `
    <app-back-toolbar [title]="'background.label.acknowledgement' | l10n" [defaultHref]="listPage" />
    <ion-content class="ion-padding">
      <p [innerHTML]="'background.label.acknowledgementConfirmation' | l10n | safeHtml"></p>
      @for (number of [1, 2, 3, 4]; track number) {
        <p class="clause" [innerHTML]="'background.label.acknowledgementList' + number | l10n | safeHtml"></p>
      }
      <ion-button expand="block" fill="outline" (click)="validateAndRedirectToBGOPortal()">
        {{ 'background.label.gotoBackgroundsOnline' | l10n }}
      </ion-button>
    </ion-content>
  `,
  styles: `
    p {
      line-height: 1.45;
    }
    .clause {
      margin-inline-start: 20px;
    }
  `,
})
export class NsorAcknowledgementPage {
  private readonly registrations = inject(BackgroundCheckRegistrations);
  private readonly provider = inject(CbcProvider);
  private readonly profiles = inject(LoginProfileService);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);

  private readonly nsorDetail = signal<BackgroundCheckDetail | undefined>(undefined);

  protected readonly listPage = listPage;
  private readonly once = singly();

  constructor() {
    inject(AnalyticsService).trackPageView('Supplier/Nsor Acknowledgement');
    whenEntered(() => this.enter());
  }

  /** Registers the user for the screening first, unless they are registered already. */
  protected async validateAndRedirectToBGOPortal(): Promise<void> {
    const detail = this.nsorDetail();
    if (!detail) return;
    // Has to come before the await: it notes where the user is at the tap, for the comparison
    // after the registration.
    const isHere = this.arrivals.stay();
    if (detail.typeCode === 'NSOR' && !detail.nsorPurchased) {
      // A registration that did not succeed ends the tap here: the portal stays closed and the
      // check keeps `nsorPurchased: false`.
      if (!(await this.once(() => this.register()))) return;
      // A new object, because a signal ignores a `set` with the same reference. An NSOR check with
      // `nsorPurchased` false registers at the first tap; with true from here on, the next tap
      // goes straight to the portal.
      this.nsorDetail.set({ ...detail, nsorPurchased: true });
    }
    if (isHere()) this.provider.goToNsorPortal(detail, 'ack');
  }

  /**
   * A later entry without `nsorData` keeps the check from an earlier one; the list opens only when
   * neither has brought any.
   */
  private enter(): void {
    this.events.publish('supplier:openHyperlink', false);
    const arrival = this.arrivals.take<{ nsorData: BackgroundCheckDetail }>();
    if (arrival?.nsorData) this.nsorDetail.set(arrival.nsorData);
    if (!this.nsorDetail()) void this.arrivals.open(listPage, undefined, 'back');
  }

  /**
   * The profile's `userId` is sent as the email, and its `oid` as the user's id.
   */
  private register(): Promise<boolean> {
    const { oid: userOid, userId: email } = this.profiles.getLoginUserProfile();
    const registration = { userOid, type: 'NSOR', status: 'INCOMPLETE', intlRep: false, email } as const;
    const registrar = { serviceComponent: 'nsor-acknowledgement', operation: 'saveBackgroundRegistrationStatus' };
    return this.registrations.save(registration, false, registrar);
  }
}
