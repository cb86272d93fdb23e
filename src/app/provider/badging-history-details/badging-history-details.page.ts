import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CallNumberService } from '../../core/device/call-number.service';
import { EmailComposerService } from '../../core/device/email-composer.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { closeOnMove } from '../../core/ui/close-on-move';
import { AvatarComponent } from '../../kit/avatar/avatar.component';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { badgingDate, BadgingHistoryRecord, badgingStatus } from '../badging-events';

const complianceColors: Partial<Record<string, string>> = {
  PASS: 'talmor-green',
  FAIL: 'talmor-red',
  ALERT: 'talmor-orange',
  NA: 'talmor-grey',
};

/** A modal with all that is known of one badging event. */
@Component({
  selector: 'app-badging-history-details',
  imports: [AvatarComponent, IonContent, L10nPipe, ModalToolbarComponent],
  templateUrl: './badging-history-details.page.html',
  styleUrl: './badging-history-details.page.scss',
})
export class BadgingHistoryDetailsPage implements OnInit {
  private readonly photos = inject(BadgePhotoService);
  private readonly profiles = inject(LoginProfileService);
  private readonly mail = inject(EmailComposerService);
  private readonly phone = inject(CallNumberService);

  readonly badgingHistoryDetails = input.required<BadgingHistoryRecord>();

  protected readonly badgeUrl = signal('');
  protected readonly status = computed(() => badgingStatus(this.badgingHistoryDetails().badgePrintStatusCode));
  protected readonly complianceColor = computed(
    () => complianceColors[this.badgingHistoryDetails().docAlertStatus ?? ''],
  );
  /** By the name of its text. */
  protected readonly facts = computed(() => {
    const event = this.badgingHistoryDetails();
    return Object.entries({
      printed: badgingDate(event.signedInOnLocal),
      signedOut: badgingDate(event.signedOutOnLocal),
      badgeNumber: event.badgeNumber,
      location: event.locationForDisplay,
      department: event.departmentForDisplay,
      networkStatus: event.vcStatusForDisplay,
      rulesEnforced: event.overrideRulesForDisplay ? 'Yes' : 'No',
      badgingDeclaration: event.declarationStatus || 'N/A',
      checkpointStatus: event.checkpointStatus || 'N/A',
      temperatureScan: event.temperatureScan || 'N/A',
    });
  });

  constructor() {
    closeOnMove();
  }

  ngOnInit(): void {
    const { userOid } = this.badgingHistoryDetails();
    const { customerOid = '' } = this.profiles.getLoginUserProfile();
    const photo = this.photos.getPhotoOf(userOid, customerOid, 'badging history details');
    void photo.then((url) => this.badgeUrl.set(url));
  }

  protected launchMail(address: string): void {
    this.mail.launchEmailComposer(address);
  }

  protected launchCall(number: string): void {
    this.phone.callAnyNumber(number);
  }
}
