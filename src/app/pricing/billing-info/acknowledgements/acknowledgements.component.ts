/*
 * Shows each statement with a toggle and keeps the accepted ones as indexes in a model shared with
 * the parent. A toggle's change goes through accept() into that model, which in turn sets the
 * toggles and hides the advice of accepted statements. Advice appears only once the parent sets
 * isSubmitted.
 */
import { Component, input, model } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../../core/localization/safe-html.pipe';
import { OutsideLinksDirective } from '../../../kit/outside-links.directive';
import { Statement } from '../statements';

/**
 * Read by index for the toggles' aria-labels, so it covers four statements.
 */
const numbers = ['One', 'Two', 'Three', 'Four'];

/** The statements that a buyer accepts one by one. */
@Component({
  selector: 'app-acknowledgements',
  imports: [IonToggle, L10nPipe, OutsideLinksDirective, SafeHtmlPipe],
  template: `
    <p class="intro">{{ 'pricingModel.billingInfo.ackInfo' | l10n }}</p>
    @for (statement of statements(); track statement.text; let i = $index) {
      <div class="group">
        <p appOutsideLinks [innerHTML]="statement.text | safeHtml"></p>
        <ion-toggle
          [aria-label]="'Accept Acknowledge ' + numbers[i]"
          [checked]="accepted().includes(i)"
          (ionChange)="accept(i, $event.detail.checked)"
        >
          {{ 'registration.label.acknowledge' | l10n }}
        </ion-toggle>
        @if (isSubmitted() && !accepted().includes(i)) {
          <p class="advice" role="alert">{{ statement.advice | l10n }}</p>
        }
      </div>
    }
  `,
  styles: `
    .intro {
      margin: 16px;
    }
    .group {
      padding: 14px 16px;
      line-height: 1.45;
    }
    .group p {
      margin: 0;
    }
    ion-toggle {
      width: 100%;
      padding-top: 12px;
      font-weight: 600;
    }
    .group .advice {
      padding-top: 8px;
      font-size: 0.875rem;
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class AcknowledgementsComponent {
  /**
   * The order matters: acceptance is stored by position, so it would not follow a statement that
   * moves.
   */
  readonly statements = input.required<readonly Statement[]>();
  /** Shows an error below each statement that isn't accepted. */
  readonly isSubmitted = input(false);
  /** The indexes of the accepted statements. */
  readonly accepted = model.required<readonly number[]>();

  /**
   * A template reaches members of the class, not constants of the module.
   */
  protected readonly numbers = numbers;

  protected accept(i: number, isAccepted: boolean): void {
    // Removing the index first prevents duplicates: with [0, 2], accepting 2 again gives [0, 2],
    // and accepting 1 gives [0, 2, 1], unsorted. The new array lets the signal notice the change.
    this.accepted.update((others) => [...others.filter((other) => other !== i), ...(isAccepted ? [i] : [])]);
  }
}
