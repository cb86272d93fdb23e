/*
 * Shows a short menu of billing pages and opens the one that is tapped. The entries are worked out
 * from the login profile when the component is created, and a profile that doesn't qualify gets an
 * empty list, not disabled rows.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { Arrivals } from '../../core/ui/arrivals';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';

/** Leads to the pages for payment cards, the company's plan and the service package. */
@Component({
  selector: 'app-membership',
  imports: [BackToolbarComponent, IonContent, IonItem, IonLabel, IonList, L10nPipe],
  template: `
    <app-back-toolbar [title]="'membership.title' | l10n" defaultHref="/settings" />
    <ion-content>
      <ion-list class="group" lines="full">
        @for (entry of entries; track entry.url) {
          <ion-item button detail (click)="open(entry.url)">
            <ion-label>{{ entry.text | l10n }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
})
export class MembershipComponent {
  private readonly arrivals = inject(Arrivals);

  /**
   * The profile is read once, so a later change to it doesn't alter the menu of an existing
   * instance. The helper is a constant declared below the class, which works because this
   * initializer runs only when an instance is created, after the module has been evaluated.
   */
  protected readonly entries = entriesFor(inject(LoginProfileService).getLoginUserProfile());

  constructor() {
    inject(AnalyticsService).trackPageView('supplier-app/settings/membership');
  }

  /**
   * The url serves both as the destination and as the key by which the template tracks rows, so it
   * has to be unique among the entries.
   */
  protected open(url: string): void {
    void this.arrivals.open(url);
  }
}

/** Only representatives who have paid have these pages. */
const entriesFor = ({ paidUser, actorType }: Partial<UserProfile>) =>
  paidUser && actorType === 'VREP'
    ? [
        { text: 'paymentMethod.title', url: '/saved-cards' },
        { text: 'tierManagement.card.title', url: '/tier-management' },
        { text: 'packageManagement.title', url: '/package-management' },
      ]
    : [];
