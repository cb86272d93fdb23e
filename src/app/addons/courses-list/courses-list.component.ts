/*
 * Shows the courses as cards and carries out what their buttons ask for. `UserCourses` supplies
 * the list on entering the page, `courses` holds the last answer, and `cards` pairs each course
 * with its buttons from `courseActions`. A click goes through `carryOut` to a certificate, a
 * launch or a purchase. When the user leaves to pay or to manage the package, the held answer is
 * dropped, because it may no longer be true on return.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { schoolOutline } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { singly } from '../../core/time/turns';
import { Arrivals } from '../../core/ui/arrivals';
import { whenEntered } from '../../core/ui/when-entered';
import { BackToolbarComponent } from '../../kit/back-toolbar/back-toolbar.component';
import { EmptyStateComponent } from '../../kit/empty-state/empty-state.component';
import { LastAnswer } from '../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { RefresherComponent } from '../../kit/refresher/refresher.component';
import { AddonPurchase } from '../../session/purchase/addon-purchase';
import { CourseLaunchService } from '../../session/purchase/course-launch.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { TrainingCourse } from '../../session/purchase/training-course';
import { CourseAction, courseActions } from './course-actions';
import { UserCourses } from './user-courses';

/** Lists the compliance-training courses, to buy them, take them on the partner's site, or open their certificates. */
@Component({
  selector: 'app-courses-list',
  imports: [
    BackToolbarComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    L10nPipe,
    NotLoadedComponent,
    RefresherComponent,
  ],
  templateUrl: './courses-list.component.html',
  styleUrls: ['../addon-text.scss', './courses-list.component.scss'],
})
export class CoursesListComponent {
  private readonly userCourses = inject(UserCourses);
  private readonly launcher = inject(CourseLaunchService);
  private readonly purchase = inject(AddonPurchase);
  private readonly pricing = inject(PricingService);
  private readonly arrivals = inject(Arrivals);

  protected readonly courses = new LastAnswer(() => this.userCourses.list());
  /**
   * Stays undefined while there is no answer, which keeps "not loaded" apart from an empty list of
   * courses.
   */
  protected readonly cards = computed(() =>
    this.courses.value()?.map((course) => ({ course, actions: courseActions(course) })),
  );

  /**
   * One instance serves the buttons of all cards, rather than one for each card.
   */
  private readonly once = singly();

  constructor() {
    addIcons({ schoolOutline });
    inject(AnalyticsService).trackPageView('Supplier/Training Courses');
    const { userId } = inject(LoginProfileService).getLoginUserProfile();
    this.pricing.track('Courses_List_Landing', { userId });
    // Tied to entering the page, not just to its construction, so coming back from the pricing
    // pages asks for the list again.
    whenEntered(() => void this.courses.load());
  }

  protected async carryOut(action: CourseAction, course: TrainingCourse): Promise<void> {
    await this.once(async () => {
      // Returns before `selectedCourse` is set, so opening a certificate leaves the selection for
      // launch and purchase as it was.
      if (action === 'download') return this.userCourses.openCertificate(course);
      // Set before the launch or purchase begins, so that whatever reads the selection from
      // `PricingService` finds this course.
      this.pricing.selectedCourse = course;
      if (action === 'launch') await this.launcher.launch(course);
      else await this.purchaseCourse(course);
    });
  }

  /** A package may include courses, which must not be offered for sale afterwards. */
  protected async goToPackageManagement(): Promise<void> {
    // The list is dropped only if the navigation succeeded; otherwise the user is still here and
    // keeps the cards.
    if (await this.arrivals.open('/package-management')) this.courses.drop();
  }

  protected goToBack(): void {
    // 'back' is passed as the direction, as this leads up to the landing page and not on to a new
    // one.
    void this.arrivals.open('/supplier-menu/extras-landing', { isFromFab: true }, 'back');
  }

  private async purchaseCourse({ featureOid, previousCertDownloadable }: TrainingCourse): Promise<void> {
    const about = { previousCertDownloadable };
    const hasLeft = await this.purchase.begin(featureOid, 'courses-list', 'Extras_Purchase_Now_Click', about);
    // The old answer would still offer the course for sale after it was paid for. If the purchase
    // didn't leave the page, the list stays.
    if (hasLeft) this.courses.drop();
  }
}
