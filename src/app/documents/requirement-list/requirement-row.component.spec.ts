/*
 * Renders a row for various requirements and compares the texts of its buttons, then clicks one to
 * see what reaches the course launch. Only `CourseLaunchService` is replaced; the other services
 * are the real ones, so the texts and the course also pass through `RequirementOffers`.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CourseLaunchService } from '../../session/purchase/course-launch.service';
import { PricingService } from '../../session/purchase/pricing.service';
import { TrainingCourse } from '../../session/purchase/training-course';
import { DocumentRequirement } from '../requirement';
import { RequirementRowComponent } from './requirement-row.component';

/**
 * The cases spread these two records and change only what matters to them. This one counts as in
 * progress through "LAUNCH_NOW", but has no `daysRemaining` of its own.
 */
const course: DocumentRequirement = { trainingTemplate: true, docStatus: 'Missing', featureAction: 'LAUNCH_NOW' };
/**
 * Has no `featureAction`, so by itself it gets no button.
 */
const check: DocumentRequirement = { templateType: 'CBC', docStatus: 'Missing' };

describe('the row of a requirement', () => {
  // Shared by all the tests and not reset here. The check for exactly one call holds because the
  // cases in the table never click.
  const launch = vi.fn<(course: TrainingCourse) => void>();

  async function open(requirement: DocumentRequirement) {
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), { provide: CourseLaunchService, useValue: { launch } }],
    });
    const fixture = TestBed.createComponent(RequirementRowComponent);
    // Both inputs are required and throw if read while unset, so they are set before the first
    // rendering.
    fixture.componentRef.setInput('requirement', requirement);
    fixture.componentRef.setInput('component', 'document-list');
    await fixture.whenStable();
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-button')];
    // Collapses line breaks and runs of spaces, so that the expected texts don't depend on how the
    // template is laid out.
    return { buttons, texts: buttons.map((button) => button.textContent.replace(/\s+/g, ' ').trim()) };
  }

  // The days count only for "LAUNCH_NOW": 1 gives "day", 12 gives "days", and 0 gives an empty
  // text, so the button falls back to "Access Now". With "PURCHASE_NOW" the 3 days are ignored. A
  // verified course and one with `backgroundCheckDoc` get no button.
  it.each<[string, DocumentRequirement, string[]]>([
    ['a course with one day left', { ...course, daysRemaining: 1 }, ['1 day left to complete']],
    ['a course with more days left', { ...course, daysRemaining: 12 }, ['12 days left to complete']],
    ['a course that has not begun', { ...course, daysRemaining: 0 }, ['Access Now']],
    ['a course to buy', { ...course, featureAction: 'PURCHASE_NOW', daysRemaining: 3 }, ['Access Now']],
    ['a course that has been passed', { ...course, docStatus: 'Verified' }, []],
    ['a course together with a background check', { ...course, backgroundCheckDoc: true }, []],
    ['a background check to buy', { ...check, featureAction: 'Purchase Now' }, ['$ Purchase Now']],
    ['a background check to continue', { ...check, featureAction: 'Access Now' }, ['Access Now']],
    ['a background check with nothing to do', check, []],
  ])('shows the right buttons for %s', async (_, requirement, texts) => {
    expect((await open(requirement)).texts).toEqual(texts);
  });

  it('launches a course in progress, and remembers it for the next pages', async () => {
    const { buttons } = await open({ ...course, courseName: 'HIPAA', featureOid: 'F1', daysRemaining: 3 });
    // Nothing needs awaiting after the click: `launchCourse` stores the course and calls `launch`
    // before its first pause.
    buttons[0]!.click();
    expect(launch).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ name: 'HIPAA', featureOid: 'F1' }));
    // Compares by identity. `courseOf` builds a new object on each call, so this holds only if the
    // course that was launched is also the one that was stored.
    expect(TestBed.inject(PricingService).selectedCourse).toBe(launch.mock.lastCall![0]);
  });
});
