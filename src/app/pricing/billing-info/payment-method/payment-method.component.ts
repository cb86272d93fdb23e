/*
 * Presents the payment options and tells the parent what the buyer picks or wants to edit. The
 * chosen value comes in as an input and goes out as an event, so the parent owns the choice and
 * must pass the new value back.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { pencil } from 'ionicons/icons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../../core/localization/safe-html.pipe';
import { userInView } from '../../../core/profile/user-in-view';
import { isSuperAdmin } from '../../../core/profile/user-profile';
import { CardProfile, cardTypeNames, displayCardTypeName, getCardTypeImage } from '../../cards';
import { newCard, PaymentOption } from '../payment-options';

/** Lets the buyer choose a card to pay with. */
@Component({
  selector: 'app-payment-method',
  imports: [IonIcon, L10nPipe, SafeHtmlPipe],
  templateUrl: './payment-method.component.html',
  styleUrl: './payment-method.component.scss',
})
export class PaymentMethodComponent {
  readonly options = input.required<readonly PaymentOption[]>();
  readonly chosen = input.required<string>();

  readonly choose = output<string>();
  readonly edit = output<CardProfile>();

  private readonly profile = userInView();
  private readonly isSuperAdmin = computed(() => isSuperAdmin(this.profile()));

  /**
   * A template reaches only members of its class, so these imports are repeated as fields.
   */
  protected readonly newCard = newCard;
  protected readonly getCardTypeImage = getCardTypeImage;
  protected readonly cardTypeNames = cardTypeNames;

  constructor() {
    // Ionicons finds an icon by name only after it is registered.
    addIcons({ pencil });
  }

  protected nameOf(card: CardProfile): string {
    // The same primary card is a "Personal Primary Card" for a super admin and a "Primary Card"
    // for others.
    return displayCardTypeName(card, this.isSuperAdmin());
  }
}
