import { Component, computed, input } from '@angular/core';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../../core/localization/safe-html.pipe';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';

/** Frequently asked questions about the service packages. */
@Component({
  selector: 'app-package-faqs',
  imports: [L10nPipe, OutsideLinksDirective, SafeHtmlPipe],
  templateUrl: './package-faqs.component.html',
  styles: `
    :host {
      display: block;
      padding: 16px;
    }
    h2 {
      font-size: 1.25rem;
      text-align: center;
    }
    h3 {
      font-size: 1rem;
      font-weight: 700;
    }
    ul {
      padding-inline-start: 20px;
    }
  `,
})
export class PackageFaqsComponent {
  /** HTML from the server. If there is none, the app shows its own answers. */
  readonly faqs = input<unknown>('');

  protected readonly served = computed(() => {
    const faqs = this.faqs();
    return typeof faqs === 'string' ? faqs : '';
  });
}
