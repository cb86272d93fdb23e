/*
 * Shows a fixed text about the assistant, followed by links whose titles are written here and
 * whose addresses come from the environment. It takes no input and loads nothing, so a change of
 * the help pages needs only a change of the list or of the environment.
 */
import { Component } from '@angular/core';
import { environment } from '../../../../environments/environment';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';

/** Explains what the assistant can do, and links to its help pages. */
@Component({
  selector: 'app-ai-chat-info-popover',
  imports: [OutsideLinksDirective],
  template: `
    <div appOutsideLinks class="ion-padding">
      <p>Ask AurevoAI functions as an in-product AI assistant that allows you to:</p>
      <ul>
        <li>Ask natural language questions</li>
        <li>Understand credentialing status and requirements</li>
        <li>Receive guidance and suggested next steps</li>
      </ul>
      <p>Responses are based on your Sentrova Credentialing data and related Product Help content.</p>
      <p>Select one of the prompts or enter your question in the field provided to get started.</p>
      <p>
        For more guidance on how to use the Ask AurevoAI assistant in Sentrova, visit these product help topics:
        @for (page of pages; track page.url) {
          <a target="_blank" rel="noopener noreferrer" [href]="page.url">{{ page.title }}</a>{{ $last ? '' : ', ' }}
        }
      </p>
    </div>
  `,
  styles: `
    div {
      font-size: 0.9375rem;
      line-height: 1.4;
    }
    p:first-child {
      margin-top: 0;
    }
    ul {
      padding-left: 20px;
    }
  `,
})
export class AiChatInfoPopoverComponent {
  /**
   * The template shows these in order, with a comma after each but the last. It tracks them by
   * url, so two entries must not share an address, or Angular would find duplicate keys.
   */
  protected readonly pages = [
    { title: 'Ask AurevoAI Assistant in Sentrova', url: environment.askAurevoAIAssistantInSentrovaUrl },
    { title: 'Question Examples', url: environment.examplePromptsUrl },
    { title: 'Prompting Advice and Best Practices', url: environment.promptingUrl },
  ];
}
