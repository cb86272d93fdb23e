/*
 * Lists the legal documents that apply to the signed-in user and opens a tapped one outside the
 * app. The list is built once from the profile and the environment's addresses, and the template
 * renders it section by section. A tap is reported to analytics and then handed to the browser
 * service. From its creation until the user leaves it, the page also keeps an offline watcher that
 * publishes an event.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { EventsService } from '../../core/events/events.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { sayWhenOffline } from '../../kit/say-when-offline';

interface LegalDocument {
  /**
   * A localization key, not a text. The template translates it, and also tracks entries by it, so
   * it must be unique within a section.
   */
  title: string;
  url: string;
  /** The name of the document in analytics. */
  action_type: string;
}

interface Section {
  /**
   * Also a localization key. The template tracks sections by it, so two sections must not share
   * one.
   */
  head: string;
  entries: LegalDocument[];
}

/** Returns the documents that apply to a user. */
function sectionsFor({ actorType, enableMcsAddon }: Partial<UserProfile>): Section[] {
  const { termsOfUse, privacyPolicyUrl, termsOfService } = environment;
  const { servicePackageTermsUrl, myCredentialingTermsUrl, bgoAdditionalTermsUrl } = environment;
  const forAll = [
    { title: 'legal.label.termsOfUse', url: termsOfUse, action_type: 'TermsOfUse' },
    { title: 'legal.label.privacyPolicy', url: privacyPolicyUrl, action_type: 'PrivacyPolicy' },
  ];
  // Built for everyone, but listed only for representatives whose profile has the add-on.
  const addOn = { title: 'legal.label.mcsTerms', url: myCredentialingTermsUrl, action_type: 'myCredentialingTerms' };
  // The order here is the order on the page. The add-on's terms go in third place when present,
  // and the spread of an empty array leaves no gap when not.
  const forSuppliers = [
    { title: 'legal.label.termsOfService', url: termsOfService, action_type: 'TermsOfService' },
    { title: 'package.servicePackageTerms.label', url: servicePackageTermsUrl, action_type: 'ServicePackageTerms' },
    ...(enableMcsAddon ? [addOn] : []),
    { title: 'legal.label.bgoTerms', url: bgoAdditionalTermsUrl, action_type: 'bgoAdditionalTerms' },
  ];
  // Each common document becomes a section of its own, headed by its own title, while the supplier
  // documents share one. A representative with the add-on gets three sections with 1, 1 and 4
  // entries, and everybody who is not a representative gets the first two.
  return [
    ...forAll.map((entry) => ({ head: entry.title, entries: [entry] })),
    ...(actorType === 'VREP' ? [{ head: 'legal.label.termsOfService', entries: forSuppliers }] : []),
  ];
}

/** The page with the legal documents, which open in the system's browser. */
@Component({
  selector: 'app-legal',
  imports: [IonContent, IonItem, IonLabel, IonList, L10nPipe, ToolbarComponent],
  template: `
    <app-toolbar [title]="'legal.label.title' | l10n" />
    <ion-content>
      @for (section of sections; track section.head) {
        <section class="group">
          <h2 class="group-head ion-color ion-color-talmor-blue">{{ section.head | l10n }}</h2>
          <ion-list lines="full">
            @for (entry of section.entries; track entry.title) {
              <ion-item button detail (click)="open(entry)">
                <ion-label>{{ entry.title | l10n }}</ion-label>
              </ion-item>
            }
          </ion-list>
        </section>
      }
    </ion-content>
  `,
  // The capitals come from CSS, because a screen reader may spell out a text that is written in capitals.
  styles: `
    .group-head {
      text-transform: uppercase;
    }
  `,
})
export class LegalComponent {
  private readonly browser = inject(InAppBrowserService);
  private readonly events = inject(EventsService);
  private readonly analytics = inject(AnalyticsService);

  /**
   * Read once at creation, so a profile that changes while the page is open does not change the
   * list.
   */
  protected readonly sections = sectionsFor(inject(LoginProfileService).getLoginUserProfile());

  /**
   * The watcher starts together with the page. The returned function ends it and must be kept for
   * when the user leaves.
   */
  private readonly stopWatching = sayWhenOffline(() => this.events.publish('supplier:openedCardProfileIAB', false));

  constructor() {
    this.analytics.trackPageView('Legal');
  }

  /**
   * Ionic calls this just before it moves to another page. Ionic can keep a page alive in its
   * stack, so waiting for the component's destruction could leave the watcher running behind other
   * pages.
   */
  ionViewWillLeave(): void {
    this.stopWatching();
  }

  protected open({ url, action_type }: LegalDocument): void {
    const action = 'legal_open_external_url';
    // Reported before the browser opens, since the app may go to the background then. The document
    // is told apart by action_type, as the action is the same for all of them.
    this.analytics.trackRequestEvent(action, { category: 'Legal_Page_Landing', action, action_type });
    this.browser.openURLInSysBrowser(url);
  }
}
