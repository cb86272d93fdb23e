/*
 * Checks where a link leads when it opens the app. `follow` swaps the platform's links for a
 * Subject and the pages and the browser for recorders, sends one link through `DeepLinks` and
 * returns the recorded steps in order. The events service is the real one, so a published address
 * has to reach a subscriber to be recorded.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { EventsService } from '../../core/events/events.service';
import { Arrivals } from '../../core/ui/arrivals';
import { AppLinks } from '../../platform/app-links';
import { Device } from '../../platform/device';
import { DeepLinks } from './deep-links';

describe('DeepLinks', () => {
  const follow = (link: string, os: Device['os']) => {
    const steps: string[] = [];
    const opened = new Subject<string>();
    const open = (page: string, { inAppBrowserURL }: { inAppBrowserURL: string }, how = 'forward') =>
      steps.push(`${how} ${page} ${inAppBrowserURL}`);
    TestBed.configureTestingModule({
      providers: [
        { provide: AppLinks, useValue: { opened } },
        { provide: Device, useValue: { os } },
        { provide: Arrivals, useValue: { open } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: (url: string) => steps.push(`browser ${url}`) } },
      ],
    });
    TestBed.inject(EventsService).subscribe('register:goToAccountSetup', (url) => steps.push(`told ${url}`));
    // Has to come before the link is sent, because a Subject keeps nothing for late subscribers.
    TestBed.inject(DeepLinks).listen();
    opened.next(link);
    return steps;
  };
  const site = 'app.sentrova.example/registration/';

  // Only the app's own scheme on iOS gets the extra parameter. The same scheme on Android, and an
  // https link on iOS, keep their address.
  it.each<[string, Device['os'], string]>([
    [`sentrova://${site}?a=1`, 'ios', `https://${site}?a=1&isIOSAppInstalled=true`],
    [`sentrova://${site}goToActivateAccount?token=2`, 'android', `https://${site}goToActivateAccount?token=2`],
    [`https://${site}?a=1`, 'ios', `https://${site}?a=1`],
  ])('%s on %s opens the sign-up', (link, os, address) => {
    expect(follow(link, os)).toEqual([`forward /supplier-register ${address}`, `told ${address}`]);
  });

  // An empty list means that the link is dropped. In the row with `@`, the host is
  // elsewhere.example, because the part before the sign is only a user name.
  it.each([
    ['https://elsewhere.example/registration/', ['browser https://elsewhere.example/registration/']],
    ['https://app.sentrova.example/help', ['browser https://app.sentrova.example/help']],
    ['sentrova://elsewhere.example/registration/', []],
    ['sentrova://app.sentrova.example@elsewhere.example/registration/', []],
    ['sentrova://app.sentrova.example/help', []],
    ['sentrova://', []],
  ])('%s does not open the sign-up', (link, steps) => {
    expect(follow(link, 'ios')).toEqual(steps);
  });
});
