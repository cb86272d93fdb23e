import { Service } from '@angular/core';
import { parse } from 'marked';
import { ChatMarkdownRenderer } from './chat-markdown-renderer';

/**
 * Makes HTML of what the assistant writes. With the parser and the languages of code it weighs a lot: import it only in
 * the conversation.
 */
@Service()
export class MarkdownService {
  private readonly renderer = new ChatMarkdownRenderer();

  /** For `[innerHTML]`, which makes it safe. */
  toHtmlSync(text: string): string {
    return parse(text, { renderer: this.renderer, breaks: true, gfm: true, async: false });
  }
}
