/*
 * Presents one saved card and derives what it shows from the card and profile inputs through
 * computed signals. Edit and remove requests leave as outputs, while the wish to make the card
 * primary goes through a callback input, because this component has to learn the outcome to
 * correct its toggle.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { isSuperAdmin, UserProfile } from '../../../core/profile/user-profile';
import { CardProfile, cardTypeNames, displayCardTypeName, getCardTypeImage, holderOf } from '../../../pricing/cards';
import { cardExpiry } from '../card-expiry';

/** A saved card. A tap shows its details and its buttons. */
@Component({
  selector: 'app-saved-card',
  imports: [IonButton, IonIcon, IonToggle, L10nPipe],
  templateUrl: './saved-card.component.html',
  styleUrl: './saved-card.component.scss',
})
export class SavedCardComponent {
  readonly card = input.required<CardProfile>();
  readonly profile = input.required<Partial<UserProfile>>();
  /** Asks the user first, and resolves with false if the card doesn't become the primary one. */
  readonly setAsPrimary = input.required<(card: CardProfile) => Promise<boolean>>();

  readonly editBillingAddress = output<CardProfile>();
  readonly editCardDetails = output<CardProfile>();
  readonly removeCard = output<CardProfile>();

  protected readonly isExpanded = signal(false);
  protected readonly isSwapped = signal(false);
  protected readonly isSuperAdmin = computed(() => isSuperAdmin(this.profile()));
  protected readonly name = computed(() => displayCardTypeName(this.card(), this.isSuperAdmin()));
  protected readonly picture = computed(() => getCardTypeImage(this.card().cardTypeCode));
  protected readonly typeName = computed(() => cardTypeNames[this.card().cardTypeCode] ?? '');
  /**
   * The clock is read inside the computation, so the result is renewed when the card input
   * changes, not merely because time passes.
   */
  protected readonly expiry = computed(() => cardExpiry(this.card(), new Date()));
  protected readonly secondLine = computed(() => holderOf(this.card()).address2);
  /**
   * A company card never counts as secondary, even when its primaryCard flag is unset.
   */
  protected readonly isSecondary = computed(
    () => this.card().cardCategory === 'INDIVIDUAL' && !this.card().primaryCard,
  );
  /** The company's card can be edited only by the super admin who has registered it. */
  protected readonly canEdit = computed(() => {
    // With a CORPORATE card whose userOid is 'REP1', a super admin with oid 'REP1' may edit and
    // one with 'REP2' may not. Cards of other categories pass at once.
    const { cardCategory, userOid } = this.card();
    return cardCategory !== 'CORPORATE' || (this.isSuperAdmin() && userOid === this.profile().oid);
  });

  constructor() {
    addIcons({ chevronDown });
  }

  protected async swap(isWanted: boolean): Promise<void> {
    this.isSwapped.set(isWanted);
    // The signal already holds the wanted state here, so setting it back to false is a real change
    // that reaches its readers. Had it stayed false during the question, this call would notify
    // nobody. A successful change leaves it on.
    if (isWanted && !(await this.setAsPrimary()(this.card()))) this.isSwapped.set(false);
  }
}
