import { Component, computed, inject, signal } from '@angular/core';
import { form, FormField, FormRoot, required } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { pencil } from 'ionicons/icons';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { equals, SqlService } from '../../badging/stored/sql.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { FieldMessageDirective, showMessages } from '../../kit/field-message.directive';
import { WatchedPlace, watchedPlaces } from './watched-places';

const fields = [
  { name: 'lat', label: 'Latitude', placeholder: 'Latitude' },
  { name: 'long', label: 'Longitude', placeholder: 'Longitude' },
  { name: 'radius', label: 'Radius', placeholder: 'radius' },
] as const;

/** Shows testers the fences that the phone watches, and lets them move a fence to their own position. */
@Component({
  selector: 'app-geo-cache',
  imports: [
    BackToolbarComponent,
    FieldMessageDirective,
    FormField,
    FormRoot,
    IonButton,
    IonContent,
    IonIcon,
    IonInput,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
  ],
  templateUrl: './geo-cache.component.html',
})
export class GeoCacheComponent {
  private readonly fences = inject(GeofenceProvider);
  private readonly dao = inject(BadgingDao);
  private readonly sql = inject(SqlService);
  private readonly events = inject(EventsService);

  private readonly places = signal(watchedPlaces([], []));
  /** The place whose editor is open. */
  protected readonly edited = signal<WatchedPlace | undefined>(undefined);
  private readonly entered = signal<Pick<WatchedPlace, 'lat' | 'long' | 'radius'>>({ lat: '', long: '', radius: '' });
  protected readonly fenceForm = form(
    this.entered,
    (path) => {
      // A number field is empty until it holds a number.
      for (const { name } of fields) required(path[name]);
    },
    { submission: { action: () => this.save(), onInvalid: showMessages } },
  );
  /** Empty until the phone's position is known. */
  protected readonly lists = computed(() => {
    if (!this.fences.userCurrentLocation) return [];
    const { recent, planned } = this.places();
    return [
      { head: 'Recent SignIn Locations', places: recent },
      { head: 'User Plan a Visit Locations', places: planned },
    ].filter(({ places }) => places.length);
  });

  protected readonly fields = fields;

  constructor() {
    addIcons({ pencil });
    whenEntered(() => void this.load());
  }

  protected isInside(place: WatchedPlace): boolean {
    return this.fences.isAt(place);
  }

  protected edit(place: WatchedPlace): void {
    const { lat, long, radius } = place;
    this.fenceForm().reset({ lat, long, radius });
    this.edited.set(place);
  }

  private async save(): Promise<void> {
    const { geoCacheId, planAVisitId } = this.edited() ?? {};
    const fence = this.entered();
    if (geoCacheId) await attempt(this.sql.update('geo_caching', fence, equals({ _id: geoCacheId })));
    if (planAVisitId) await attempt(this.sql.update('geo_location', fence, equals({ userPlanVisitOid: planAVisitId })));
    await this.load();
    this.events.publish('user:geoLocationUpdate');
  }

  private async load(): Promise<void> {
    const [recent, visits] = await Promise.all([
      attempt(this.dao.getUserPreferenceData()),
      attempt(this.dao.getPlannedVisit()),
    ]);
    this.places.set(watchedPlaces(recent ?? [], visits ?? []));
    this.edited.set(undefined);
  }
}

/** Only logs a failure, because the other table may still work. */
const attempt = <T>(work: Promise<T>): Promise<T | undefined> =>
  work.catch((error: unknown) => {
    console.error('Could not read or change the fences', error);
    return undefined;
  });
