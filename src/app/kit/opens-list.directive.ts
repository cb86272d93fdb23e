import { Directive, ElementRef, inject } from '@angular/core';

/** For the round button of an `ion-fab` with a list: tells screen readers whether the list is open. */
@Directive({ selector: '[appOpensList]' })
export class OpensListDirective {
  constructor() {
    const button = inject<ElementRef<HTMLIonFabButtonElement>>(ElementRef).nativeElement;
    // Ionic copies `aria-` attributes to the button inside only once, and has no event for this. But the class changes.
    const opening = new MutationObserver(() => {
      const inside = button.shadowRoot?.querySelector('button');
      inside?.setAttribute('aria-expanded', String(button.activated));
    });
    opening.observe(button, { attributeFilter: ['class'] });
  }
}
