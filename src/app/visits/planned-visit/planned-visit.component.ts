import { Component, DestroyRef, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { alarmOutline, apps, locationOutline, person, walkOutline, warning } from 'ionicons/icons';
import { BadgingDao } from '../../badging/stored/badging-dao';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { turns } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { LocalNotificationRecord } from '../../platform/local-notifications';
import { VisitStart } from '../account-picker/visit-start';
import { PlannedVisitRow, plannedVisitRows } from './planned-visits';
import { VisitActions } from './visit-actions';

/** The data that notifications pass to this page. */
interface PlannedVisitArrival {
  /** Its id is that of the visit. */
  notificationExpired: LocalNotificationRecord;
}

/** The icon at the end of a visit's row, by its standing. */
const marks = {
  expired: { icon: 'warning', color: 'talmor-orange', name: 'Expired Pin' },
  badge: { icon: 'person', color: 'talmor-green', name: 'Digital Badge' },
  pin: { icon: 'apps', color: 'talmor-blue', name: 'Pin' },
  none: undefined,
};

/** Lists the visits stored on the phone, with their PINs and badges. It works without a signal. */
@Component({
  selector: 'app-planned-visit',
  imports: [
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    RefresherComponent,
    ToolbarComponent,
  ],
  templateUrl: './planned-visit.component.html',
})
export class PlannedVisitComponent {
  private readonly dao = inject(BadgingDao);
  private readonly visits = inject(StoredVisits);
  private readonly actions = inject(VisitActions);
  private readonly start = inject(VisitStart);
  private readonly arrivals = inject(Arrivals);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /** Undefined before the first read. */
  protected readonly plannedVisitList = signal<readonly PlannedVisitRow[] | undefined>(undefined);

  protected readonly marks = marks;
  private readonly turn = turns();

  constructor() {
    addIcons({ alarmOutline, apps, locationOutline, person, walkOutline, warning });
    this.analytics.trackPageView('Supplier/Planned Visit');
    const changes = this.events.subscribe('user:geoLocationUpdate', () => void this.getUserPlannedAVisit());
    inject(DestroyRef).onDestroy(() => changes.unsubscribe());
    whenEntered(() => this.enter());
  }

  protected async openVisitActionSheet(visit: PlannedVisitRow): Promise<void> {
    await this.actions.openVisitActionSheet(visit);
    // A refusal at the checkpoint closes the PIN page, but sends no event to reload the list.
    await this.getUserPlannedAVisit();
  }

  protected openSearchModal(): void {
    void this.start.openSearchModal();
  }

  /** Keeps the old list until the new one is read, because the user may need a PIN right away. */
  protected getUserPlannedAVisit(): Promise<void> {
    return this.turn(async () => {
      try {
        const visits = this.visits.expirePins(await this.dao.getPlannedVisit());
        this.plannedVisitList.set(plannedVisitRows(visits));
      } catch (error) {
        console.error('Could not read the planned visits', error);
        this.plannedVisitList.update((rows) => rows ?? []);
      }
      this.report(this.plannedVisitList() ?? []);
    });
  }

  private enter(): void {
    this.events.publish('user:dependantAppOpened', false);
    void this.getUserPlannedAVisit();
    const notification = this.arrivals.take<PlannedVisitArrival>()?.notificationExpired;
    if (notification) void this.actions.confirmNotificationExpired(notification.id, notification);
  }

  private report(rows: readonly PlannedVisitRow[]): void {
    const event = 'Planned_Visit_Planned_List';
    this.analytics.insertArrayOfObjectForAnalytics(event, rows);
    this.analytics.trackSuccessEvent(event, rows.length ? {} : { message: 'No Planned Visit' });
  }
}
