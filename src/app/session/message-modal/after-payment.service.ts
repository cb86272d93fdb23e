import { inject, Service } from '@angular/core';
import { MessageCode } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { Arrivals } from '../../core/ui/arrivals';
import { PricingService } from '../purchase/pricing.service';
import { TrainingCourse } from '../purchase/training-course';

type Direction = 'forward' | 'back';

/** Opens the next page after a payment or a registration, and updates the user's profile. */
@Service()
export class AfterPaymentService {
  private readonly arrivals = inject(Arrivals);
  private readonly profiles = inject(LoginProfileService);
  private readonly pricing = inject(PricingService);

  /** Does nothing if the session ended during the message. `how` is 'back' if the user hasn't paid. */
  goOn(code: MessageCode, course: TrainingCourse | null, how: Direction = 'forward'): void {
    if (!this.profiles.getLoginUserProfile().userId) return;
    switch (code) {
      case 'DOCUMENT_COURSE_PAYMENT_SUCCESS':
        return this.gotoAccountDocument(course, how);
      case 'COURSE_PAYMENT_SUCCESS':
        this.pricing.selectedCourse = null;
        return this.open('/supplier-menu/courses-list', { isFromFab: true }, how);
      case 'MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS':
        return this.open('/supplier-menu/my-credentialing-service', { isFromFab: true }, how);
      case 'MANAGE_PACKAGE_PAYMENT_SUCCESS':
        return this.open('/package-management');
      case 'RRP_INCREMENTAL_PAYMENT_SUCCESS': {
        const state = { isFromBillingInfoPage: true, currentSectionIndex: 3, isIncrementalPaymentCompleted: true };
        return void this.change({ nonTraditionalUser: false }, () =>
          this.open('/registration-user-relationship', state),
        );
      }
      case 'NEW_PRICING_PAYMENT_SUCCESS':
        if (!this.profiles.getLoginUserProfile().paidUser) return this.pricing.goToDecidedPage();
    }
    // Opened as the root page, since a page below it would still hold the old order.
    this.open('/supplier-menu/accounts', { refreshPage: true }, 'root');
  }

  /** Returns to the documents from which the course was bought. */
  private gotoAccountDocument(course: TrainingCourse | null, how: Direction): void {
    this.pricing.selectedCourse = null;
    const account = course?.selectedAccount;
    if (!account) return this.open('/supplier-menu/documents', { isFromFab: true, refreshPage: true }, how);
    const records = {
      popFrom: course.isFrom?.split('-')[2] || 'Account',
      selectedDocument: account,
      selectedFromAccount: account,
      accountsFrom: 'accountSpecific',
      refreshPage: true,
    };
    this.open('/account-specific-documents', records, how);
  }

  /** Opens no page if the user has signed out meanwhile. */
  private async change(changes: Partial<UserProfile>, goOn: () => unknown): Promise<void> {
    if (await this.profiles.update(changes)) goOn();
  }

  private open(url: string, records?: object, how: Direction | 'root' = 'forward'): void {
    void this.arrivals.open(url, records, how);
  }
}
