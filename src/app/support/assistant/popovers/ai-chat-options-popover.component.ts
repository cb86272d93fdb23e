import { Component, ElementRef, inject, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { Arrivals } from '../../../core/ui/arrivals';

/** A menu that opens a new conversation or the list of earlier ones. */
@Component({
  selector: 'app-ai-chat-options-popover',
  imports: [IonItem, IonLabel, IonList],
  template: `
    <ion-list lines="full">
      @if (showType() === 1) {
        <ion-item button [detail]="false" (click)="open('/talmor-aurevo-ai')"><ion-label>New Chat</ion-label></ion-item>
      }
      <ion-item button [detail]="false" (click)="open('/talmor-aurevo-ai/chat-history')">
        <ion-label>History</ion-label>
      </ion-item>
    </ion-list>
  `,
})
export class AiChatOptionsPopoverComponent {
  private readonly arrivals = inject(Arrivals);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** 1 shows "New Chat", which is offered only in a conversation. */
  readonly showType = input(0);

  protected open(url: string): void {
    // Otherwise, the popover would cover the next page.
    void this.host.closest('ion-popover')?.dismiss();
    void this.arrivals.open(url);
  }
}
