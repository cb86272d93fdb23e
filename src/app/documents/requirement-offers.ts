import { inject, Service } from '@angular/core';
import { LocalizationService } from '../core/localization/localization.service';
import { Arrivals } from '../core/ui/arrivals';
import { AddonPurchase } from '../session/purchase/addon-purchase';
import { CourseLaunchService } from '../session/purchase/course-launch.service';
import { PricingService } from '../session/purchase/pricing.service';
import { TrainingCourse } from '../session/purchase/training-course';
import { DocumentRequirement } from './requirement';
import { backgroundCheckParameters } from './requirement-events';

/** What a requirement or its details say about a course. */
type AboutCourse = Pick<
  DocumentRequirement,
  'featureAction' | 'courseName' | 'featureOid' | 'daysRemaining' | 'expiryDays'
>;

/** The course that would meet a requirement. `otherwise` fills in what `about` leaves out. */
export function courseOf(about: AboutCourse, otherwise: AboutCourse = {}): TrainingCourse {
  return {
    id: '',
    featureOid: about.featureOid || otherwise.featureOid || '',
    name: about.courseName ?? '',
    description: '',
    packages: [],
    action: about.featureAction as TrainingCourse['action'],
    daysRemaining: about.daysRemaining || otherwise.daysRemaining || null,
    expiryDays: about.expiryDays || otherwise.expiryDays || 0,
    expiredReason: '',
  };
}

/** Opens the alternatives to a document: a training course or a background check. */
@Service()
export class RequirementOffers {
  private readonly courses = inject(CourseLaunchService);
  private readonly pricing = inject(PricingService);
  private readonly purchase = inject(AddonPurchase);
  private readonly arrivals = inject(Arrivals);
  private readonly texts = inject(LocalizationService);

  /** Such as "3 days left to complete"; empty if no days are left. */
  daysLeft(days = 0): string {
    if (days <= 0) return '';
    return `${days} ${this.texts.getValue('daysLeftToComplete', { days: days === 1 ? 'day' : 'days' })}`;
  }

  async launchCourse(course: TrainingCourse): Promise<void> {
    this.pricing.selectedCourse = course;
    await this.courses.launch(course);
  }

  async purchaseCourse(course: TrainingCourse): Promise<void> {
    this.pricing.selectedCourse = course;
    await this.purchase.begin(course.featureOid, 'account', 'Extras_Purchase_Now_Click');
  }

  /** `component` tells analytics which screen the user came from. */
  async openBackgroundCheck(record: object, component: string): Promise<void> {
    const label = 'navigateTo_CBC_service_landing';
    this.pricing.track('doc_cbc_action_Clicked', { label, ...backgroundCheckParameters(record), component });
    await this.arrivals.open('/cbc-addon-service');
  }
}
