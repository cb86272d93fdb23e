/*
 * Clicks the footer's button three times under a fake clock, with the real sign-out and profile
 * services behind it. The fake loader, push service and arrivals write to one list, `steps`, so
 * the last check covers the order across them as well as the number of calls.
 */
import { TestBed } from '@angular/core/testing';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PushRegistrationService } from '../push-registration.service';
import { SignOutFooterComponent } from './sign-out-footer.component';

describe('the sign-out footer', () => {
  it('signs out once, and shows the name of the user until the page closes', async () => {
    vi.useFakeTimers();
    const steps: string[] = [];
    const ui: Partial<UiHelperService> = {
      // Logs before and after the work, so whatever stands between the two entries ran under the
      // loader.
      whileLoading: async (work, message = 'Loading...') => {
        steps.push(message);
        const result = await work();
        steps.push('no loader');
        return result;
      },
    };
    const open = (url: string, _: unknown, how: string) => Promise.resolve(steps.push(`${how} ${url}`));
    const deleteDevieToken = () => Promise.resolve(void steps.push(`no messages for ${userId()}`));
    TestBed.configureTestingModule({
      providers: [
        { provide: PushRegistrationService, useValue: { deleteDevieToken } },
        { provide: UiHelperService, useValue: ui },
        { provide: Arrivals, useValue: { open } },
      ],
    });
    const profiles = TestBed.inject(LoginProfileService);
    const userId = () => profiles.getLoginUserProfile().userId;
    // Has to come before the component is created, because a field initializer there reads the
    // name.
    profiles.setLoginUserProfile({ userId: 'jordan' });
    const fixture = TestBed.createComponent(SignOutFooterComponent);
    fixture.componentInstance.leaving.subscribe(() => steps.push(`${userId()} leaves`));
    fixture.detectChanges();
    const button = (fixture.nativeElement as HTMLElement).querySelector('button')!;

    button.click();
    button.click();
    await vi.advanceTimersByTimeAsync(500);
    // Half of the 1000 ms wait is over, so this click still falls into the running sign-out and is
    // ignored.
    button.click();
    fixture.detectChanges();
    expect(profiles.getLoginUserProfile()).toEqual({});
    expect(button.textContent).toBe('Sign Out jordan');
    await vi.advanceTimersByTimeAsync(500);
    const loader = ['Logging out...', 'no loader'];
    // Both steps before the clearing still see 'jordan', and the login page opens only after the
    // second loader.
    expect(steps).toEqual([loader[0], 'jordan leaves', 'no messages for jordan', loader[1], ...loader, 'root /login']);
  });
});
