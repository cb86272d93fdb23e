import { Component, input, ViewEncapsulation } from '@angular/core';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { OutsideLinksDirective } from '../../kit/outside-links.directive';

/** A text that a hospital has written, such as why it wants a document. */
@Component({
  selector: 'app-server-text',
  imports: [OutsideLinksDirective, SafeHtmlPipe],
  template: `<div appOutsideLinks [innerHTML]="html() | safeHtml"></div>`,
  // The paragraphs aren't part of the template, so encapsulated styles wouldn't reach them.
  encapsulation: ViewEncapsulation.None,
  styles: `
    app-server-text > div {
      padding: 12px 16px;
      font-size: 0.9375rem;
      line-height: 1.45;
      overflow-wrap: anywhere;

      > :first-child {
        margin-top: 0;
      }
      > :last-child {
        margin-bottom: 0;
      }
    }
  `,
})
export class ServerTextComponent {
  readonly html = input.required<string>();
}
