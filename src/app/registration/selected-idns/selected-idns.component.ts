/*
 * Lists the cart's health systems, lets the user remove them and starts the registration with the
 * rest. On entering, the page loads the server's cart, and the outcome decides what the footer
 * offers. Registering is possible only once that cart is known and the selection isn't empty. The
 * tap first brings up a notice, and CartRegistration takes over when the user agrees to it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { addIcons } from 'ionicons';
import { chevronForward, listOutline, trashOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { singly } from '../../core/time/turns';
import { Questions } from '../../core/ui/overlays/questions';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { HealthSystemCart } from '../health-system-cart';
import { CartRegistration } from './cart-registration';

/** Lists the selected health systems, and registers the representative with all of them. */
@Component({
  selector: 'app-selected-idns',
  imports: [
    BackToolbarComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
  ],
  template: `
    <app-back-toolbar [title]="'accounts.label.selectedIdns' | l10n" defaultHref="/add-account" />
    <ion-content>
      @if (selected().length) {
        <ion-list class="group" lines="full">
          @for (idn of selected(); track idn.oid) {
            <ion-item>
              <ion-label class="ion-text-wrap">
                <h2>{{ idn.companyName }}</h2>
              </ion-label>
              <ion-button
                slot="end"
                fill="clear"
                color="talmor-red"
                [attr.aria-label]="'Remove ' + idn.companyName"
                (click)="cart.remove(idn)"
              >
                <ion-icon aria-hidden="true" slot="icon-only" name="trash-outline" />
              </ion-button>
            </ion-item>
          }
        </ion-list>
      } @else {
        <app-empty-state icon="list-outline" [message]="'accounts.label.noSelectedIdns' | l10n" />
      }
    </ion-content>
    <ion-footer>
      @if (isKnown() === false) {
        <ion-button expand="block" fill="outline" (click)="load()">{{ 'common.reload' | l10n }}</ion-button>
      } @else {
        <ion-button expand="block" [disabled]="!isKnown() || !selected().length" (click)="register()">
          {{ 'selectedIdns.label.register' | l10n }}
          <ion-icon aria-hidden="true" slot="end" name="chevron-forward" />
        </ion-button>
      }
    </ion-footer>
  `,
})
export class SelectedIdnsComponent {
  /**
   * Visible to the template, which removes entries through the cart directly. The list then
   * updates through the signal below.
   */
  protected readonly cart = inject(HealthSystemCart);
  private readonly registration = inject(CartRegistration);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  protected readonly selected = this.cart.selectedIDNsList;
  /** Whether the server's cart is loaded; undefined while loading. Without it, saved health systems may be missing. */
  protected readonly isKnown = signal<boolean | undefined>(undefined);

  /**
   * Covers the notice and the whole registration, so a second tap can't start another one
   * meanwhile.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ chevronForward, listOutline, trashOutline });
    inject(AnalyticsService).trackPageView('Supplier/SelectedIdnsPage');
    // Loads on entering and not just on creation, because Ionic can keep a page alive and show it
    // again later.
    whenEntered(() => void this.load());
  }

  /**
   * Goes back to undefined first, which disables the register button and hides the reload button
   * while the cart is loading. A result of false brings up the reload button, which calls this
   * method again; true enables registering if something is selected.
   */
  protected async load(): Promise<void> {
    this.isKnown.set(undefined);
    this.isKnown.set(await this.cart.find());
  }

  /**
   * The notice comes before any request: if the user closes it without agreeing, the cart isn't
   * saved and nothing is registered. The wait for begin() is inside the guard, so the button stays
   * without effect until the registration has ended, whether it opened a page or stopped at a
   * failure.
   */
  protected async register(): Promise<void> {
    await this.once(async () => {
      const header = this.texts.getValue('multiSearch.infoTitle');
      const message = this.texts.getValue('multiSearch.infoDetail');
      if (await this.questions.tell(message, { header })) await this.registration.begin();
    });
  }
}
