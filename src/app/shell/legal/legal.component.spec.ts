/*
 * Checks which legal documents each kind of user gets, in which order, and that each tap announces
 * the leaving before the browser opens. It renders the real page, taps every entry in turn, and
 * compares one shared list of steps. Only the lowest browser layer and analytics are stubs, so the
 * service between the page and the browser is tested too.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { environment } from '../../../environments/environment';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { InAppBrowser } from '../../platform/in-app-browser';
import { LegalComponent } from './legal.component';

const forAll = [environment.termsOfUse, environment.privacyPolicyUrl];
const { termsOfService, servicePackageTermsUrl, myCredentialingTermsUrl, bgoAdditionalTermsUrl } = environment;

describe('the legal page', () => {
  // The staff profile has the add-on switched on to prove that the add-on alone shows nothing
  // extra to staff.
  it.each<[string, Partial<UserProfile>, string[]]>([
    ['hospital staff', { actorType: 'BUYR', enableMcsAddon: true }, forAll],
    [
      'a representative',
      { actorType: 'VREP' },
      [...forAll, termsOfService, servicePackageTermsUrl, bgoAdditionalTermsUrl],
    ],
    [
      'a representative with the add-on',
      { actorType: 'VREP', enableMcsAddon: true },
      [...forAll, termsOfService, servicePackageTermsUrl, myCredentialingTermsUrl, bgoAdditionalTermsUrl],
    ],
  ])('opens the documents for %s, and first publishes that the user leaves', async (_, profile, documents) => {
    // Both the event and the browser write here, which is what makes their order visible.
    const steps: string[] = [];
    const open = (url: string, target: string) => steps.push(`${target} ${url}`);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: InAppBrowser, useValue: { open } },
        { provide: AnalyticsService, useValue: { trackPageView: () => undefined, trackRequestEvent: () => undefined } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'x', ...profile });
    // A falsy event would add an empty step and make the comparison fail, so the test also rules
    // out an early 'closed' signal.
    TestBed.inject(EventsService).subscribe('supplier:openHyperlink', (isOpen) => steps.push(isOpen ? 'leaving' : ''));

    const fixture = TestBed.createComponent(LegalComponent);
    await fixture.whenStable();
    for (const entry of (fixture.nativeElement as HTMLElement).querySelectorAll('ion-item')) entry.click();
    // Each document must give exactly two steps, so two documents give four, in the order of the
    // list.
    expect(steps).toEqual(documents.flatMap((url) => ['leaving', `_system ${url}`]));
  });
});
