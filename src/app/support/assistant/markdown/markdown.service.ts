import { Service } from '@angular/core';
import { parse } from 'marked';
import { ChatMarkdownRenderer } from './chat-markdown-renderer';

/**
 * Turns the assistant's Markdown into HTML. Import it only in the conversation, because the parser and the highlighter
 * are large.
 */
@Service()
export class MarkdownService {
  private readonly renderer = new ChatMarkdownRenderer();

  /** For `[innerHTML]`, which sanitizes the result. */
  toHtmlSync(text: string): string {
    return parse(text, { renderer: this.renderer, breaks: true, gfm: true, async: false });
  }
}
