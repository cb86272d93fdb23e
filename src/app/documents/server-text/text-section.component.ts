/*
 * Puts a heading above a server text: `head` is interpolated, so markup in it would show as plain
 * characters, while `html` is passed on to be rendered.
 */
import { Component, input } from '@angular/core';
import { ServerTextComponent } from './server-text.component';

/** A hospital's text under a heading. */
@Component({
  selector: 'app-text-section',
  imports: [ServerTextComponent],
  template: `
    <section class="group">
      <h2 class="group-head ion-color ion-color-talmor-blue">{{ head() }}</h2>
      <app-server-text [html]="html()" />
    </section>
  `,
})
export class TextSectionComponent {
  readonly head = input.required<string>();
  readonly html = input.required<string>();
}
