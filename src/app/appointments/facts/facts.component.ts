import { Component, input } from '@angular/core';

/** A list of names and values. Empty values are left out. */
@Component({
  selector: 'app-facts',
  // Otherwise, only a finger could scroll it.
  host: { tabindex: '0' },
  template: `
    <dl>
      @for (fact of facts(); track fact[0]) {
        @if (fact[1]) {
          <div>
            <dt>{{ fact[0] }}</dt>
            <dd>{{ fact[1] }}</dd>
          </div>
        }
      }
    </dl>
  `,
  styles: `
    dl {
      margin: 0;
      padding: 4px 0;
    }
    div {
      padding: 8px 16px;
    }
    dt {
      font-size: 0.75rem;
    }
    dd {
      margin: 2px 0 0;
      line-height: 1.4;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
})
export class FactsComponent {
  readonly facts = input.required<readonly (readonly [string, string | null | undefined])[]>();
}
