import { Component, ElementRef, inject, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { Arrivals } from '../../../core/ui/arrivals';

/** Leads to a new conversation and to the earlier ones. */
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

  /** 1 in a conversation: only there a new one can begin. */
  readonly showType = input(0);

  protected open(url: string): void {
    // It would lie over the page.
    void this.host.closest('ion-popover')?.dismiss();
    void this.arrivals.open(url);
  }
}
