/*
 * Taps the page's button with a scripted answer to the registration and counts how often the
 * browser opens.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../../testing/fakes';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { CallResult } from '../../core/http/http.service';
import { NsorAcknowledgementPage } from './nsor-acknowledgement.page';

describe('the acknowledgement before a screening', () => {
  it.each<[string, string, CallResult<unknown>, number]>([
    ["leads to the partner's site after the registration", 'here', answered(), 1],
    ['opens no site if the user has left meanwhile', 'elsewhere', answered(), 0],
    ['opens no site if the registration failed', 'here', { end: 'offline' }, 0],
  ])('%s', async (_, place, answer, times) => {
    // This type without a purchase is the case in which the page registers before it opens
    // anything; otherwise the scripted answer would play no part.
    const around = fakes('/nsor-acknowledgement', { nsorData: { typeCode: 'NSOR', nsorPurchased: false } });
    const launchBrowser = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        around.providers,
        { provide: InAppBrowserService, useValue: { launchBrowser } },
      ],
    });
    const fixture = TestBed.createComponent(NsorAcknowledgementPage);
    await fixture.whenStable();
    around.answers = [place === 'here' ? answer : around.tooLate(answer)];
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('ion-content ion-button')!.click();
    await fixture.whenStable();
    await vi.waitFor(() => expect(around.steps).toHaveLength(1));
    // One more turn of the timers lets the page finish what follows the registration. Without it,
    // the two cases that expect no launch could pass before a wrong launch had happened.
    await new Promise((resolve) => setTimeout(resolve));
    expect(launchBrowser).toHaveBeenCalledTimes(times);
  });
});
