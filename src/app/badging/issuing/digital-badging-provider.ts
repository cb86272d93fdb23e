import { inject, Service } from '@angular/core';
import { markup } from '../../core/localization/escape-html';
import { LocalizationService } from '../../core/localization/localization.service';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { BackgroundPosition } from '../../platform/background-position';
import { GeofenceProvider } from '../places/geofence-provider';
import { isSet, shown } from '../stored/tables';
import { findDateDifference, VisitTime } from '../visit-time';

/** How soon a visit starts. Its PIN or badge may be issued half an hour before. */
export type VisitWindow = 'withinHalfAnHour' | 'within36Hours' | 'beyond36Hours';

/** Decides when a visit may get its PIN or badge, and has the questions and messages about that. */
@Service()
export class DigitalBadgingProvider {
  private readonly position = inject(BackgroundPosition);
  private readonly fences = inject(GeofenceProvider);
  private readonly texts = inject(LocalizationService);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);

  /** If the visit's time has passed or can't be read, tells the user and returns undefined. */
  selectInterval(visit: VisitTime): VisitWindow | undefined {
    const minutes = findDateDifference(visit);
    if (minutes > 36 * 60) return 'beyond36Hours';
    if (minutes > 30) return 'within36Hours';
    if (minutes > 0) return 'withinHalfAnHour';
    this.showVisitTimeInvalid();
    return undefined;
  }

  showVisitTimeInvalid(): void {
    this.ui.showBasicAlert(
      this.texts.getValue('geoVisit.label.visitTimeInvalid'),
      this.texts.getValue('geoVisit.label.scheduledVisitTimeError'),
      this.texts.getValue('common.ok'),
    );
  }

  /** Asks whether to issue a digital badge, or else a PIN. */
  showBelowHalfAnHourModal(): Promise<'badge' | 'pin' | undefined> {
    return this.questions.ask(
      {
        header: this.texts.getValue('geoVisit.label.digitalBadge'),
        message: this.texts.getValue('geoVisit.label.generateADigitalBadge'),
      },
      { 'common.no': 'pin', 'common.yes': 'badge' },
    );
  }

  /** Explains how the user will get the badge of a visit just planned. Resolves when the user has read it. */
  async showAboveHalfAnHourModalFromVisit(digitalBadging: boolean | string, locationName: string): Promise<boolean> {
    // If the status is unknown, the reminder to turn on location services does no harm.
    const isLocated = await this.position.status().then(
      (status) => status.locationServicesEnabled,
      () => false,
    );
    if (isLocated) return this.showAboveHalfAnHourModal(digitalBadging, locationName);
    return this.tell(
      'common.alert',
      'Your planned visit has been saved. Have your phone on you with location service enabled to complete the badging process.',
    );
  }

  /** Explains how the user will get the badge of a visit. Resolves when the user has read it. */
  showAboveHalfAnHourModal(digitalBadging: boolean | string, locationName: string): Promise<boolean> {
    if (!isSet(digitalBadging)) {
      return this.tell('geoVisit.label.printedBadge', this.texts.getValue('geoVisit.label.printedBadgeMessage'));
    }
    return this.tell(
      'geoVisit.label.digitalBadge',
      markup`The digital badge will be available when you arrive at ${shown(locationName)}. Have your phone on you with location services enabled.` +
        this.fences.preciseLocationHint,
    );
  }

  /** Asks whether to remind the user 24 hours before the visit. */
  showAAbove36HourModal(): Promise<boolean | undefined> {
    return this.questions.ask(
      { message: this.texts.getValue('geoVisit.label.36HoursMessage') },
      { 'common.no': false, 'common.yes': true },
    );
  }

  private tell(headerKey: string, message: string): Promise<boolean> {
    return this.questions.tell(message, { header: this.texts.getValue(headerKey), button: 'common.ok' });
  }
}
