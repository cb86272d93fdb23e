/*
 * Lists sample conversations from a signal and lets the user open one, delete one or start a new
 * one. The samples are made anew with each instance of the component, so a deletion lasts only as
 * long as that instance and reaches neither a server nor the storage. Opening and starting share
 * one method and differ only in the session id in the URL.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { lightFormat } from 'date-fns/lightFormat';
import { addIcons } from 'ionicons';
import { add, addCircleOutline, chatbubbleOutline, chatbubblesOutline, trash } from 'ionicons/icons';
import { Arrivals } from '../../../core/ui/arrivals';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../../kit/empty-state/empty-state.component';
import { SwipedRowsComponent } from '../../../kit/swiped-rows/swiped-rows.component';

/** An earlier conversation. */
interface ChatSession {
  /**
   * Must be unique within the list, because a deletion removes every entry with this id. It also
   * goes into the URL of the chat as it is.
   */
  id: string;
  title: string;
  lastMessage: string;
  /** The time of the last message. */
  timestamp: Date;
  messageCount: number;
}

/** Samples of what the list will look like, because the agent doesn't provide earlier conversations yet. */
function sampleSessions(): ChatSession[] {
  // The columns are the title, the last message, the age in days and the number of messages, with
  // the newest first. `as const` keeps each row a tuple, so that every column has its own type
  // below.
  const samples = [
    ['Supply Chain Disruption Query', 'Thank you for your question. Let me analyze that for you.', 1, 8],
    ['Healthcare Operations Optimization', 'Our AI analysis suggests that you should consider...', 2, 12],
    ['Predictive Analytics Discussion', 'I can assist you with supply chain insights.', 3, 5],
    ['Inventory Management Help', 'Based on current data, I recommend...', 5, 15],
    ['Vendor Credentialing Support', 'I understand your concern. Let me help you with that.', 7, 6],
  ] as const;
  return samples.map(([title, lastMessage, days, messageCount], i) => {
    // A day has 86,400,000 milliseconds, so an age of 2 gives the moment 172,800,000 ms ago. The
    // dates are relative to now and never look old.
    const timestamp = new Date(Date.now() - days * 86_400_000);
    // The ids count from 1, so the five rows get '1' to '5'.
    return { id: String(i + 1), title, lastMessage, timestamp, messageCount };
  });
}

/** Lists the earlier conversations. */
@Component({
  selector: 'app-chat-history',
  imports: [BackToolbarComponent, EmptyStateComponent, IonButton, IonButtons, IonContent, IonIcon, SwipedRowsComponent],
  templateUrl: './chat-history.component.html',
  styleUrl: './chat-history.component.scss',
})
export class ChatHistoryComponent {
  private readonly arrivals = inject(Arrivals);

  protected readonly chatSessions = signal(sampleSessions());

  constructor() {
    addIcons({ add, addCircleOutline, chatbubbleOutline, chatbubblesOutline, trash });
  }

  protected openChatSession({ id }: ChatSession): void {
    this.openChat(`?sessionId=${id}`);
  }

  protected deleteChatSession({ id }: ChatSession): void {
    // `filter` returns a new array, which the signal needs to notice the change, as it compares by
    // identity.
    this.chatSessions.update((sessions) => sessions.filter((session) => session.id !== id));
  }

  protected startNewChat(): void {
    this.openChat();
  }

  /** Such as "3/5/24, 2:07 PM". */
  protected timeOf({ timestamp }: ChatSession): string {
    // Uses the time zone of the device. `lightFormat` knows no locales, so the form is the same in
    // every language.
    return lightFormat(timestamp, 'M/d/yy, h:mm a');
  }

  private openChat(query = ''): void {
    // Without the empty object, a conversation that is still open would go on.
    void this.arrivals.open(`/talmor-aurevo-ai/chat${query}`, {});
  }
}
