import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../testing/fakes';
import { render } from '../../testing/render';
import { CbcServiceLandingPage } from './cbc-service-landing/cbc-service-landing.page';
import { CoursesListComponent } from './courses-list/courses-list.component';
import { MyCredentialingServiceComponent } from './my-credentialing-service/my-credentialing-service.component';

describe('an extra that the user goes to pay for', () => {
  it.each([
    ['a course', CoursesListComponent, { userCourseList: [{ id: '1', name: 'HIPAA', action: 'PURCHASE_NOW' }] }],
    ['the credentialing service', MyCredentialingServiceComponent, { price: 599 }],
    ['a background check', CbcServiceLandingPage, { price: 80, action: 'Purchase Now' }],
  ])('is not offered again until a new answer arrives: %s', async (_, component, answer) => {
    const around = fakes('/extra');
    around.answers = [answered(answer), { end: 'reported' }];
    around.results = [{ selectedCbcAddonAttributes: {} }];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), around.providers] });
    const { page, settled, texts } = await render(component);
    page.querySelector('ion-toggle')?.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
    await settled();
    const purchase = [...page.querySelectorAll('ion-button')].find((one) => one.textContent.includes('Purchase Now'));
    purchase!.click();
    await settled();
    expect(around.steps).toContain('/pricing-model');

    around.enter();
    await settled();
    expect(texts('ion-content ion-button')).toEqual(['Reload']);
  });
});
