/*
 * Runs the saved cards page: it loads the list on entry, asks before a change, and loads again
 * once the change is made. Two states are kept apart on purpose. The latest answer decides what is
 * displayed, while the last known details survive a refusal and decide which kind of card can
 * still be added. Adding a card and editing an address lead to another page, whereas card details
 * are edited through a handoff whose result is awaited here.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, cardOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { failureDetail } from '../../../core/http/failures';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { userInView } from '../../../core/profile/user-in-view';
import { isSuperAdmin } from '../../../core/profile/user-profile';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { LastAnswer } from '../../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { CardDetails, CardProfile, withoutCard } from '../../../pricing/cards';
import { HostedPaymentHandoff } from '../../../pricing/hosted-payment-handoff';
import { UserProfileRefreshService } from '../../../session/user-profile-refresh.service';
import { addCardPageState, isCardWanted } from '../add-card/add-card-page-state';
import { CardProfilePageHandoff } from '../card-profile-page-handoff';
import { CardInfoButtonComponent } from '../info-popover/card-info-button.component';
import { SavedCardComponent } from '../saved-card/saved-card.component';
import { SavedCardsService } from '../saved-cards.service';

/** Lists a representative's saved payment cards. */
@Component({
  selector: 'app-saved-cards',
  imports: [
    BackToolbarComponent,
    CardInfoButtonComponent,
    EmptyStateComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    L10nPipe,
    NotLoadedComponent,
    SavedCardComponent,
  ],
  templateUrl: './saved-cards.component.html',
})
export class SavedCardsComponent {
  private readonly savedCards = inject(SavedCardsService);
  private readonly handoff = inject(CardProfilePageHandoff);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);

  protected readonly profile = userInView();
  /** The cards, or the server's reason for refusing the list. */
  protected readonly answer = new LastAnswer(() => this.getSavedCards(), 'outdated');
  /**
   * Undefined both before the first answer and after a refusal, unlike an empty list, which means
   * that the server answered without cards.
   */
  protected readonly cards = computed(() => this.answer.value()?.cards);
  /** The last known cards, even if the list is refused later. They decide what kind of card can be added. */
  private readonly details = signal<CardDetails>({});
  /**
   * A refused list still lets the user add a card. Otherwise there must be at least one card on
   * display, and the known details must leave room for another.
   */
  protected readonly canAdd = computed(() => {
    const { cards, refusal } = this.answer.value() ?? {};
    return !!refusal || (!!cards?.length && isCardWanted(this.details(), this.profile()));
  });

  /**
   * Editing and removing run through this one guard, including their question and their reload.
   */
  private readonly once = singly();
  /**
   * Watching starts as soon as the component is built, and the returned function ends it.
   */
  private readonly stopWatching = inject(HostedPaymentHandoff).watchSignal();

  constructor() {
    addIcons({ add, cardOutline });
    inject(AnalyticsService).trackPageView('Supplier/Card-Management/SavedCards');
    // Loading is tied to entering the page, not to its construction, so a user who comes back from
    // adding a card gets a fresh list.
    whenEntered(() => void this.load());
  }

  ionViewWillLeave(): void {
    this.stopWatching();
  }

  /** The page doesn't wait for the profile. */
  protected async load(): Promise<void> {
    const { userId = '' } = this.profile();
    // Not awaited, so a slow or hanging profile refresh can't hold up the cards. The company is
    // refreshed only after the profile has arrived.
    void this.refresher.refreshProfile(userId, { quiet: true }).then(() => this.refresher.refreshCompany());
    await this.answer.load();
  }

  protected addNewCard(): void {
    this.openCard();
  }
  protected editBillingAddress(card: CardProfile): void {
    this.openCard(card);
  }

  protected async editCardDetails(card: CardProfile): Promise<void> {
    await this.once(async () => {
      const isSure = await this.isSure('savedCard.label.editCardDetails', 'savedCard.label.editCardDetailsMessage');
      // The list is loaded again only if the handoff reports 'saved'. Any other result leaves the
      // page as it is.
      if (isSure && (await this.handoff.edit(card)) === 'saved') await this.answer.load();
    });
  }

  /**
   * An arrow function, because it is handed to the card component as a value and must keep this
   * page as its "this". The boolean it resolves with tells that card whether its toggle may stay
   * on.
   */
  protected readonly setAsPrimaryCard = async (card: CardProfile): Promise<boolean> => {
    const who = isSuperAdmin(this.profile()) ? 'Admin' : 'User';
    const message = `savedCard.label.changeCardTypeMessageFor${who}`;
    // The last argument turns off dismissal by a tap beside the dialog, unlike the questions for
    // editing and removing.
    const isSure = await this.isSure('savedCard.label.changeCardType', message, false);
    if (!isSure || !(await this.savedCards.setAsPrimary(card))) return false;
    // Awaited before reporting success, so the list has been requested anew by the time the toggle
    // learns the result.
    await this.answer.load();
    return true;
  };

  protected async removeCardProfile(card: CardProfile): Promise<void> {
    await this.once(async () => {
      const isSure = await this.isSure('savedCard.label.removeCardHeader', 'savedCard.label.removeCardMessage');
      if (!isSure || !(await this.savedCards.remove(card))) return;
      // Must come before the reload. If the new list is refused, details isn't replaced, and the
      // removed card would go on counting when the user adds another.
      this.details.update((details) => withoutCard(details, card));
      await this.answer.load();
    });
  }

  /**
   * Supplies the page's latest answer in three forms: the cards, a refusal with its reason, or
   * undefined when the call brought neither.
   */
  private async getSavedCards(): Promise<{ cards?: readonly CardProfile[]; refusal?: string } | undefined> {
    const answer = await this.savedCards.load();
    if (answer.end === 'refused') return { refusal: failureDetail(answer.failure) || 'No saved cards found' };
    if (answer.end !== 'answered') return undefined;
    // Only a list that arrived replaces the details, which is how they outlive a later refusal.
    this.details.set(answer.value);
    return { cards: answer.value.cardList };
  }

  /**
   * Without a card the page opens for a new one, and with a card it opens for that card's address.
   */
  private openCard(card?: CardProfile): void {
    const { existingAddress, ...state } = addCardPageState(this.details(), this.profile(), card);
    // The existing address is passed on only while cards are on display. Spreading undefined adds
    // no key, so after a refusal the state lacks existingAddress altogether.
    void this.arrivals.open('/add-card', { ...state, ...(this.cards() && { existingAddress }) });
  }

  /**
   * Takes localization keys, not finished texts. A dialog that yields no value counts as "No".
   */
  private async isSure(title: string, text: string, backdropDismiss = true): Promise<boolean> {
    const options = { header: this.texts.getValue(title), message: this.texts.getValue(text), backdropDismiss };
    return !!(await this.questions.ask(options, { 'common.no': false, 'common.yes': true }));
  }
}
