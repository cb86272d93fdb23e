import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

/**
 * Makes HTML from a server safe for `[innerHTML]`. Nothing in it can run, but it keeps its inline styles, which
 * Angular's own sanitiser removes. DOMPurify is large, so import this only in lazy pages.
 */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(html: string | null | undefined): SafeHtml {
    // A style sheet would affect the whole app, not only the message; submitting a form would replace the app's page.
    const clean = DOMPurify.sanitize(html ?? '', {
      USE_PROFILES: { html: true },
      FORBID_TAGS: ['area', 'form', 'style'],
    });
    return this.sanitizer.bypassSecurityTrustHtml(clean);
  }
}
