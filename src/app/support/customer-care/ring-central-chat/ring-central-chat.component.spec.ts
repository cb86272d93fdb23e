/*
 * Plays the part of the chat's window. The fake service keeps the opener that the page hands over,
 * and the tests call its callbacks themselves, then compare the steps recorded by the fakes for
 * navigation and analytics.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { pageAt, stayAt } from '../../../../testing/fakes';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { HostedPageOpener, HostedPageService } from '../../../kit/hosted-page.service';
import { RingCentralChatComponent } from './ring-central-chat.component';

describe('the live chat', () => {
  const url = signal('/chat');
  let window: HostedPageOpener;
  let steps: unknown[];

  beforeEach(() => {
    steps = [];
    // The signal is shared by all the tests, and one case below moves it to another page, so it
    // must be set back.
    url.set('/chat');
    // Keeps the page itself as the opener, so the tests can call its callbacks after the setup.
    const open = (_: string, opener: HostedPageOpener) => (window = opener);
    TestBed.configureTestingModule({
      providers: [
        pageAt('/chat'),
        { provide: Arrivals, useValue: { url, stay: stayAt(url), back: () => steps.push('back') } },
        { provide: HostedPageService, useValue: { open } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: (_: string, about: object) => steps.push(about) } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', oid: 'STF1' });
    TestBed.createComponent(RingCentralChatComponent).detectChanges();
  });

  it.each([
    ['back', '/chat', false, ['back']],
    ['nowhere if a notification has opened another page', '/dynamic-pin', false, []],
    ['nowhere if another page takes over its window', '/chat', true, []],
  ])('goes %s when it closes', (_, place, isReplaced, moves) => {
    // Changes the address after the page has been entered, as a notification would while the chat
    // is open.
    url.set(place);
    window.loadOnExitCallBack!(isReplaced);
    expect(steps).toEqual(moves);
  });

  it("tracks its start in the phone's time", () => {
    // Month 4 is May, because months count from 0, so the expected date starts with 03-05, the day
    // first. The date is built in local time, so the result is the same in any time zone.
    vi.useFakeTimers({ now: new Date(2024, 4, 3, 14, 5, 9), toFake: ['Date'] });
    window.loadOnStartCallBack!({ type: 'loadstart', url: '' });
    expect(steps).toEqual([expect.objectContaining({ oid: 'STF1', chatStartTime: '03-05-2024 14:05:09 PM' })]);
  });
});
