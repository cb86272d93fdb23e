/*
 * Presents the slides for the user's kind in a carousel, then opens the first page that suits the
 * profile. The scroll position is the source of truth: buttons and arrow keys only ask the
 * carousel to scroll, and the index follows from where it is. Opening the page marks the intro as
 * seen, and signing out from it takes that mark back. Leaving goes through a loader of at least a
 * second, after which the page checks that the user is still signed in before it navigates.
 */
import { Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack, arrowForward, informationCircleOutline, locate, person, search, walk } from 'ionicons/icons';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { SignOutFooterComponent } from '../../session/sign-out-footer/sign-out-footer.component';
import { landingRoute } from '../landing-route';
import { getIntroDetails } from './slides';

/** Shows new users once what the app can do, and then opens their first page. */
@Component({
  selector: 'app-intro',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonToolbar, L10nPipe, SignOutFooterComponent],
  templateUrl: './intro.page.html',
  styleUrl: './intro.page.scss',
  host: { '(document:keydown.arrowLeft)': 'goPrevSlide()', '(document:keydown.arrowRight)': 'goNextSlide()' },
})
export class IntroPage {
  private readonly profiles = inject(LoginProfileService);
  private readonly storage = inject(StorageService);
  private readonly arrivals = inject(Arrivals);
  private readonly ui = inject(UiHelperService);
  private readonly analytics = inject(AnalyticsService);

  private readonly carousel = viewChild.required<ElementRef<HTMLElement>>('carousel');
  /**
   * Chosen once, when the page is created, so a later change of profile does not change the
   * slides.
   */
  protected readonly slides = getIntroDetails(this.profiles.getLoginUserProfile());
  protected readonly index = signal(0);
  protected readonly isLast = computed(() => this.index() === this.slides.length - 1);

  /** The number of sign-outs when the page opened. If it has grown, the user has signed out. */
  private readonly signOuts = this.profiles.signOuts;
  /**
   * True from the first tap on leaving until the navigation has ended, so that further taps do
   * nothing.
   */
  private isLeaving = false;

  constructor() {
    addIcons({ arrowBack, arrowForward, informationCircleOutline, locate, person, search, walk });
    this.analytics.trackPageView('Intro');
    // The intro counts as seen even if the user closes the app here.
    whenEntered(() => void this.storage.setItem('user_loginIntro', { skipIntro: true }));
  }

  protected onSlideChange(): void {
    // The index changes halfway between two slides: with a width of 390, a scroll of 190 gives 0
    // and a scroll of 200 gives 1.
    this.index.set(Math.round(this.position));
  }
  // A second tap while the slides are moving leads to the same slide.
  protected goNextSlide(): void {
    // At rest on slide 1 this gives floor(1.1) + 1 = 2, and at 1.6 it still gives 2. The 0.1
    // absorbs a rest position just short of a whole number: 0.97 counts as slide 1, so the tap
    // leads to 2. On the last slide the target lies past the end, and the browser limits the
    // scroll.
    this.showSlide(Math.floor(this.position + 0.1) + 1);
  }
  protected goPrevSlide(): void {
    // The mirror image of the next step: 2 gives ceil(1.9) - 1 = 1, and so does 1.33. On the first
    // slide the result is -1, which the browser limits to the start.
    this.showSlide(Math.ceil(this.position - 0.1) - 1);
  }

  protected async goToApp(): Promise<void> {
    if (this.isLeaving) return;
    this.isLeaving = true;
    const isFromIAB = await this.ui.whileLoading(async () => {
      const isFromSignUp = await this.storage.getItem('isFromRegUI_IAB');
      // Keeps the loader up for at least a second, even when the storage answers at once.
      await wait(1000);
      // A flag that was never stored counts as false.
      return isFromSignUp === true;
    });
    try {
      // The user can sign out during the wait. The count has then grown, and opening a page would
      // take them back into the app without a session.
      if (this.signOuts === this.profiles.signOuts) await this.land(isFromIAB);
    } finally {
      // Reset even if the navigation fails, since otherwise the button would stay dead.
      this.isLeaving = false;
    }
  }

  /** Makes the next sign-in show the intro again. */
  protected logoutUser(): void {
    // Undoes the mark that was stored when the page opened. Neither write is awaited.
    void this.storage.checkAndClear('user_loginIntro');
    void this.storage.setItem('user_loginIntroStatus', { introDone: false });
    this.analytics.trackSuccessEvent('Logout', { status: 'Intro logout' });
  }

  private async land(isFromIAB: boolean): Promise<void> {
    // The flag serves for one landing only. It is written just when it was true, so no entry
    // appears for users who did not come from a sign-up.
    if (isFromIAB) void this.storage.setItem('isFromRegUI_IAB', false);
    // The route is undefined for a profile that is neither VREP nor BUYR, and such a user goes to
    // the staff page.
    const url = landingRoute(this.profiles.getLoginUserProfile(), isFromIAB) ?? '/provider-menu/badging-history';
    await this.arrivals.open(url, undefined, 'root');
  }

  /** The index of the visible slide, with a fraction while the slides are moving. */
  private get position(): number {
    // With slides 390 pixels wide, a scroll of 585 gives 1.5. The carousel must have a width,
    // because 0 / 0 is NaN.
    const { scrollLeft, clientWidth } = this.carousel().nativeElement;
    return scrollLeft / clientWidth;
  }

  private showSlide(index: number): void {
    const { nativeElement } = this.carousel();
    nativeElement.scrollTo({ left: index * nativeElement.clientWidth });
  }
}
