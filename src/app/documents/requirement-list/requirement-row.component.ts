/*
 * Derives from one requirement whether its row is marked as open and which offers it shows: a
 * training course, with the days left, or a background check. The derived values are recalculated
 * when the input receives another object, not when a property of the same object changes. Clicks
 * on an offer go to `RequirementOffers`, which does the tracking and navigation.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { OfferButtonComponent } from '../offer-button/offer-button.component';
import { DocumentRequirement, wantsCourse } from '../requirement';
import { courseOf, RequirementOffers } from '../requirement-offers';
import { DocListStatusIconComponent } from '../status/doc-list-status-icon.component';

/** A requirement in a list, with the course or background check that would meet it. */
@Component({
  selector: 'app-requirement-row',
  imports: [DocListStatusIconComponent, IonItem, IonLabel, L10nPipe, OfferButtonComponent],
  templateUrl: './requirement-row.component.html',
  styleUrl: './requirement-row.component.scss',
  host: { '[class.open]': 'isOpen()' },
})
export class RequirementRowComponent {
  private readonly offers = inject(RequirementOffers);

  readonly requirement = input.required<DocumentRequirement>();
  /** The screen's name in analytics. */
  readonly component = input.required<string>();

  /**
   * Carries no data; the parent already knows which requirement it gave to this row.
   */
  readonly opened = output();

  /**
   * The match is exact, including case. A missing status becomes an empty text, which isn't in the
   * list, so such a row isn't open.
   */
  protected readonly isOpen = computed(() =>
    ['Rejected', 'Expired', 'Missing'].includes(this.requirement().docStatus ?? ''),
  );
  /**
   * A requirement that is also a background check document doesn't offer the course, even if
   * `wantsCourse` is true.
   */
  protected readonly hasCourse = computed(() => {
    const requirement = this.requirement();
    return wantsCourse(requirement) && !requirement.backgroundCheckDoc;
  });
  /** Empty unless the course is in progress. */
  protected readonly daysLeft = computed(() => {
    // "LAUNCH_NOW" with 3 days gives "3 days left to complete". With "PURCHASE_NOW", or without
    // `daysRemaining`, which counts as 0, the text is empty.
    const { featureAction, daysRemaining } = this.requirement();
    return featureAction === 'LAUNCH_NOW' ? this.offers.daysLeft(daysRemaining) : '';
  });
  /**
   * Yields the button's text rather than true: "Purchase Now" for a "CBC" record with that action.
   * It is falsy for other types and for a "CBC" record without an action.
   */
  protected readonly backgroundCheck = computed(() => {
    const { featureAction, templateType } = this.requirement();
    return templateType === 'CBC' && featureAction;
  });

  protected launchCourse(): void {
    void this.offers.launchCourse(courseOf(this.requirement()));
  }

  /**
   * Hands over the whole requirement; `RequirementOffers` picks the properties that go to
   * analytics.
   */
  protected openBackgroundCheck(): void {
    void this.offers.openBackgroundCheck(this.requirement(), this.component());
  }
}
