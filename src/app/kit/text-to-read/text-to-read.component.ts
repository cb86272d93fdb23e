import { Component, ElementRef, inject, input, signal } from '@angular/core';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { OutsideLinksDirective } from '../outside-links.directive';
import { isReadToEnd } from './read-to-end';

/** A text that the user has to read to its end before they can agree to it. */
@Component({
  selector: 'app-text-to-read',
  imports: [OutsideLinksDirective, SafeHtmlPipe],
  template: `<div appOutsideLinks [innerHTML]="html() | safeHtml"></div>`,
  styles: `
    :host {
      flex: 1;
      min-height: 0;
      padding: 0 calc(var(--ion-safe-area-right) + 16px) 0 calc(var(--ion-safe-area-left) + 16px);
      overflow-y: auto;
    }
  `,
  host: {
    tabindex: '0',
    role: 'region',
    '[attr.aria-label]': 'name()',
    '(scroll)': 'check()',
    '(window:resize)': 'check()',
  },
})
export class TextToReadComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);

  readonly html = input.required<string>();
  readonly name = input.required<string>();

  private readonly hasReachedEnd = signal(false);
  readonly isRead = this.hasReachedEnd.asReadonly();

  /** Call this in `ionViewDidEnter`, because a text that fits the screen is never scrolled. */
  check(): void {
    if (isReadToEnd(this.host.nativeElement)) this.hasReachedEnd.set(true);
  }
}
