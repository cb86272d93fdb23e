/*
 * Offers a training course or a background check in place of an uploaded document. The requirement
 * decides whether a course is wanted, and the action in the details decides which button text
 * appears and what a click does. Background checks have a button and a status of their own, shown
 * only for the template type 'CBC'. The clicks are passed on to RequirementOffers, so no state is
 * kept here.
 */
import { Component, computed, inject, input } from '@angular/core';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { CbcProvider } from '../background-checks/cbc-provider';
import { DocumentMetaDataSummary } from '../document-details';
import { OfferButtonComponent } from '../offer-button/offer-button.component';
import { wantsCourse } from '../requirement';
import { courseOf, RequirementOffers } from '../requirement-offers';
import { RequirementArrival } from './document-actions';

/** The alternatives to a document: a training course, or a background check and its status. */
@Component({
  selector: 'app-other-proofs',
  imports: [L10nPipe, OfferButtonComponent],
  template: `
    @if (course(); as text) {
      <app-offer-button [text]="text" (click)="openCourse()" />
    }
    @if (details().templateType === 'CBC') {
      @if (details().docUploadRequired === false) {
        <p>{{ 'documentDetails.noDocRequired.info' | l10n }}</p>
      }
      @if (details().featureAction; as text) {
        <app-offer-button [text]="text" (click)="openBackgroundCheck()" />
      }
      @if (status(); as status) {
        <p>
          {{ 'documentDetails.bgoStatus.label' | l10n }} {{ status }}
          @if (details().bgValidityDate) {
            <small>{{ details().bgValidityText }}: {{ details().bgValidityDate }}</small>
          }
        </p>
      }
    }
  `,
  styles: `
    app-offer-button {
      display: block;
      margin-top: 10px;
    }
    p {
      margin: 10px 0 0;
      font-size: 0.9375rem;
      line-height: 1.45;
    }
    small {
      display: block;
    }
  `,
})
export class OtherProofsComponent {
  private readonly offers = inject(RequirementOffers);
  private readonly checks = inject(CbcProvider);
  private readonly texts = inject(LocalizationService);

  readonly arrival = input.required<RequirementArrival>();
  readonly details = input.required<DocumentMetaDataSummary>();

  /** The text of the course's button; empty if there is no course. */
  protected readonly course = computed(() => {
    const { featureAction, daysRemaining } = this.details();
    // The requirement comes first: if it wants no course, a course action in the details shows no
    // button.
    if (!wantsCourse(this.arrival().selectedDocument)) return '';
    if (featureAction === 'PURCHASE_NOW') return this.texts.getValue('extras.label.purchaseNow');
    if (featureAction !== 'LAUNCH_NOW') return '';
    // The remaining days take the place of the launch text if there are any. With daysRemaining 5
    // the button reads '5 days left to complete', and without a number it reads 'Launch Now'.
    return this.offers.daysLeft(daysRemaining) || this.texts.getValue('extras.label.launchNow');
  });
  /**
   * Stays empty while the check is still to be bought, even if a status is known. The action of a
   * check is written 'Purchase Now', unlike the 'PURCHASE_NOW' of a course, so the two can't share
   * one comparison.
   */
  protected readonly status = computed(() => {
    const { bgStatus, featureAction } = this.details();
    return bgStatus && featureAction !== 'Purchase Now' ? this.checks.getBgStatusDisplayName(bgStatus) : '';
  });

  /**
   * The second branch needs no check for 'LAUNCH_NOW', because the button is shown for no other
   * remaining action.
   */
  protected openCourse(): void {
    const { selectedDocument, selectedFromAccount, isFrom } = this.arrival();
    const details = this.details();
    if (details.featureAction === 'PURCHASE_NOW') {
      // Adds the page and the account from which the user came, so that the purchase can lead back
      // there.
      void this.offers.purchaseCourse({ ...courseOf(details), isFrom, selectedAccount: selectedFromAccount });
    } else {
      void this.offers.launchCourse(courseOf(details, selectedDocument));
    }
  }

  /**
   * Hands over the details together with the name of this page as the origin.
   */
  protected openBackgroundCheck(): void {
    void this.offers.openBackgroundCheck(this.details(), 'document-requirement-details');
  }
}
