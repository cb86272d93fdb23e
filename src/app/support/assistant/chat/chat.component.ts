/*
 * Keeps the conversation as one list of rendered messages, the user's questions and the agent's
 * answers. A question comes either from the page that led here, which starts afresh through begin,
 * or from the text field through sendMessage, and both meet in ask. There it is shown at once, a
 * token is fetched, and the agent's answer passes through receive into the same list. The chat id
 * of one answer is sent along with the next question, which ties them together.
 */
import { Component, DestroyRef, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { EMPTY, from, Subject, switchMap, takeUntil } from 'rxjs';
import { Arrivals } from '../../../core/ui/arrivals';
import { whenEntered } from '../../../core/ui/when-entered';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';
import { CommonProvider } from '../../../session/common-provider';
import { AssistantFrameComponent } from '../assistant-frame/assistant-frame.component';
import { FirstQuestion } from '../first-question';
import { MarkdownService } from '../markdown/markdown.service';
import { AgentChatResponse, ChatAgent } from './chat-agent';

interface ChatMessage {
  sender: 'user' | 'ai';
  html: string;
  /** Set only for questions. */
  type?: FirstQuestion['type'];
}

const noAnswer = 'Something went wrong while loading the data. Please refresh the page or try again later!';

/** A conversation with the assistant. It lasts as long as the page. */
@Component({
  selector: 'app-chat',
  imports: [AssistantFrameComponent, IonSpinner, OutsideLinksDirective],
  templateUrl: './chat.component.html',
  styleUrl: './chat.component.scss',
})
export class ChatComponent {
  private readonly agent = inject(ChatAgent);
  private readonly markdown = inject(MarkdownService);
  private readonly common = inject(CommonProvider);
  private readonly arrivals = inject(Arrivals);

  private readonly entries = viewChild.required<ElementRef<HTMLElement>>('entries');

  protected readonly messages = signal<readonly ChatMessage[]>([]);
  protected readonly isLoading = signal(false);
  protected readonly userMessage = signal('');

  private chatId = '';
  /**
   * Emits when a new conversation begins or the page is destroyed, and ask stops listening for its
   * answer then.
   */
  private readonly ends = new Subject<void>();

  constructor() {
    inject(DestroyRef).onDestroy(() => this.ends.next());
    whenEntered(() => {
      const handed = this.arrivals.take<FirstQuestion>();
      // When the user comes back to the page, nothing is passed, and the conversation stays.
      if (handed) this.begin(handed);
    });
  }

  protected sendMessage(): void {
    this.ask(this.userMessage(), 'userPrompt');
    this.userMessage.set('');
  }

  private begin({ userPrompt, type }: Partial<FirstQuestion>): void {
    // Drops the questions that still wait. Otherwise, a late answer would bring its text and its
    // chat id into the new conversation.
    this.ends.next();
    this.chatId = '';
    this.messages.set([]);
    this.isLoading.set(false);
    if (userPrompt?.trim()) this.ask(userPrompt, type);
  }

  /** Several questions may wait for their answers at once. */
  private ask(question: string, type: FirstQuestion['type'] | undefined): void {
    this.add({ sender: 'user', html: this.markdown.toHtmlSync(question), type });
    this.isLoading.set(true);
    const answers = from(this.common.getUserAccessToken()).pipe(
      switchMap((token) => {
        // The chat id is read only now, so an answer that arrived while the token was being
        // fetched still counts.
        if (token) return this.agent.ask(question, this.chatId, token);
        this.answer('Unable to authenticate. Please try again.');
        return EMPTY;
      }),
      takeUntil(this.ends),
    );
    // A failed token request and a failed call to the agent both end here, and the chat id stays
    // as it was.
    answers.subscribe({ next: (answer) => this.receive(answer), error: () => this.answer(noAnswer) });
  }

  private receive(answer: AgentChatResponse | null): void {
    this.chatId = answer?.chat_id ?? '';
    this.answer(answer?.response || noAnswer);
  }

  private answer(text: string): void {
    this.isLoading.set(false);
    this.add({ sender: 'ai', html: this.markdown.toHtmlSync(text) });
  }

  private add(message: ChatMessage): void {
    // The list must be a new array, because a signal ignores an update that returns the same one.
    this.messages.update((messages) => [...messages, message]);
    // Waits until the message is rendered, and shows its beginning, where the user starts to read.
    setTimeout(() => this.entries().nativeElement.lastElementChild?.scrollIntoView(), 100);
  }
}
