/*
 * Loads the printed badges each time the page is entered and keeps the latest answer, from which
 * the visible list is computed. Signing in or out, showing the code and opening the details all go
 * through a similar path: take a presence check, wait for the action, then load again if something
 * may have changed and the user is still here. Signing in or out differs in that it reloads after
 * a failure too, but quietly.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { addCircle, listOutline, logIn, logOut } from 'ionicons/icons';
import { BadgingEventRecord, PrintedBadges } from '../../badging/printed-badges';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { LazyPage, Modals } from '../../core/ui/overlays/modals';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { whenEntered } from '../../core/ui/when-entered';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { VisitStart } from '../account-picker/visit-start';
import { BadgeActions } from './badge-actions';
import { badgeTime, canSignOut } from './printed-badge';

/**
 * A function instead of the class itself, so the import starts only when it is called.
 */
const detailsPage: LazyPage = () => import('./badging-details.component').then((m) => m.BadgingDetailsComponent);

/** Lists the representative's printed badges, which can be signed in and out here. */
@Component({
  selector: 'app-badging',
  imports: [
    EmptyStateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    NotLoadedComponent,
    RefresherComponent,
    ToolbarComponent,
  ],
  templateUrl: './badging.component.html',
  styleUrl: './badging.component.scss',
})
export class BadgingComponent {
  private readonly printed = inject(PrintedBadges);
  private readonly actions = inject(BadgeActions);
  private readonly start = inject(VisitStart);
  private readonly arrivals = inject(Arrivals);
  private readonly modals = inject(Modals);

  protected readonly answer = new LastAnswer((quiet) => this.getAllSignInAndOutRequest(quiet), 'outdated');
  /**
   * Gives an empty list before the first answer, after a failed load and after a refusal, so the
   * list can be looped over in each case. The answer itself still tells a refusal from a failure.
   */
  protected readonly badges = computed(() => {
    const answer = this.answer.value();
    return !answer || answer === 'refused' ? [] : answer;
  });

  protected readonly badgeTime = badgeTime;
  protected readonly canSignOut = canSignOut;
  private readonly once = singly();

  constructor() {
    addIcons({ addCircle, listOutline, logIn, logOut });
    inject(AnalyticsService).trackPageView('Supplier/Badging');
    // Ionic can keep a page alive while another one covers it, and the constructor doesn't run
    // again on return. Loading on entry brings the list up to date then as well.
    whenEntered(() => void this.answer.load());
  }

  protected async confirmBadging(badge: BadgingEventRecord, action: 'Sign In' | 'Sign Out'): Promise<void> {
    // Taken before the question opens, so that leaving during the question or during the request
    // counts as having left.
    const isHere = this.arrivals.stay();
    const isDone = await this.actions.confirmBadging(badge, action);
    // The user has just been told if it failed, so the list then reloads without another alert.
    if (isDone !== undefined && isHere()) await this.answer.load(!isDone);
  }

  protected callSignOutQRCode(badge: BadgingEventRecord): Promise<void> {
    // The badge may have been signed out by a scan while the code was open, so the list is loaded
    // again once it closes.
    return this.reloadAfter(() => this.actions.callSignOutQRCode(badge));
  }

  protected presentBadgingDetailsModal(badgingDetails: BadgingEventRecord): Promise<void> {
    return this.reloadAfter(() =>
      this.once(async () => {
        await this.modals.open(detailsPage, { badgingDetails });
        // Counts as a change however the details were closed, because the badge may have been
        // signed in or out there and the modal's result doesn't tell.
        return true;
      }),
    );
  }

  protected openSearchModal(): void {
    void this.start.openSearchModal();
  }

  /** If there are no badges, the server may refuse the request, or send an empty list. */
  private async getAllSignInAndOutRequest(
    quiet: boolean,
  ): Promise<readonly BadgingEventRecord[] | 'refused' | undefined> {
    // Keeps three outcomes apart: an answer gives its list, even if that is empty, a refusal gives
    // 'refused', and the other ends, such as 'offline' or 'reported', give undefined.
    const result = await this.printed.getAllSignInAndOut(quiet);
    return result.end === 'answered' ? result.value : result.end === 'refused' ? 'refused' : undefined;
  }

  /** Skips the reload once another page is open, because the loader would cover that page. */
  private async reloadAfter(change: () => Promise<boolean | undefined>): Promise<void> {
    // The check must be taken before change runs, since it compares against the moment it was
    // made. A change that resolves with false or undefined skips the reload.
    const isHere = this.arrivals.stay();
    if ((await change()) && isHere()) await this.answer.load();
  }
}
