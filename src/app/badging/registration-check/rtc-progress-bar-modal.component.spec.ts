/*
 * Renders the dialog with a real RtcProgress and a stub in place of the modal, and compares its
 * texts, percentage and button with the state of that object. Tests open it through one helper,
 * change the progress directly and render again before they read the page. The component starts
 * its interval on creation, so the timers must be faked before that.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { RtcProgress } from './rtc-progress';
import { RtcProgressBarModalComponent } from './rtc-progress-bar-modal.component';

describe('the progress of a registration', () => {
  const dismiss = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    // The tests share this mock, so calls counted in one would carry over to the next.
    dismiss.mockClear();
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), { provide: IonModalToken, useValue: { dismiss } }],
    });
  });

  function open(inputs: object = {}) {
    const progress = new RtcProgress();
    const fixture = TestBed.createComponent(RtcProgressBarModalComponent);
    const all = { progress, mismatch: 'department', ...inputs };
    // A required input throws if it is read before it is set, so both are set before the first
    // rendering or tick.
    for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
    const page = fixture.nativeElement as HTMLElement;
    const text = () => {
      fixture.detectChanges();
      return page.querySelector('[role=status]')!.textContent;
    };
    return { fixture, progress, page, text };
  }

  // The step is still updateRiskProfile in each case, so a service message under that name wins
  // over the app's own text.
  it.each([
    ['from the app', {}, 'Please wait while we add the new department to your profile.'],
    ['from the service', { messages: { updateRiskProfile: 'Adding you on-site.' } }, 'Adding you on-site.'],
    ['without a location or department', { mismatch: '' }, 'Please wait while we update your profile.'],
  ])('shows a message %s', (_, inputs, expected) => {
    expect(open(inputs).text()).toBe(expected);
  });

  it('advances by itself, and can be closed only after a failure', () => {
    const { fixture, progress, page, text } = open();
    text();
    vi.advanceTimersByTime(5000);
    text();
    // The percentage starts at 1 and gains 1 each second: 1 + 5 = 6.
    expect(page.querySelector('.percentage')!.textContent).toBe('6%');
    expect(page.querySelector('ion-button')).toBeNull();
    progress.fail();
    expect(text()).toBe('Something went wrong. Please close out of the application and try again.');
    page.querySelector('ion-button')!.click();
    expect(dismiss).toHaveBeenCalledOnce();
    fixture.destroy();
    expect(vi.getTimerCount()).toBe(0);
  });

  // The limit is exclusive: 2 still gives the general error, 3 the other text.
  it.each([
    [2, 'Something went wrong.'],
    [3, 'contact our Customer Care team'],
  ])('refers the user to Customer Care after more than two attempts: %i', (retryAttempt, expected) => {
    const { progress, text } = open({ retryAttempt });
    progress.fail();
    expect(text()).toContain(expected);
  });
});
