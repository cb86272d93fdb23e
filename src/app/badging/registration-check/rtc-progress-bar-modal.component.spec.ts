import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { RtcProgress } from './rtc-progress';
import { RtcProgressBarModalComponent } from './rtc-progress-bar-modal.component';

describe('the progress of a registration', () => {
  const dismiss = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    dismiss.mockClear();
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), { provide: IonModalToken, useValue: { dismiss } }],
    });
  });

  function open(inputs: object = {}) {
    const progress = new RtcProgress();
    const fixture = TestBed.createComponent(RtcProgressBarModalComponent);
    const all = { progress, mismatch: 'department', ...inputs };
    for (const [name, value] of Object.entries(all)) fixture.componentRef.setInput(name, value);
    const page = fixture.nativeElement as HTMLElement;
    const text = () => {
      fixture.detectChanges();
      return page.querySelector('[role=status]')!.textContent;
    };
    return { fixture, progress, page, text };
  }

  it.each([
    ['in the words of the app', {}, 'Please wait while we add the new department to your profile.'],
    ['in those of the service', { messages: { updateRiskProfile: 'Adding you on-site.' } }, 'Adding you on-site.'],
    ['when no place is missing', { mismatch: '' }, 'Please wait while we update your profile.'],
  ])('is told %s', (_, inputs, expected) => {
    expect(open(inputs).text()).toBe(expected);
  });

  it('goes on by itself, and can be closed only when it has failed', () => {
    const { fixture, progress, page, text } = open();
    text();
    vi.advanceTimersByTime(5000);
    text();
    expect(page.querySelector('.percentage')!.textContent).toBe('6%');
    expect(page.querySelector('ion-button')).toBeNull();
    progress.fail();
    expect(text()).toBe('Something went wrong. Please close out of the application and try again.');
    page.querySelector('ion-button')!.click();
    expect(dismiss).toHaveBeenCalledOnce();
    fixture.destroy();
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    [2, 'Something went wrong.'],
    [3, 'contact our Customer Care team'],
  ])('names who can help after %i attempts', (retryAttempt, expected) => {
    const { progress, text } = open({ retryAttempt });
    progress.fail();
    expect(text()).toContain(expected);
  });
});
