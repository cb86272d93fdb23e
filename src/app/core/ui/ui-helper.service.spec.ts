/*
 * Runs `UiHelperService` with Ionic's real overlays in the document and with fakes for the device,
 * the storage and the arrivals. The last two write into one list, `steps`, so that the order of a
 * sign-out can be checked across services. `device` and `width` are read at each call, so a test
 * can set them after the service has been created. Most helpers return before their overlay has
 * loaded, which is why the tests poll the document.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { Platform } from '@ionic/angular/platform';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Device } from '../../platform/device';
import { EventsService } from '../events/events.service';
import { Messages } from '../messages/messages';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { wait } from '../time/wait';
import { Arrivals } from './arrivals';
import { UiHelperService } from './ui-helper.service';

@Component({ selector: 'app-picker', template: 'Pick one' })
class PickerPage {}

const profile = { userId: 'ann@example.com', fein: '12', oid: '7', vendorOid: '8', enableProgramChange: true };

describe('UiHelperService', () => {
  let device: { os: Device['os'] };
  let width: number;
  let steps: string[];
  let ui: UiHelperService;

  // Gives undefined for an overlay that is in the document but not presented, just as for one that
  // doesn't exist.
  const text = (selector: string) => document.querySelector(`${selector}:not(.overlay-hidden)`)?.textContent;

  beforeEach(() => {
    device = { os: 'ios' };
    steps = [];
    const storage = { removeItems: (keys: string[]) => steps.push(`removed ${keys.join()}`) };
    const arrivals = { open: (url: string, records: unknown, how: string) => steps.push(`${how} ${url}`) };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ useSetInputAPI: true }),
        { provide: Device, useValue: device },
        { provide: StorageService, useValue: storage },
        { provide: Arrivals, useValue: arrivals },
      ],
    });
    vi.spyOn(TestBed.inject(Platform), 'width').mockImplementation(() => width);
    ui = TestBed.inject(UiHelperService);
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
  });

  it('rejects brackets of every kind, and tells the user', () => {
    // Replaced, so that the six rejected texts don't open six real alerts.
    const alert = vi.spyOn(ui, 'showAlert').mockReturnValue();
    expect(ui.specialCharValidation('St. Mary’s (North) & Co.')).toBe(false);
    expect(alert).not.toHaveBeenCalled();
    for (const bracket of '{}[]<>') expect(ui.specialCharValidation(`a${bracket}b`)).toBe(true);
    expect(alert).toHaveBeenCalledTimes(6);
  });

  it('says that something went wrong in an alert without a text', async () => {
    ui.showAlert();
    await vi.waitFor(() => expect(text('ion-alert')).toContain('Something went wrong. Please try again later.'));
    // Left open, the alert would still be in the document when later tests look for theirs.
    await document.querySelector('ion-alert')!.dismiss();
  });

  it('calls back when the user wants a new password', async () => {
    // The callback needs both this `goto` and the code 'SSOP_004'; either one alone does nothing.
    vi.spyOn(TestBed.inject(Messages), 'openMessage').mockResolvedValue({ goto: 'fp' });
    expect(await new Promise((resolve) => ui.openModal('SSOP_004', resolve))).toBe('SSOP_004');
  });

  it('calls back only when a modal closes with a result', async () => {
    const results: unknown[] = [];
    // Only undefined means that there was no result. `false` is passed on like any other value, so
    // three closings lead to two calls.
    for (const result of [undefined, false, 'north']) {
      ui.openModalPages(
        () => Promise.resolve(PickerPage),
        {},
        (picked) => results.push(picked),
      );
      // `openModalPages` returns before there is a modal, and `dismiss` needs one that is open.
      await vi.waitFor(() => expect(text('ion-modal')).toBe('Pick one'));
      await TestBed.inject(ModalController).dismiss(result);
    }
    await vi.waitFor(() => expect(results).toEqual([false, 'north']));
  });

  it('opens one popover for a double tap, and another one later', async () => {
    const open = (tap: Event) => ui.openPopover(() => Promise.resolve(PickerPage), tap);
    document.addEventListener('click', open);
    // The second round shows that a tap opens a popover again once the first one has been closed.
    for (let i = 0; i < 2; i++) {
      // Both clicks are dispatched in the same turn, before the first popover can have loaded.
      document.body.click();
      document.body.click();
      await vi.waitFor(() => expect(text('ion-popover')).toBe('Pick one'));
      // A surplus popover would appear later than the first, so its absence can be checked only
      // after a pause.
      await wait(20);
      expect(document.querySelectorAll('ion-popover')).toHaveLength(1);
      await ui.closeTopOverlays();
    }
    document.removeEventListener('click', open);
  });

  it('closes a tooltip after three seconds', async () => {
    // Loaded beforehand: the wait for it below would use up the three seconds.
    await import('./tooltip-popover/tooltip-popover.component');
    vi.useFakeTimers();
    document.addEventListener('click', (tap) => ui.showTooltipPopover(tap, { tooltipData: 'New' }), { once: true });
    document.body.click();
    await vi.waitFor(() => expect(text('ion-popover')).toContain('New'));
    // The three seconds count from the moment the popover has been presented. Two seconds later it
    // must still be there, and another two take the clock past the end.
    await vi.advanceTimersByTimeAsync(2000);
    expect(text('ion-popover')).toContain('New');
    await vi.advanceTimersByTimeAsync(2000);
    expect(text('ion-popover')).toBeUndefined();
  });

  // On iOS the limit is 612: a width of 611 still gets 611 + 130 = 741, while 612 and more get a
  // fixed 512. Android has no limit, so 800 becomes 930.
  it.each([
    ['ios', 611, 741],
    ['ios', 612, 512],
    ['android', 800, 930],
  ] as const)('on %s with a width of %i, scales pictures to %i', (os, screen, fit) => {
    device.os = os;
    width = screen;
    expect(ui.getDeviceWidth()).toBe(fit);
  });

  it('leaves empty values out of the registration audit', () => {
    const user = { userId: 'ann@example.com', fein: '12', userOid: '7', vendorOid: '8', enableProgramChange: true };
    // `toStrictEqual` also fails on a key that is present but undefined, so this proves that the
    // keys of '', '' and false are gone. The source 'update' leaves no trace either.
    expect(ui.getDefaultAuditData('REPUR', '', '5', '', false, 'MOBILE_NORMAL', 'update')).toStrictEqual({
      UserRegistrationStatus: { pageCode: 'REPUR', repOid: '5', registrationType: 'MOBILE_NORMAL', ...user },
    });
    // With 'new' as its source, the report carries the registration type twice, the second time as
    // `registrationSource`.
    expect(ui.getDefaultAuditData('', '3', '', '9', true, 'MOBILE_NORMAL', 'new')).toStrictEqual({
      UserRegistrationStatus: {
        vcOid: '3',
        customerOid: '9',
        phaseCompleted: true,
        registrationType: 'MOBILE_NORMAL',
        registrationSource: 'MOBILE_NORMAL',
        ...user,
      },
    });
  });

  it("removes the user's data before the login page opens", () => {
    const profiles = TestBed.inject(LoginProfileService);
    TestBed.inject(EventsService).subscribe('user:logout', () => steps.push('told'));
    ui.autoLogout({ errorCode: '5000', longMessage: 'Session over' });
    // `autoLogout` removes `user_id` itself. `endSession` then tells the subscribers and removes
    // the user's details, all before it returns, so the login page can't open with the old data.
    expect(steps).toEqual(['removed user_id', 'told', expect.stringContaining('removed user_details'), 'root /login']);
    expect(profiles.getLoginUserProfile()).toEqual({});
  });
});
