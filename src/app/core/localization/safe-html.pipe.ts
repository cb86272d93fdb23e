import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

/**
 * HTML from a server, ready for `[innerHTML]`: nothing in it can run, and its inline styles stay, which Angular's own
 * sanitiser removes. DOMPurify weighs enough to keep this out of the first screens: import it only in lazy pages.
 */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(html: string | null | undefined): SafeHtml {
    // A style sheet would reach the whole app, not only the message that brings it; a form would take its place.
    const clean = DOMPurify.sanitize(html ?? '', {
      USE_PROFILES: { html: true },
      FORBID_TAGS: ['area', 'form', 'style'],
    });
    return this.sanitizer.bypassSecurityTrustHtml(clean);
  }
}
