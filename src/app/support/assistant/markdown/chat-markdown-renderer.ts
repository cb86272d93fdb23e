import DOMPurify from 'dompurify';
import hljs from 'highlight.js';
import { Renderer, Tokens } from 'marked';
import { escapeHtml } from '../../../core/localization/escape-html';

/** Renders the parser's HTML, but highlights code, opens links outside the app, and removes markup that could run. */
export class ChatMarkdownRenderer extends Renderer {
  override code({ text, lang = '', escaped }: Tokens.Code): string {
    const plain = escaped ? text : escapeHtml(text);
    // Such a block contains a part of a page, not code.
    if (lang.startsWith('x:')) return `<div class="component-wrapper ${escapeHtml(lang)}"><pre>${plain}</pre></div>`;

    const { value, language } = highlight(text, lang) ?? { value: plain, language: lang };
    const style = language ? `hljs language-${escapeHtml(language)}` : 'hljs';
    return `<pre class="codeblock"><code class="${style}">${value}</code></pre>`;
  }

  override link(token: Tokens.Link): string {
    const holder = document.createElement('template');
    holder.innerHTML = super.link(token);
    const link = holder.content.firstElementChild;
    // The parser returns plain text if it refuses the address.
    if (!(link instanceof HTMLAnchorElement)) return holder.innerHTML;
    link.target = '_blank';
    link.relList.add('noopener', 'noreferrer');
    return holder.innerHTML;
  }

  override html({ text }: Tokens.HTML | Tokens.Tag): string {
    return DOMPurify.sanitize(text);
  }
}

/** Returns undefined for an unknown language. If none is given, the highlighter guesses it. */
function highlight(text: string, lang: string): { value: string; language?: string } | undefined {
  if (!lang) return hljs.highlightAuto(text);
  return hljs.getLanguage(lang) && hljs.highlight(text, { language: lang });
}
