/*
 * Turns one badging record into what its modal shows: the representative's card, the result of
 * printing, a colour for compliance and a list of labelled facts. These are all computed from the
 * required input, so they follow it if it changes and can't be read before it is set.
 */
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { badgingDate, BadgingHistoryRecord, badgingStatus, repOf } from '../badging-events';
import { RepCardComponent } from '../rep-card/rep-card.component';

/**
 * The keys are values of `docAlertStatus`. `Partial` makes the lookup admit undefined, which is
 * the result for a missing or unknown status.
 */
const complianceColors: Partial<Record<string, string>> = {
  PASS: 'talmor-green',
  FAIL: 'talmor-red',
  ALERT: 'talmor-orange',
  NA: 'talmor-grey',
};

/** A modal with the details of one badging event. */
@Component({
  selector: 'app-badging-history-details',
  imports: [IonContent, L10nPipe, ModalToolbarComponent, RepCardComponent],
  templateUrl: './badging-history-details.page.html',
  styleUrl: './badging-history-details.page.scss',
})
export class BadgingHistoryDetailsPage {
  readonly badgingHistoryDetails = input.required<BadgingHistoryRecord>();

  protected readonly rep = computed(() => repOf(this.badgingHistoryDetails()));
  protected readonly status = computed(() => badgingStatus(this.badgingHistoryDetails().badgePrintStatusCode));
  protected readonly complianceColor = computed(
    () => complianceColors[this.badgingHistoryDetails().docAlertStatus ?? ''],
  );
  /** The values, by the names of their labels. */
  protected readonly facts = computed(() => {
    const event = this.badgingHistoryDetails();
    // The pairs keep the order in which they are written here. `||` turns an empty status into
    // "N/A" as well as a missing one, while a representative who hasn't signed out gets an empty
    // date.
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
}
