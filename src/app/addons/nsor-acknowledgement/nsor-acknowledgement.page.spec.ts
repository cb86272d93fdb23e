import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../../testing/fakes';
import { InAppBrowserService } from '../../core/device/in-app-browser.service';
import { NsorAcknowledgementPage } from './nsor-acknowledgement.page';

describe('the acknowledgement before a screening', () => {
  it.each([
    ['here', 1],
    ['elsewhere', 0],
  ])("opens the partner's site only if the user is still here after the registration: %s", async (place, times) => {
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
    around.answers = [place === 'here' ? answered() : around.tooLate(answered())];
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('ion-content ion-button')!.click();
    await fixture.whenStable();
    await vi.waitFor(() => expect(around.steps).toHaveLength(1));
    await new Promise((resolve) => setTimeout(resolve));
    expect(launchBrowser).toHaveBeenCalledTimes(times);
  });
});
