import { Component, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { ServiceCatalogue } from '../../core/catalogue/service-catalogue';
import { listOf } from '../../core/http/answers';
import { HttpService } from '../../core/http/http.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { PickListComponent } from '../../kit/pick-list/pick-list.component';
import { BadgingLocation } from './badging-location';

const { GET_CUSTOMER_LOCATIONS, SAVE_USER_DEFAULT_LOCATION } = ServiceCatalogue.DEFAULT_LOCATION_SERVICES_CONFIG;
const SAVE_EVENT = 'Settings_Save_Default_Location';

/**
 * A modal in which hospital staff choose a location of their health system, as their default one or for a filter.
 * It closes with the chosen `BadgingLocation`, or with undefined if the user cancels.
 */
@Component({
  selector: 'app-badging-history-filter',
  imports: [IonContent, L10nPipe, ModalToolbarComponent, NotLoadedComponent, PickListComponent],
  templateUrl: './badging-history-filter.component.html',
})
export class BadgingHistoryFilterComponent implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly http = inject(HttpService);
  private readonly profiles = inject(LoginProfileService);
  private readonly texts = inject(LocalizationService);
  private readonly analytics = inject(AnalyticsService);

  /** The caller's own object: the choice is written into it. */
  readonly selectedBadgingLocation = input<BadgingLocation>({ oid: '', id: '', name: '' });
  readonly customerOid = input('');
  readonly buyerOid = input('');
  /** With "filter", nothing is saved and "All Locations" is offered. Without it, the choice is saved as the default. */
  readonly isFor = input<'filter'>();

  protected readonly locations = new LastAnswer(async (): Promise<readonly BadgingLocation[] | undefined> => {
    const answer = await this.http.answerTo(GET_CUSTOMER_LOCATIONS, { customerOid: this.customerOid() });
    return answer ? [...this.allLocations(), ...listOf<BadgingLocation>(answer)] : undefined;
  });
  protected readonly saving = signal<BadgingLocation | undefined>(undefined);
  protected readonly chosen = linkedSignal(() =>
    this.locations.value()?.find(({ oid }) => oid === this.selectedBadgingLocation().oid),
  );

  protected readonly label = ({ id }: BadgingLocation): string => id;

  ngOnInit(): void {
    void this.locations.load();
  }

  protected async selectBadgingHistoryLocation(row: BadgingLocation): Promise<void> {
    if (this.saving()) return;
    if (this.isFor() !== 'filter') {
      this.saving.set(row);
      const isSaved = await this.saveAsDefault(row);
      this.saving.set(undefined);
      if (!isSaved) return;
    }
    this.chosen.set(row);
    const { oid, id, name } = row;
    Object.assign(this.selectedBadgingLocation(), { oid, id, name });
    // The result is a copy, so that a signal sees a new object.
    void this.dialog.dismiss({ oid, id, name });
  }

  /** Updates the profile even if the user has closed the picker meanwhile, as the server has accepted the change. */
  private async saveAsDefault({ oid, id, name }: BadgingLocation): Promise<boolean> {
    const request = { locationOid: oid, buyerOid: this.buyerOid() };
    this.analytics.trackRequestEvent(SAVE_EVENT, request);
    const end = await this.http.invokeService(SAVE_USER_DEFAULT_LOCATION, request);
    if (end !== 'answered') return false;

    this.analytics.trackRequestEvent(`${SAVE_EVENT}_Success`, { status: 'save Customer Location', ...request });
    return !!(await this.profiles.update({ defaultLocationOid: oid, locationId: id, locationName: name }));
  }

  private allLocations(): BadgingLocation[] {
    const text = this.texts.getValue('badgingHistory.label.allLocations');
    return this.isFor() === 'filter' ? [{ oid: '', id: text, name: text }] : [];
  }
}
