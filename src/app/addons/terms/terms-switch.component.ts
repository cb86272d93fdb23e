/*
 * Puts a link to the terms next to a toggle and keeps the toggle in step with the parent. The
 * parent owns the agreement: `checked` passes its value in, and a change of the toggle is written
 * back through the same model. The error below appears only when the parent sets `isMissing`;
 * nothing here checks the agreement or blocks an action.
 */
import { Component, input, model } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { AddonTerms } from './addon-terms';
import { TermsLinkComponent } from './terms-link.component';

/** A switch with which the user agrees to the terms of an add-on. */
@Component({
  selector: 'app-terms-switch',
  imports: [IonToggle, L10nPipe, TermsLinkComponent],
  template: `
    <div>
      <p>
        I have read and agree to <app-terms-link [terms]="terms()" />
        <span class="missing" aria-hidden="true">*</span>
      </p>
      <ion-toggle
        aria-label="Terms Of Use Checked"
        [checked]="checked()"
        (ionChange)="checked.set($event.detail.checked)"
      />
    </div>
    @if (isMissing()) {
      <p class="missing" role="alert">{{ 'cbcLanding.termsError.messageTxt' | l10n }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      margin: 12px 0;
    }
    div {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
    }
    p {
      margin: 0;
    }
    ion-toggle {
      flex: none;
    }
    .missing {
      color: var(--ion-color-talmor-red);
    }
  `,
})
export class TermsSwitchComponent {
  readonly terms = input.required<AddonTerms>();
  /**
   * A required model, so a parent has to bind a boolean; with a two-way binding it also receives
   * the changes.
   */
  readonly checked = model.required<boolean>();
  /** Whether to show that the user has to agree first. */
  readonly isMissing = input(false);
}
