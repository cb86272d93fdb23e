/*
 * Checks the HTML that the Markdown service produces. Most cases bind it to the innerHTML of a
 * small host component, so they see what is left after Angular's sanitizer has run as well. The
 * cases about attributes read the service's result directly.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MarkdownService } from './markdown.service';

@Component({ template: '<div [innerHTML]="html()"></div>' })
class HostComponent {
  readonly html = input('');
}

const leaving = 'target="_blank" rel="noopener noreferrer"';
/**
 * Builds a fenced code block: the opening fence with the tag, the text on lines of its own, and
 * the closing fence.
 */
const block = (tag: string, text: string) => `\`\`\`${tag}\n${text}\n\`\`\``;

describe('MarkdownService', () => {
  /** The HTML that a page shows for a text. */
  async function shown(text: string): Promise<string> {
    const fixture = TestBed.createComponent(HostComponent);
    fixture.componentRef.setInput('html', TestBed.inject(MarkdownService).toHtmlSync(text));
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelector('div')!.innerHTML.trim();
  }

  it.each([
    ['', ''],
    ['a\n**b** ~~c~~', '<p>a<br><strong>b</strong> <del>c</del></p>'],
    ['[a](https://a.example "b")', `<p><a href="https://a.example" title="b" ${leaving}>a</a></p>`],
    ['https://a.example', `<p><a href="https://a.example" ${leaving}>https://a.example</a></p>`],
    [block('', '…'), '<pre class="codeblock"><code class="hljs">…</code></pre>'],
    [
      block('none', `<b> & "'`),
      `<pre class="codeblock"><code class="hljs language-none">&lt;b&gt; &amp; "'</code></pre>`,
    ],
    [block('x:chart', '<b>1'), '<div class="component-wrapper x:chart"><pre>&lt;b&gt;1</pre></div>'],
    ['<img src="a" onerror="alert(1)">', '<img src="a">'],
    ['<script>alert(1)</script>', ''],
  ])('turns %j into %s', async (text, html) => {
    expect(await shown(text)).toBe(html);
  });

  it('highlights code in a known language', async () => {
    expect(await shown(block('ts', 'const a = 1;'))).toContain('<span class="hljs-keyword">const</span>');
  });

  it.each(['js"onclick="alert(1)', 'x:"onclick="alert(1)'])('keeps the language %s inside its attribute', (tag) => {
    // Leaves out the host component, because Angular's sanitizer would remove an onclick attribute
    // itself, and the test would pass even if the renderer let a quote end the class attribute.
    const holder = document.createElement('div');
    holder.innerHTML = TestBed.inject(MarkdownService).toHtmlSync(block(tag, 'a'));
    expect(holder.querySelector('[onclick]')).toBeNull();
    // Makes sure that a block was rendered at all, since an empty result would also pass the check
    // above.
    expect(holder.querySelector('[class]:last-of-type')).not.toBeNull();
  });
});
