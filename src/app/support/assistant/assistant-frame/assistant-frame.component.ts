import { Component, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { ellipsisVertical, informationCircleOutline, send } from 'ionicons/icons';
import { environment } from '../../../../environments/environment';
import { InAppBrowserService } from '../../../core/device/in-app-browser.service';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LazyPage } from '../../../core/ui/overlays/modals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';

const infoPopover: LazyPage = () =>
  import('../popovers/ai-chat-info-popover.component').then((m) => m.AiChatInfoPopoverComponent);
const optionsPopover: LazyPage = () =>
  import('../popovers/ai-chat-options-popover.component').then((m) => m.AiChatOptionsPopoverComponent);

/** The frame around the assistant's pages: the toolbar above, and the box for questions below. */
@Component({
  selector: 'app-assistant-frame',
  imports: [
    BackToolbarComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    IonTextarea,
    IonToolbar,
    L10nPipe,
  ],
  templateUrl: './assistant-frame.component.html',
  styleUrl: './assistant-frame.component.scss',
})
export class AssistantFrameComponent {
  private readonly ui = inject(UiHelperService);
  private readonly browser = inject(InAppBrowserService);

  /** Where "Back" leads if no other page was open before. */
  readonly defaultHref = input.required<string>();
  /** 1 adds "New Chat" to the menu. */
  readonly showType = input(0);
  /** The text in the box. */
  readonly userMessage = model.required<string>();

  /** Emits when the user sends the text, unless it is blank. */
  readonly sent = output();

  constructor() {
    addIcons({ ellipsisVertical, informationCircleOutline, send });
  }

  protected showInfoPopover(tap: Event): void {
    this.ui.openPopover(infoPopover, tap, {}, 'talmorchat-info-popover-class');
  }

  protected showOptionsMenu(tap: Event): void {
    this.ui.openPopover(optionsPopover, tap, { showType: this.showType() }, 'talmorchat-popover-class');
  }

  protected send(key?: Event): void {
    // The Enter key must not add a line break.
    key?.preventDefault();
    if (this.userMessage().trim()) this.sent.emit();
  }

  protected launchPrivacyPolicy(): void {
    this.browser.openURLInSysBrowser(environment.privacyPolicyUrl);
  }
}
